import { beforeEach, expect, test, vi } from "vitest";
import { read } from "@/core/blocs";
import { isLoading, valueIn } from "@/core/loaded";
import { NetworkError, send } from "@/platform/http";
import { AddressBloc } from "./address.bloc";
import { AddressModel } from "./address.model";
import { type AddressDetails, detailsOf } from "./addressDetails";
import { AddressFormBloc, AddressFormEvent } from "./addressForm.bloc";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));
vi.mock("@/core/log");

const house = {
  address_name: "Jl. Braga No. 5",
  address_alias: "Rumah",
  postal_code: "40111",
  receipient_as: "Ibu",
  receipient_phone: "08123",
  province_id: 9,
  district_id: 12,
  city_id: 7,
  city_name: "Bandung",
  is_selected: 0,
  notes: "",
  latlongitude: "-6.2,106",
};
const details: AddressDetails = detailsOf(AddressModel.fromJson(house));

const server = vi.mocked(send);
const answer = (body: object, status = 200) => ({ status, headers: {}, text: JSON.stringify(body) });
let book: object[];
beforeEach(() => {
  book = [];
  server.mockReset();
  server.mockImplementation(async () => answer({ success: true, data: book }));
});

test("a saved address is confirmed, and shows in the book", async () => {
  const form = new AddressFormBloc(3);
  book = [{ ...house, id: 3 }];
  server.mockResolvedValueOnce(answer({ message: "Alamat disimpan." }));
  await form.add(AddressFormEvent.save(details));

  const [save] = server.mock.calls.map(([request]) => request);
  expect([save?.method, save?.url]).toEqual(["PUT", "https://api.test/v1/profile/address/3"]);
  expect(Object.fromEntries(new URLSearchParams(String(save?.body)))).toEqual({
    address_name: "Jl. Braga No. 5",
    address_alias: "Rumah",
    postal_code: "40111",
    receipient_as: "Ibu",
    receipient_phone: "08123",
    province_id: "9",
    district_id: "12",
    city_id: "7",
    is_selected: "0",
    notes: "",
    latlongitude: "-6.2,106.0",
  });
  expect(form.state.saving).toMatchObject({ status: "there", value: "Alamat disimpan." });
  await vi.waitUntil(() => !isLoading(read(AddressBloc).state.addresses));
  expect(valueIn(read(AddressBloc).state.addresses)).toMatchObject([{ id: 3 }]);
});

test.each([
  ["a refusal", answer({ message: "Nama penerima wajib diisi." }, 422)],
  ["a refusal under a good status", answer({ success: false, message: "Nama penerima wajib diisi." })],
  ["an answer that says nothing", answer({})],
])("%s keeps the form open", async (_, refusal) => {
  const form = new AddressFormBloc(null);
  server.mockResolvedValueOnce(refusal);
  await form.add(AddressFormEvent.save({ ...details, pin: null }));
  expect(String(server.mock.calls[0]?.[0].body)).not.toContain("latlongitude");
  expect(form.state.saving?.status).toBe("failed");
});

test.each([
  ["has it as it was typed", house, "there"],
  ["has it as it was before", { ...house, latlongitude: null }, "failed"],
])("when the answer gets lost, an address counts as saved if the book %s", async (_, stored, status) => {
  const form = new AddressFormBloc(3);
  book = [
    { ...house, id: 4 },
    { ...stored, id: 3 },
  ];
  server.mockRejectedValueOnce(new NetworkError());
  await form.add(AddressFormEvent.save(details));
  expect(form.state.saving?.status).toBe(status);
  expect(server.mock.calls.filter(([{ method }]) => method === "PUT")).toHaveLength(1);
});
