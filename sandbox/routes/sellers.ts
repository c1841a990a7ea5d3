/*
 * Takes a member from a phone number to a working store. The first call remembers the number and
 * sends a code, the second checks the code and opens the store, and later calls set the address,
 * couriers and opening hours. `awaits` tracks which step a new store still lacks. The address and
 * the couriers depend on each other: `reaches` decides whether a service works in the store's
 * city, and `sendWith` writes the resulting choice. Routes with an id in their path go through
 * `storeInPath`, which admits only the member's own store.
 */
import { type Api, type ApiCall, member, ok, Refusal, refuse } from "../api";
import { flag, list, numbers, optional, text, whole } from "../contract";
import { chosenServicesJson, couriersJson } from "../records/courier";
import { days, storeSummary } from "../records/store";
import { courierServices, usesService } from "../world/couriers";
import { findDistrict, villagesOf } from "../world/regions";
import { openStore, type Store } from "../world/stores";
import { storeOf } from "../world/world";
import { ownStore } from "./consign";

/** Opens a store after the member has verified a phone number, and sets up its address, couriers and opening hours. */
export function sellerRoutes(api: Api) {
  api.post("/store", { form: { phone: text, is_change_phone: flag } }, (c, { phone }) => {
    const { world } = c.var;
    const user = member(c);
    const own = storeOf(world, user);
    // An owner whose phone is still unverified may pass, and verifies a number for the existing
    // store.
    if (own && !user.hasUnverifiedPhone) return refuse(422, "Kamu sudah punya toko.");
    // "08" and 8 to 12 more digits, so 10 to 14 digits in all.
    if (!/^08\d{8,12}$/.test(phone)) return refuse(422, "Nomor HP tidak valid.");
    // The member's own store is skipped, so that they can verify the number it already has.
    if ([...world.stores.values()].some((store) => store !== own && phoneOf(store) === phone))
      return refuse(422, "Nomor HP sudah dipakai toko lain.");
    // Remembers who asked for which number. The verification compares against it, so a code can't
    // be used with another number than the one last requested.
    world.storePhones.set(user, phone);
    world.codes.send(phone);
    return ok(null, "Kode verifikasi berhasil dikirim.");
  });
  api.post("/verification_store", { form: { phone: text, code: text } }, (c, { phone, code }) => {
    const { world } = c.var;
    const user = member(c);
    // The order matters: `spend` runs only if the number matches, so a wrong number doesn't use up
    // a code.
    const isRight = world.storePhones.get(user) === phone && world.codes.spend(phone, code);
    if (!isRight) return refuse(422, "Kode verifikasi salah.");
    user.hasUnverifiedPhone = false;
    // A member who already has a store keeps it, and only its phone changes.
    const store = storeOf(world, user) ?? openStore(world.stores, user, phone);
    store.phone = phone;
    return ok(storeSummary(store), "Nomor HP berhasil diverifikasi.");
  });

  const address = {
    name: text,
    address: text,
    is_checklist: flag,
    postal_code: text,
    region_code: whole,
    village_id: optional(whole),
    latlongitude: optional(numbers),
    /**
     * The codes of the couriers. They are ignored, because the seller chooses the exact services with
     * `/store/courier/:id`.
     */
    courier: optional(list(text)),
  };
  api.post("/store/data/:id", { form: address }, (c, form) => {
    const store = storeInPath(c);
    const district = findDistrict(form.region_code);
    if (!district) return refuse(422, "Kecamatan wajib dipilih.");
    if (form.village_id && villagesOf(district).every(({ id }) => id !== form.village_id))
      return refuse(422, "Kelurahan tidak ada di kecamatan ini.");
    if (!form.address.trim()) return refuse(422, "Alamat wajib diisi.");
    // Turns the coordinates into one text, such as "-6.2,106.8". Without coordinates it is
    // undefined, and `Object.assign` copies that too, which clears an earlier pin.
    const pin = form.latlongitude?.join();
    Object.assign(store, {
      district,
      city: district.city,
      street: form.address.trim(),
      villageId: form.village_id,
      pin,
    });
    if (store.awaits) store.awaits = store.deliveries.length ? undefined : "couriers";
    // Must run after the new city is assigned, because `reaches` reads it from the store. Services
    // that don't work at the new address are dropped and named in the answer.
    const used = courierServices.filter(({ type, code }) => usesService(store, type, code));
    const lost = used.filter((service) => !reaches(service, store));
    sendWith(
      store,
      used.filter((service) => !lost.includes(service)),
    );
    // Several lost services of one courier give its name once. If none is lost, the text is empty
    // and so is the warning.
    const names = [...new Set(lost.map(({ courier }) => courier.name))].join(" dan ");
    const warning = names && ` ${names} tidak melayani alamat ini. Atur lagi pengiriman tokomu ya.`;
    return ok(storeSummary(store), `Alamat toko berhasil disimpan.${warning}`);
  });

  api.get("/courier/service/list", (c) => ok(couriersJson(ownStore(c))));
  api.get("/store/courier/:id", (c) => ok(chosenServicesJson(storeInPath(c))));
  api.post("/store/courier/:id", { form: { courier_id: list(whole) } }, (c, { courier_id }) => {
    const store = storeInPath(c);
    // Ids that match no service are dropped silently, and don't count towards the minimum below.
    const chosen = courierServices.filter(({ id }) => courier_id.includes(id));
    // Counts couriers and not services: four services of two couriers give 2, and are refused.
    if (new Set(chosen.map(({ courier }) => courier)).size < 3) return refuse(422, "Pilih minimal tiga kurir.");
    const far = chosen.find((service) => !reaches(service, store));
    if (far) return refuse(422, `${far.courier.name} tidak melayani alamat tokomu. Pilih kurir lain ya.`);
    sendWith(store, chosen);
    if (store.awaits === "couriers") store.awaits = undefined;
    return ok(storeSummary(store), "Kurir toko berhasil disimpan.");
  });

  const week = { day: text, start_time: text, end_time: text, status: text, is_always_open: text };
  api.post("/operational-time/:id", { form: week }, (c, form) => {
    const store = storeInPath(c);
    // Each field holds one value per day, separated by commas, and the same position means the
    // same day in all of them.
    const read = (name: keyof typeof week) => form[name].split(",").map((part) => part.trim());
    const [opensAt, closesAt, open, always] = [
      read("start_time"),
      read("end_time"),
      read("status"),
      read("is_always_open"),
    ];
    // The days must come in exactly the order of `days`, because the values are matched to them by
    // index below.
    const isWhole = form.day === days.join() && [opensAt, closesAt, open, always].every(({ length }) => length === 7);
    // Hours run from 00 to 23 and seconds must be 00: "23:59:00" passes, "24:00:00" doesn't.
    const isTime = (time: string) => /^([01]\d|2[0-3]):[0-5]\d:00$/.test(time);
    if (!isWhole || ![...opensAt, ...closesAt].every(isTime)) return refuse(422, "Jam operasional belum lengkap.");
    store.hours = days.map((_, index) => ({
      isOpen: open[index] === "1",
      isAlwaysOpen: always[index] === "1",
      opensAt: opensAt[index]!,
      closesAt: closesAt[index]!,
    }));
    return ok(null, "Jam operasional berhasil disimpan.");
  });
}

type Service = (typeof courierServices)[number];

/** Whether a service works at the store's address: local couriers only work in cities. */
const reaches = ({ isLocal }: Service, { city }: Store) => !isLocal || city.type === "Kota";

/**
 * Stores the choice in two forms: the distinct delivery types in use, and the codes of all
 * services that were not chosen. Both are replaced together, so that they keep describing the same
 * choice.
 */
function sendWith(store: Store, chosen: readonly Service[]) {
  store.deliveries = [...new Set(chosen.map(({ type }) => type))];
  store.unusedServices = courierServices.filter((service) => !chosen.includes(service)).map(({ code }) => code);
}

/**
 * A store without its own number counts as using its owner's.
 */
const phoneOf = ({ phone, owner }: Store) => phone ?? owner.phone;

/**
 * Compares the id in the path with the member's own store, so an id that isn't a number ends in
 * the same 403 as someone else's store.
 */
function storeInPath(c: ApiCall): Store {
  const store = ownStore(c);
  if (store.id === Number(c.req.param("id"))) return store;
  throw new Refusal(403, "Toko ini bukan milikmu.");
}
