/*
 * Checks the rules behind the store settings without any view or request: the choice of couriers,
 * the address and the opening hours. Records are built from JSON and go through the same functions
 * that prepare the form's first values, its texts and the fields to be sent. Two groups of cases
 * deal with a server state that has changed since the form was opened, and expect only the
 * seller's own changes to be laid over it.
 */
import { expect, test } from "vitest";
import { UserModel } from "../profile/profile.model";
import { Courier, OperationalTime, StoreSellerModel } from "../store/store.model";
import { addressOf, addressProblem, correctedStoreAddress, firstAddressOf } from "./storeAddress";
import { chosenServices, courierProblem, inCourierOrder } from "./storeCouriers";
import { boxesOf, correctedWeek, weekFields, weekOf } from "./storeWeek";

/**
 * Leaving out is_selected stands for a service that the store doesn't use.
 */
const courier = (...services: [id: number, is_selected?: boolean][]) =>
  Courier.fromJson({ courier_service: services.map(([id, is_selected]) => ({ id, is_selected })) });
/**
 * Services 3, 1 and 2 belong to one company, 5 and 4 to one each. The ids are out of numerical
 * order, so that sorting by id can't pass for the order of the couriers. The last courier has no
 * list of services and must not break the reading.
 */
const couriers = [courier([3, true], [1], [2]), courier([5]), courier([4, true]), Courier.fromJson({})];

// Companies count, not services: 3, 1 and 2 are three services but one company, and 3, 5 and 2
// make two. The count is only added once at least three services are ticked, so a single tick
// gives the bare rule.
test.each([
  [[3], "Pilih tiga."],
  [[3, 1, 2], "Pilih tiga. Baru 1 dari 3 perusahaan."],
  [[3, 5, 2], "Pilih tiga. Baru 2 dari 3 perusahaan."],
  [[3, 5, 4], undefined],
])("the choice of the services %j gives the message %s", (ids, problem) => {
  expect(courierProblem(couriers, new Set(ids), "Pilih tiga.")).toBe(problem);
});

test("sends the services in the order of the couriers, whatever the order of the taps", () => {
  expect(chosenServices(couriers)).toEqual([3, 4]);
  // The set keeps the order of the taps, 4, 5, 2. The result follows the list above instead, where
  // 2 comes with the first company, 5 with the second and 4 with the third.
  expect(inCourierOrder(couriers, new Set([4, 5, 2]))).toEqual([2, 5, 4]);
});

/**
 * Without region_name the district counts as missing although its id is there, because a level
 * needs both id and name.
 */
const place = { province_id: 9, province_name: "Jawa Barat", city_id: 7, city_name: "Kab. Bandung", region_id: 12 };
test.each([
  [
    "down to the village if only the postal code is missing",
    { ...place, region_name: "Coblong", village_id: 3, village_name: "Dago" },
    "Dago",
  ],
  [
    "down to the city if the name of the district is missing",
    { ...place, village_id: 3, village_name: "Dago" },
    "Kab. Bandung",
  ],
  [
    "as missing if the name of the province is missing",
    { ...place, province_name: null, region_name: "Coblong" },
    undefined,
  ],
])("reads the region of a store %s", (_, json, deepest) => {
  // The text for the pin can't be read as coordinates. That must give no pin and leave the region
  // as it is.
  const { region, pin } = addressOf(StoreSellerModel.fromJson({ ...json, latlongitude: "di sana" }));
  // Takes the deepest level, since the levels are added from the province downwards.
  expect(Object.values(region).at(-1)?.name).toBe(deepest);
  expect(pin).toBeNull();
});

test("starts with the seller's main address, down to the district, for a store without an address", () => {
  const main = { address_name: "Jl. Cihampelas No. 17", district_id: 12, district_name: "Coblong", is_selected: 1 };
  // The main address comes second, so it has to be found by is_selected and not by its position.
  const seller = UserModel.fromJson({ addressable: [{ address_name: "Kantor" }, { ...place, ...main }] });
  const { address, region } = firstAddressOf(StoreSellerModel.fromJson({ address: null }), seller);
  expect(address).toBe("Jl. Cihampelas No. 17");
  // The village stays open because only the levels down to the district are taken from the
  // seller's address.
  expect([region.district?.name, region.village]).toEqual(["Coblong", undefined]);
  // An address of the store's own wins over the seller's main address.
  expect(firstAddressOf(StoreSellerModel.fromJson({ address: "Ruko Harmoni" }), seller).address).toBe("Ruko Harmoni");
});

