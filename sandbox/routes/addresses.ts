/*
 * Manages the address books of the members, which share one map in the world. Requests for a
 * single address go through `ownAddress`, which checks the owner, and sent fields go through
 * `readAddress`, which checks them before anything is stored. `makePrimary` moves the primary
 * mark, so that a member has one primary address at a time.
 */
import { type Api, type ApiCall, member, named, ok, Refusal } from "../api";
import { flag, type Given, numbers, optional, text, whole } from "../contract";
import { addressJson } from "../records/address";
import { findDistrict } from "../world/regions";
import { timeText } from "../world/time";
import type { User } from "../world/users";
import type { Address, World } from "../world/world";

const address = {
  form: {
    address_name: text,
    address_alias: text,
    postal_code: text,
    receipient_as: text,
    receipient_phone: text,
    province_id: whole,
    city_id: whole,
    district_id: whole,
    is_selected: flag,
    notes: text,
    latlongitude: optional(numbers),
  },
};

export function addressRoutes(api: Api) {
  api.get("/profile/address", (c) => ok(addressesOf(c.var.world, member(c)).map(addressJson)));

  api.post("/profile/address", address, (c, form) => {
    const user = member(c);
    const { addresses } = c.var.world;
    // This must be read before the new address is stored, or the list would never be empty.
    const isFirst = !addressesOf(c.var.world, user).length;
    // The 0 covers an empty map, where the first id becomes 1. Ids are unique across all members:
    // after 1, 2 and 3 comes 4.
    const id = Math.max(0, ...addresses.keys()) + 1;
    const added = { ...readAddress(form), id, user, isPrimary: false, createdAt: timeText(Date.now()) };
    addresses.set(id, added);
    // `makePrimary` walks the stored addresses, so the new one has to be in the map by now.
    if (isFirst || form.is_selected) makePrimary(c.var.world, added);
    return ok(addressJson(added), "Alamat berhasil ditambahkan.");
  });

  api.put("/profile/address/:id", address, (c, form) => {
    // Changes the stored object in place and keeps its id, owner, primary mark and creation time,
    // which `readAddress` doesn't return. If the form is refused, nothing has changed yet.
    const changed = Object.assign(ownAddress(c), readAddress(form));
    if (form.is_selected) makePrimary(c.var.world, changed);
    return ok(addressJson(changed), "Alamat berhasil disimpan.");
  });

  api.delete("/profile/address/:id", (c) => {
    const address = ownAddress(c);
    c.var.world.addresses.delete(address.id);
    // Read after the deletion, so the first address is the newest of those left.
    const [next] = addressesOf(c.var.world, address.user);
    if (address.isPrimary && next) makePrimary(c.var.world, next);
    return ok(null, "Alamat berhasil dihapus.");
  });

  api.post("/profile/address/selected/:id", (c) => {
    makePrimary(c.var.world, ownAddress(c));
    return ok(null, "Alamat utama berhasil diganti.");
  });
}

/** Returns the member's addresses: the primary address first, then the newest. */
function addressesOf(world: World, user: User): Address[] {
  // The ids decide only when the primary marks are equal, as their difference is then 0.
  return [...world.addresses.values()]
    .filter((address) => address.user === user)
    .sort((one, other) => Number(other.isPrimary) - Number(one.isPrimary) || other.id - one.id);
}

function ownAddress(c: ApiCall): Address {
  const user = member(c);
  const address = named(c, c.var.world.addresses, "Alamat tidak ditemukan.");
  // Another member's address gets the same message as an unknown id.
  if (address.user !== user) throw new Refusal(404, "Alamat tidak ditemukan.");
  return address;
}

function makePrimary(world: World, primary: Address) {
  for (const address of addressesOf(world, primary.user)) address.isPrimary = address === primary;
}

function readAddress(form: Given<typeof address>) {
  const district = findDistrict(form.district_id);
  // An unknown district is refused here too, since `undefined` never equals the sent city.
  if (district?.city.id !== form.city_id) throw new Refusal(422, "Kecamatan wajib dipilih.");
  const needed = (value: string, label: string) => {
    if (value.trim()) return value.trim();
    throw new Refusal(422, `${label} wajib diisi.`);
  };
  return {
    label: needed(form.address_alias, "Label alamat"),
    street: needed(form.address_name, "Alamat lengkap"),
    recipient: needed(form.receipient_as, "Nama penerima"),
    phone: needed(form.receipient_phone, "No HP"),
    postalCode: form.postal_code,
    notes: form.notes,
    pin: form.latlongitude?.join(),
    district,
  };
}
