import { expect, test } from "vitest";
import { AddressModel } from "./address.model";
import { type AddressDetails, detailsOf, problemsOf } from "./addressDetails";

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

test("what an address lacks stays empty in the form, and half a region is none", () => {
  const address = AddressModel({ addressAlias: "Rumah", provinceId: 9, districtName: "Coblong", location: "di sana" });
  expect(detailsOf(address)).toEqual({
    ...{ addressAlias: "Rumah", receipientAs: "", receipientPhone: "", addressName: "", postalCode: "", notes: "" },
    ...{ region: null, isPrimary: false, pin: null },
  });
});
