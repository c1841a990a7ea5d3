import { type Api, type ApiCall, field, member, named, ok, Refusal } from "../api";
import { addressJson } from "../records/address";
import { findDistrict } from "../world/regions";
import { timeText } from "../world/time";
import type { User } from "../world/users";
import type { Address, World } from "../world/world";

export function addressRoutes(api: Api) {
  api.get("/profile/address", (c) => ok(addressesOf(c.var.world, member(c)).map(addressJson)));

  api.post("/profile/address", (c) => {
    const user = member(c);
    const { addresses } = c.var.world;
    const isFirst = !addressesOf(c.var.world, user).length;
    const id = Math.max(0, ...addresses.keys()) + 1;
    const address = { ...readAddress(c), id, user, isPrimary: false, createdAt: timeText(Date.now()) };
    addresses.set(id, address);
    if (isFirst || field(c, "is_selected") === "1") makePrimary(c.var.world, address);
    return ok(addressJson(address), "Alamat berhasil ditambahkan.");
  });

  api.put("/profile/address/:id", (c) => {
    const address = Object.assign(ownAddress(c), readAddress(c));
    if (field(c, "is_selected") === "1") makePrimary(c.var.world, address);
    return ok(addressJson(address), "Alamat berhasil diperbarui.");
  });

  api.delete("/profile/address/:id", (c) => {
    const address = ownAddress(c);
    c.var.world.addresses.delete(address.id);
    const [next] = addressesOf(c.var.world, address.user);
    if (address.isPrimary && next) makePrimary(c.var.world, next);
    return ok(null, "Alamat berhasil dihapus.");
  });

  api.post("/profile/address/selected/:id", (c) => {
    makePrimary(c.var.world, ownAddress(c));
    return ok(null, "Alamat utama berhasil diubah.");
  });
}

/** The primary address first, then the newest. */
function addressesOf(world: World, user: User): Address[] {
  return [...world.addresses.values()]
    .filter((address) => address.user === user)
    .sort((one, other) => Number(other.isPrimary) - Number(one.isPrimary) || other.id - one.id);
}

function ownAddress(c: ApiCall): Address {
  const user = member(c);
  const address = named(c, c.var.world.addresses, "Alamat tidak ditemukan.");
  if (address.user !== user) throw new Refusal(404, "Alamat tidak ditemukan.");
  return address;
}

function makePrimary(world: World, primary: Address) {
  for (const address of addressesOf(world, primary.user)) address.isPrimary = address === primary;
}

function readAddress(c: ApiCall) {
  const district = findDistrict(Number(field(c, "district_id")));
  if (!district || district.city.id !== Number(field(c, "city_id"))) throw new Refusal(422, "Kecamatan wajib dipilih.");
  const needed = (name: string, label: string) => {
    const text = field(c, name).trim();
    if (text) return text;
    throw new Refusal(422, `${label} wajib diisi.`);
  };
  return {
    label: needed("address_alias", "Label alamat"),
    street: needed("address_name", "Alamat lengkap"),
    recipient: needed("receipient_as", "Nama penerima"),
    phone: needed("receipient_phone", "Nomor telepon"),
    postalCode: field(c, "postal_code"),
    notes: field(c, "notes"),
    pin: field(c, "latlongitude") || undefined,
    district,
  };
}