test.each([
  [
    "merges a map pin from the form with a street from another phone",
    { address: "Jl. Dago 8" },
    { latlongitude: "-6.9,107.6" },
    {},
  ],
  [
    "ignores a move from another phone if the map pin was set in the form",
    { region_id: 13, address: "Jl. Dago 8" },
    { latlongitude: "-6.9,107.6" },
    { region_id: 12, address: "Ruko" },
  ],
  ["takes over a move from another phone if the form is unchanged", { region_id: 13, address: "Jl. Dago 8" }, {}, {}],
])("%s", (_, there, here, result) => {
  // Only the id of the district differs between the cases, never its name, as districts are
  // compared by id.
  const store = { ...place, region_name: "Coblong", address: "Ruko" };
  const read = (json: object) => addressOf(StoreSellerModel.fromJson({ ...store, ...json }));
  const correction = { known: read({}), formValues: read(here) };
  // In the second case the districts are 13 and 12 and the form has a new pin, so the whole form
  // wins, including its old street "Ruko". In the third the districts differ too, but an unchanged
  // form gives way to the server.
  expect(correctedStoreAddress(read(there), correction)).toEqual(read({ ...there, ...here, ...result }));
});

// The second text has exactly 20 characters and passes, the third has 19. Three spaces count as
// empty.
test.each([
  ["   ", "Alamat wajib diisi."],
  ["Jl. Braga No. 5 blok", undefined],
  ["Jl. Braga No. 5 blo", "Alamat minimal 20 karakter."],
])("checks the address '%s' and returns %s", (address, problem) => expect(addressProblem(address)).toBe(problem));

// A start time doesn't matter for a day that is closed or open around the clock. Otherwise the
// seconds are cut off, and an empty or missing time turns into a prompt.
test.each([
  [{ status: 0, is_always_open: 0, start_time: "08:00:00" }, ["Libur", "-"]],
  [{ status: 1, is_always_open: 1, start_time: "08:00:00" }, ["24 Jam", "-"]],
  [{ status: 1, start_time: "08:05:00", end_time: "17:30:00" }, ["08:05", "17:30"]],
  [{ status: 1, start_time: "", end_time: null }, ["Pilih Jam", "Pilih Menit"]],
])("shows a day with %j as %j", (json, boxes) => expect(boxesOf(OperationalTime.fromJson(json))).toEqual(boxes));

test("starts with seven closed days for a store without opening hours", () => {
  const week = weekOf(StoreSellerModel.fromJson({ operational_time: [] }));
  expect(weekFields(week)).toMatchObject({
    day: expect.stringMatching(/^monday,.*,sunday$/),
    status: "0, 0, 0, 0, 0, 0, 0",
  });
});

// Sunday has no times but still takes its place as an empty text, hence the trailing ", ".
// Dropping it would leave the times with fewer entries than the days.
test("joins the days without spaces, and all other values with spaces", () => {
  const day = { start_time: "08:00:00", end_time: "17:00:00", status: 1, is_always_open: 0 };
  const week = [{ ...day, day: "monday" }, { day: "sunday" }].map((json) => OperationalTime.fromJson(json));
  expect(weekFields(week)).toEqual({
    day: "monday,sunday",
    start_time: "08:00:00, ",
    end_time: "17:00:00, ",
    status: "1, 0",
    is_always_open: "0, 0",
  });
});

test("applies only the days that were changed here to the current week on the server", () => {
  const week = (closed: string) =>
    ["monday", "tuesday", "sunday"].map((day) =>
      OperationalTime.fromJson({ day, status: closed.includes(day) ? 0 : 1 }),
    );
  const correction = { known: week("sunday"), formValues: week("sunday monday") };
  // Monday was closed here, so it becomes 0. Tuesday and Sunday are the same in both form states,
  // so they keep the server's values, 0 and 1.
  expect(weekFields(correctedWeek(week("tuesday"), correction)).status).toBe("0, 0, 1");
});
