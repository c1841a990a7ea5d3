/*
 * Checks the functions that turn addresses and members into form values, find errors in them, and
 * merge a form with the server's latest address. The tables state only the fields that differ from
 * `house`, which is spread underneath, so a row shows just what matters to its case.
 */
import { expect, test } from "vitest";
import { AddressModel } from "@/modules/profile/address.model";
import { UserModel } from "@/modules/profile/profile.model";
import { type AddressDetails, correctedAddress, detailsOf, ownDetailsOf, problemsOf } from "./addressDetails";

const house: AddressDetails = {
  addressAlias: "Rumah",
  receipientAs: "Ibu",
  receipientPhone: "08123",
  addressName: "Jl. Braga No. 5",
  region: { provinceId: 9, cityId: 7, districtId: 12, name: "Coblong, Bandung" },
  postalCode: "40111",
  notes: "",
  isPrimary: false,
  pin: null,
};

test.each<[Partial<AddressDetails>, object]>([
  [{}, {}],
  [{ addressAlias: "  " }, { addressAlias: "Label alamat tidak boleh kosong." }],
  [{ receipientAs: "Ibu 😀" }, { receipientAs: "Nama penerima tidak boleh berisi emoji." }],
  [{ notes: "Pagar ★" }, { notes: "Catatan tidak boleh mengandung emoji." }],
  [
    { region: null, postalCode: "" },
    { region: "Wilayah tidak boleh kosong.", postalCode: "Kode Pos tidak boleh kosong." },
  ],
])("with the change %j, the address has the errors %j", (changes, problems) => {
  // `toEqual` ignores keys whose value is undefined. So `{}` means no errors, although
  // `problemsOf` returns a key for each field it checks.
  expect(problemsOf({ ...house, ...changes })).toEqual(problems);
});

const street = { addressName: "Jl. Dago No. 8" };
const notes = { notes: "Pagar hijau" };
const pin = { pin: { latitude: -6.9, longitude: 107.6 } };
const elsewhere = {
  addressName: "Jl. Merak No. 1",
  region: { provinceId: 3, cityId: 30, districtId: 301, name: "Cilegon Barat, Cilegon" },
  postalCode: "42411",
};
// After the title come the server's changes, the form's changes and the expected result. In the
// third row the districts differ (301 and 12) and the pin was changed here, so street, region,
// postal code and pin come from the form, while the notes stay the server's. In the second row the
// place is unchanged here, so district 301 stays.
test.each<[string, Partial<AddressDetails>, Partial<AddressDetails>, Partial<AddressDetails>]>([
  ["merges changes of different fields from two phones", street, { ...notes, ...pin }, { ...street, ...notes, ...pin }],
  [
    "takes over a new region from another phone if only the notes were changed here",
    elsewhere,
    notes,
    { ...elsewhere, ...notes },
  ],
  [
    "ignores a new region from another phone if the map pin was set here",
    { ...elsewhere, ...notes },
    pin,
    { ...notes, ...pin },
  ],
  ["ignores a new street from another phone if a new region was chosen here", street, elsewhere, elsewhere],
])("%s", (_, there, here, result) => {
  // `known` is the address as it was when the form was opened; a field counts as changed here only
  // if it differs from that.
  const correction = { known: house, formValues: { ...house, ...here } };
  expect(correctedAddress({ ...house, ...there }, correction)).toEqual({ ...house, ...result });
});

test("fills in the member's name, and their phone number in digits only", () => {
  const member = UserModel({ id: 1, name: "Sekar", phone: "+62 812-3456" });
  expect(ownDetailsOf(member)).toEqual({ ...detailsOf(null), receipientAs: "Sekar", receipientPhone: "628123456" });
});

test("leaves missing fields empty, and ignores an incomplete region", () => {
  // `cityId` and `districtId` are missing, so the region is null even though a district name
  // exists. The location holds no coordinates, so the pin is null too.
  const address = AddressModel({ addressAlias: "Rumah", provinceId: 9, districtName: "Coblong", location: "di sana" });
  expect(detailsOf(address)).toEqual({
    addressAlias: "Rumah",
    receipientAs: "",
    receipientPhone: "",
    addressName: "",
    postalCode: "",
    notes: "",
    region: null,
    isPrimary: false,
    pin: null,
  });
});
