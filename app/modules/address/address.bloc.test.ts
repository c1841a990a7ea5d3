import { beforeEach, expect, test, vi } from "vitest";
import { failureOf, isLoading, valueIn } from "@/core/loaded";
import { NetworkError, send } from "@/platform/http";
import { AddressBloc, AddressEvent } from "./address.bloc";
import type { AddressDetails } from "./address.service";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));
vi.mock("@/core/log");

const server = vi.mocked(send);
const answer = (body: object, status = 200) => ({ status, headers: {}, text: JSON.stringify(body) });
const house: AddressDetails = {
  addressName: "Jl. Braga No. 5",
  addressAlias: "Rumah",
  postalCode: "40111",
  receipientAs: "Ibu",
  receipientPhone: "08123",
  provinceId: 9,
  districtId: 12,
  cityId: 7,
  isSelected: 0,
  notes: "",
};

let book: { id: unknown }[];
beforeEach(() => {
  book = [{ id: 1 }, { id: 2 }];
  server.mockReset();
  server.mockImplementation(async () => answer({ success: true, data: book }));
});

async function openBook() {
  const bloc = new AddressBloc();
  await vi.waitUntil(() => !isLoading(bloc.state.addresses));
  server.mockClear();
  return bloc;
}
const idsIn = (bloc: AddressBloc) => valueIn(bloc.state.addresses)?.map(({ id }) => id);

test("a saved address is confirmed, and shows in the book", async () => {
  const bloc = await openBook();
  book = [{ id: 3 }, ...book];
  server.mockResolvedValueOnce(answer({ success: true, message: "Alamat disimpan." }));

  const location = { latitude: -6.2, longitude: 106 };
  await bloc.add(AddressEvent.updateAddress({ addressId: 3, ...house, location }));
  await vi.waitUntil(() => !isLoading(bloc.state.addresses));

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
  expect(bloc.state.saving).toMatchObject({ status: "there", value: "Alamat disimpan." });
  expect(idsIn(bloc)).toEqual([3, 1, 2]);
});

test.each([
  ["a refusal", answer({ message: "Nama penerima wajib diisi." }, 422)],
  ["a refusal under a good status", answer({ success: false, message: "Nama penerima wajib diisi." })],
  ["an answer that confirms nothing", answer({ message: "Alamat disimpan." })],
])("%s keeps the form open", async (_, refusal) => {
  const bloc = await openBook();
  server.mockResolvedValueOnce(refusal);
  await bloc.add(AddressEvent.saveAddress(house));
  expect(String(server.mock.lastCall?.[0].body)).not.toContain("latlongitude");
  expect(bloc.state.saving?.status).toBe("failed");
});

test.each([
  ["no connection", () => Promise.reject(new NetworkError())],
  ["an unreadable address", async () => answer({ success: true, data: [{ id: "3" }] })],
])("%s never empties the book", async (_, trouble) => {
  const bloc = await openBook();
  server.mockImplementation(trouble);
  await bloc.add(AddressEvent.refresh());
  expect(idsIn(bloc)).toEqual([1, 2]);
  expect(failureOf(bloc.state.addresses)).not.toBeNull();
});
