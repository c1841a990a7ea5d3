/*
 * Checks how store and seller records become the address that the form starts with, and how a
 * change made in the form meets a change made elsewhere. Models are built from JSON with the
 * server's field names, so the tests cover the reading as well as the rules. The last table checks
 * the limits for the typed address.
 */
import { expect, test } from "vitest";
import { StoreSellerModel } from "@/modules/product/store.model";
import { UserModel } from "@/modules/profile/profile.model";
import { addressOf, addressProblem, correctedStoreAddress, firstAddressOf } from "./storeAddress";

/**
 * Has the id of the district but not its name, so a case without region_name ends at the city even
 * if it names a village.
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
  const { region, pin } = addressOf(StoreSellerModel.fromJson({ ...json, latlongitude: "di sana" }));
  // The levels are added from the province downwards, so the last value is the deepest one. An
  // empty region gives undefined.
  expect(Object.values(region).at(-1)?.name).toBe(deepest);
  expect(pin).toBeNull();
});

test("fills the form with the seller's main address, down to the district, for a store without an address", () => {
  const main = { address_name: "Jl. Cihampelas No. 17", district_id: 12, district_name: "Coblong", is_selected: 1 };
  // The first address isn't selected, so taking simply the first entry of the list would fail
  // here.
  const seller = UserModel.fromJson({ addressable: [{ address_name: "Kantor" }, { ...place, ...main }] });
  const { address, region } = firstAddressOf(StoreSellerModel.fromJson({ address: null }), seller);
  expect(address).toBe("Jl. Cihampelas No. 17");
  expect([region.district?.name, region.village]).toEqual(["Coblong", undefined]);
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
    "ignores a new district from another phone if the map pin was set in the form",
    { region_id: 13, address: "Jl. Dago 8" },
    { latlongitude: "-6.9,107.6" },
    { region_id: 12, address: "Ruko" },
  ],
  [
    "takes over a new district from another phone if the form is unchanged",
    { region_id: 13, address: "Jl. Dago 8" },
    {},
    {},
  ],
])("%s", (_, there, here, result) => {
  const store = { ...place, region_name: "Coblong", address: "Ruko" };
  const read = (json: object) => addressOf(StoreSellerModel.fromJson({ ...store, ...json }));
  // The form starts from what was known, and "here" holds only what was changed in it. An empty
  // "here" therefore means an unchanged form.
  const correction = { known: read({}), formValues: read(here) };
  // Later spreads win. In the second case the district is 13 on the server but 12 in the form, so
  // the changed form replaces everything and "result" puts back 12 and "Ruko".
  expect(correctedStoreAddress(read(there), correction)).toEqual(read({ ...there, ...here, ...result }));
});

// The texts have 20 and 19 characters, one on each side of the limit. Blank text is reported as
// empty, not as too short.
test.each([
  ["   ", "Alamat wajib diisi."],
  ["Jl. Braga No. 5 blok", undefined],
  ["Jl. Braga No. 5 blo", "Alamat minimal 20 karakter."],
])("checks the address '%s' and returns %s", (address, problem) => expect(addressProblem(address)).toBe(problem));
