/*
 * Runs `AddressFormBloc` through the real service against a mocked `send`, to check what is sent
 * and how a save ends when responses are refused or lost. A GET returns the current `book`, and
 * other requests call `save`. Both are shared by the tests: `book` is emptied before each one, but
 * `save` is not reset, so a test that sends a change has to set it first.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { messageOf } from "@/core/api";
import { read } from "@/core/blocs";
import { failureOf, isLoading, valueIn } from "@/core/loaded";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { AddressModel } from "@/modules/profile/address.model";
import { type HttpResponse, NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { showSnackBar } from "@/ui/popups/snackBar";
import { AddressBloc, AddressEvent } from "./address.bloc";
import { type AddressDetails, detailsOf } from "./addressDetails";
import { AddressFormBloc, AddressFormEvent } from "./addressForm.bloc";

vi.mock("@/platform/http");
vi.mock("@/ui/popups/snackBar");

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
let book: object[];
/** The server's response to a change. */
let save: () => HttpResponse;
/**
 * The return type `never` lets it replace the response to a change as well as a whole `send` call.
 */
const lose = (): never => {
  throw new NetworkError();
};
beforeEach(() => {
  book = [];
  server.mockReset();
  server.mockImplementation(async ({ method }) =>
    method === "GET" ? jsonResponse({ success: true, data: book }) : save(),
  );
});
/**
 * Leaves out the GETs, because saving also reads the address book; the expected lengths count
 * changes only.
 */
const sent = () => server.mock.calls.flatMap(([request]) => (request.method === "GET" ? [] : [request]));

test("sends the details of an address, returns the server's confirmation, and reloads the address book", async () => {
  const form = new AddressFormBloc(3);
  // Loads the book while it is still empty, so that address 3 can appear below only through a
  // reload after the save.
  await read(AddressBloc).add(AddressEvent.refresh());
  book = [{ ...house, id: 3 }];
  save = () => jsonResponse({ message: "Alamat disimpan." });
  await form.add(AddressFormEvent.save({ known: details, formValues: details }));

  const [change] = sent();
  expect([change?.method, change?.url]).toEqual(["PUT", "https://api.test/v1/profile/address/3"]);
  // The form body holds texts only, so the numeric ids arrive as "9", "12" and "7", and the
  // longitude 106 is written as "106.0".
  expect(Object.fromEntries(new URLSearchParams(String(change?.body)))).toEqual({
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
  // The reload may still be running when the save has finished.
  await vi.waitUntil(() => !isLoading(read(AddressBloc).state.addresses));
  expect(valueIn(read(AddressBloc).state.addresses)).toMatchObject([{ id: 3 }]);
});

// A status of 200 is not enough for success: the second row denies it in the body, and the third
// confirms nothing.
test.each([
  ["a refusal", jsonResponse({ message: "Nama penerima wajib diisi." }, 422)],
  ["a refusal with status 200", jsonResponse({ success: false, message: "Nama penerima wajib diisi." })],
  ["an empty response", jsonResponse({})],
])("reports a failure after %s", async (_, refusal) => {
  const form = new AddressFormBloc(null);
  save = () => refusal;
  await form.add(AddressFormEvent.save({ known: details, formValues: { ...details, pin: null } }));
  // Without a pin, the field is left out entirely instead of being sent empty.
  expect(String(sent()[0]?.body)).not.toContain("latlongitude");
  expect(form.state.saving?.status).toBe("failed");
});

test.each([
  ["reports success if the address book contains the change", true, "there"],
  ["reports a failure if the address book lacks the change", false, "failed"],
])("after no response, %s", async (_, isSaved, status) => {
  const form = new AddressFormBloc(3);
  // another phone has corrected the street since the form was opened
  const now = { ...house, id: 3, address_name: "Jl. Dago No. 8" };
  // Address 4 already has the new notes, but it must not count as proof that address 3 was saved.
  book = [{ ...house, id: 4, notes: "Pagar hijau" }, now];
  save = () => {
    if (isSaved) book = [{ ...now, notes: "Pagar hijau" }];
    return lose();
  };
  // The space at the end is typed on purpose: the book returns "Pagar hijau" without it, and the
  // comparison trims both. The street was not changed here, so the server's "Jl. Dago No. 8" is
  // kept and expected.
  await form.add(AddressFormEvent.save({ known: details, formValues: { ...details, notes: "Pagar hijau " } }));
  expect(form.state.saving?.status).toBe(status);
  // The check after the lost response is a GET; the PUT is not repeated.
  expect(sent()).toHaveLength(1);
});

test.each([
  [
    "turns out to be deleted",
    async () => jsonResponse({ success: true, data: [] }),
    "Alamat ini sudah tidak ada di daftar alamatmu.",
  ],
  ["can't be loaded", lose, "Koneksi terputus. Cek internetmu dan coba lagi ya."],
])("sends no change when the address %s just before saving", async (_, look, message) => {
  const form = new AddressFormBloc(3);
  // Affects only the first request, which is the GET that `editAddress` makes before its PUT.
  server.mockImplementationOnce(look);
  await form.add(AddressFormEvent.save({ known: details, formValues: details }));
  expect(messageOf(failureOf(form.state.saving)?.reason)).toBe(message);
  expect(sent()).toEqual([]);
});

test("shows a failure to a member who has already left the form", async () => {
  const form = new AddressFormBloc(3);
  // Leaves the form while that first GET is under way. The request goes on, and its failure has to
  // reach the member through a snack bar.
  server.mockImplementationOnce(async () => {
    form.close();
    return lose();
  });
  await form.add(AddressFormEvent.save({ known: details, formValues: details }));
  expect(showSnackBar).toHaveBeenCalledWith("Koneksi terputus. Cek internetmu dan coba lagi ya.", { kind: "error" });
});

test.each([
  ["though neither the request nor the check after it gets a response", false],
  ["even if the session then expires", true],
])("adds a new address once, %s", async (_, expires) => {
  await session.begin("token-1");
  const form = pageBlocForTests(() => new AddressFormBloc(null));
  book = [{ ...house, id: 3 }]; // the member already has an equal address
  save = () => {
    // the server may make an address the primary one by itself
    book = [...book, { ...house, id: 4, is_selected: 1 }];
    // Also loses the next request, the GET that looks for the new address. The address is stored
    // by now, but the form can't know it and reports a failure.
    server.mockImplementationOnce(lose);
    return lose();
  };
  const saving = () => form().add(AddressFormEvent.save({ known: detailsOf(null), formValues: details }));
  await saving();
  expect(form().state.saving?.status).toBe("failed");
  if (expires) {
    await session.end();
    await session.begin("token-2");
  }
  // Address 4 is already in the book at this point. The form still has the `IdempotentSender` of
  // its first attempt, so this save ends in success without a second POST.
  await saving();
  expect(form().state.saving?.status).toBe("there");
  expect(sent()).toHaveLength(1);
});
