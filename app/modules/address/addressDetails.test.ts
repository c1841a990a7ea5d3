import { expect, test } from "vitest";
import { UserModel } from "../profile/profile.model";
import { AddressModel } from "./address.model";
import { type AddressDetails, detailsOf, ownDetailsOf, problemsOf } from "./addressDetails";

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
])("with %j the form says %j", (changes, problems) => {
  expect(problemsOf({ ...house, ...changes })).toEqual(problems);
});

test("a first address begins with the member's name and number, in digits alone", () => {
  const member = UserModel({ id: 1, name: "Sekar", phone: "+62 812-3456" });
  expect(ownDetailsOf(member)).toEqual({ ...detailsOf(null), receipientAs: "Sekar", receipientPhone: "628123456" });
});

test("what an address lacks stays empty in the form, and half a region is none", () => {
  const address = AddressModel({ addressAlias: "Rumah", provinceId: 9, districtName: "Coblong", location: "di sana" });
  expect(detailsOf(address)).toEqual({
    ...{ addressAlias: "Rumah", receipientAs: "", receipientPhone: "", addressName: "", postalCode: "", notes: "" },
    ...{ region: null, isPrimary: false, pin: null },
  });
});
