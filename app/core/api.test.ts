/*
 * Checks how the API client builds requests and how it sorts responses into results, refusals,
 * network errors and unknown outcomes. The platform's `send` is mocked: a test queues a response
 * with `answer`, makes a call, and then inspects the outgoing request with `sent` or the calls
 * that reached the mocked failure reporter. Each test starts as a guest and begins a session
 * itself if it needs a token.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { NetworkError, send } from "@/platform/http";
import { simulatedDevice } from "@/platform/simulatedDevice";
import {
  ApiError,
  ApiResponse,
  apiDelete,
  apiGet,
  apiPost,
  nullIfRefused,
  ownList,
  reportFailuresTo,
  resolveOutcome,
  UnknownOutcomeError,
} from "./api";
import { nowDateTime } from "./clock";
import { publicHeaders, signRequestHeaders } from "./headers";
import { int, record } from "./record";
import { session } from "./session";

// Vitest hoists this call above the imports, so `api.ts` and this test get the same replaced
// module, and `instanceof NetworkError` means the same class in both.
vi.mock("@/platform/http");

const server = vi.mocked(send);
/**
 * Answers one request only. A string is sent as it is, which allows bodies that are not JSON;
 * anything else is serialized.
 */
const answer = (status: number, body: unknown) =>
  server.mockResolvedValueOnce({ status, headers: {}, text: typeof body === "string" ? body : JSON.stringify(body) });
const sent = () => server.mock.lastCall![0];
const failures = vi.fn(async () => {});
const sessionExpired = vi.fn(async () => {});

beforeEach(async () => {
  // Unlike clearing, a reset also drops queued responses, which the next test would otherwise
  // receive.
  server.mockReset();
  vi.clearAllMocks();
  reportFailuresTo({ failure: failures, sessionExpired, signInRequired: () => {} });
  await session.end();
});

test("calculates the signature of a guest's request from its method, path and time", async () => {
  simulatedDevice.now = new Date("2024-05-01T07:08:09.123Z");
  const guest = signRequestHeaders("https://api.test/v1/login?x=1", "POST", {});
  // Reset before the assertion, so that a failed comparison can't leave the clock fixed for later
  // tests. The signed text below lacks the query: `?x=1` doesn't count towards the signature.
  simulatedDevice.now = null;
  // printf 'POST:/v1/login::2024-05-01T07:08:09.123Z' | openssl dgst -sha256 -hmac kunci
  expect(guest["x-api-signature"]).toBe("959d3c2aa8864db3a4544ec0f5d0350595cf9d334b646611c4e3c63a8496ddb3");
});

test("still knows the time after a response that arrived while the phone slept", async () => {
  // Only `Date` is faked; promises and real timers go on as usual.
  vi.useFakeTimers({ toFake: ["Date"] });
  server.mockImplementationOnce(async () => {
    const date = new Date().toUTCString();
    // The clock jumps two hours after the server has written its `Date` header. The client must
    // add this delay to the header's time, or its clock would be two hours slow.
    vi.setSystemTime(Date.now() + 2 * 3_600_000);
    return { status: 200, headers: { date }, text: "{}" };
  });
  await apiGet("/x");
  expect(nowDateTime()).toEqual(new Date());
  vi.useRealTimers();
});

test("sends the member's token, but not with publicHeaders", async () => {
  await session.begin("token-1");
  answer(200, {});
  // An array repeats its name for each item, and null leaves the parameter out entirely.
  await apiGet("/profile", { query: { page: 2, ids: ["1", "2"], none: null } });
  expect(sent().url).toBe("https://api.test/v1/profile?page=2&ids=1&ids=2");
  expect(sent().headers).toMatchObject({ Authorization: "Bearer token-1", "x-api-key": "kunci" });
  answer(200, {});
  // The version replaces `/v1` in the base address, and the request still counts as one to our own
  // host.
  await apiGet("/home", { headers: publicHeaders, version: 2 });
  expect(sent().url).toBe("https://api.test/v2/home");
  expect(sent().headers).not.toHaveProperty("Authorization");
});

test("sends neither the API key nor the token to another host", async () => {
  await session.begin("token-1");
  answer(200, {});
  await apiGet("https://maps.test/search", { absoluteUrl: true, query: { q: "Bandung" } });
  expect(sent().url).toBe("https://maps.test/search?q=Bandung");
  // An exact comparison, so a stray signature or key would fail the test, too.
  expect(sent().headers).toEqual({});
});

test("sends fields as a form, and several files under numbered names", async () => {
  answer(200, {});
  await apiPost("/login", { fields: { email: "a@b.id", password: "x y&z" } });
  expect(sent().body).toBe("email=a%40b.id&password=x+y%26z");
  // Only the field names matter here, so the file is a minimal stand-alone object with an empty
  // blob.
  const file = (name: string) => ({ path: name, name, size: 1, mimeType: "", url: "", blob: async () => new Blob() });
  answer(200, {});
  await apiPost("/upload", {
    fields: { id: "1" },
    files: [
      { fieldName: "multifile[]", files: [file("a"), file("b")] },
      { fieldName: "video[]", files: [file("c")] },
    ],
  });
  // With files, the body is an object of form parts, not a string. `name` is the form field: two
  // files lose the `[]` and get an index, while a single file keeps `video[]` unchanged.
  const body = sent().body as { files: { name: string }[] };
  expect(body.files.map(({ name }) => name)).toEqual(["multifile[0]", "multifile[1]", "video[]"]);
});

test("sends an object as JSON, with the content type that the server needs to read it", async () => {
  answer(200, {});
  // `JSON.stringify` omits properties that are undefined, so `note` doesn't reach the server.
  await apiPost("/bid", { json: { amount: 50_000, note: undefined } });
  expect(sent()).toMatchObject({ body: '{"amount":50000}', headers: { "Content-Type": "application/json" } });
});

// The text `null` is valid JSON but no object, and a message of 7 is no string. Both must lead to
// the general message instead of a crash or a number on the screen.
test.each([
  [422, { message: "Stok habis", error_code: "E-1" }, "Stok habis", "E-1"],
  [500, "null", "Terjadi kesalahan", null],
  [502, "<html>Bad Gateway</html>", "Terjadi kesalahan", null],
  [400, { message: 7 }, "Terjadi kesalahan", null],
])("for status %i with %j, throws an error with the message %j", async (status, body, message, errorCode) => {
  answer(status, body);
  await expect(apiGet("/x", { handleError: true })).rejects.toMatchObject({
    status,
    message,
    errorCode,
    isShown: true,
  });
  expect(failures).toHaveBeenCalledOnce();
});

test("without `handleError`, shows a failed DELETE to the user, but no failed POST", async () => {
  answer(404, {});
  await expect(apiPost("/x")).rejects.toBeInstanceOf(ApiError);
  expect(failures).not.toHaveBeenCalled();
  answer(404, {});
  // `apiDelete` sets `handleError` itself, and its options don't accept it.
  await expect(apiDelete("/x")).rejects.toBeInstanceOf(ApiError);
  expect(failures).toHaveBeenCalledOnce();
});

test("shows a member no failure of a request that was sent before they signed in", async () => {
  await session.begin("token-1");
  server.mockImplementationOnce(async () => {
    // The new session begins while the request is still under way. The request took its session
    // signal before sending, so it can tell that its own session is over. The caller still gets
    // the error; only the report to the user is left out.
    await session.begin("token-2");
    return { status: 422, headers: {}, text: JSON.stringify({ message: "Ditolak." }) };
  });
  await expect(apiPost("/bid", { handleError: true })).rejects.toThrow("Ditolak.");
  expect(failures).not.toHaveBeenCalled();
});

test("throws the server's message if a response says success: false, and decodes a successful response", async () => {
  const Thing = record("Thing", { id: int({ required: true }) });
  answer(200, { success: false, message: "Kode salah" });
  // Status 200 makes the request itself succeed, even with `success: false`. The refusal surfaces
  // only when `data` or a confirming method reads the response.
  const refused = await apiPost("/otp");
  expect(() => refused.data()).toThrow("Kode salah");
  answer(200, { success: true, data: { id: 3 } });
  expect((await apiGet("/x")).data(Thing).id).toBe(3);
});

// The third row works only because `ownList` looks for an empty array before it calls `data`,
// which would throw on `success: false`. The fifth has the same status as the fourth, but its text
// is not JSON, so it doesn't prove that the list is empty.
test.each([
  [200, { success: true, data: [{ id: 3 }] }, "returns", [3]],
  [200, { success: true, data: null }, "returns", []],
  [200, { success: false, message: "Belum ada alamat", data: [] }, "returns", []],
  [404, { success: false, message: "Belum ada alamat" }, "returns", []],
  [404, "File not found.", "throws", "Terjadi kesalahan"],
  [200, { success: false, message: "Coba lagi nanti" }, "throws", "Coba lagi nanti"],
  [500, { message: "Server Error" }, "throws", "Server Error"],
])("for status %i and %j, `ownList` %s %j", async (status, body, _, found) => {
  answer(status, body);
  const ids = ownList(apiGet("/profile/address"), record("Thing", { id: int() })).then((all) =>
    all.map(({ id }) => id),
  );
  // Turning a rejection into its message lets one comparison serve both kinds of row.
  expect(await ids.catch((error) => error.message)).toEqual(found);
});

// Only the first two say something about the request itself. The others may pass with time or
// after signing in, so null would wrongly say that the server had refused it.
test.each([
  [404, "Belum ada produk", "returns", null],
  [422, "Produk ditahan", "returns", null],
  [429, "Terlalu sering", "throws", "Terlalu sering"],
  [401, "ETA-401", "throws", "ETA-401"],
  [500, "Server Error", "throws", "Server Error"],
])("for status %i and the message %j, `nullIfRefused` %s %j", async (status, message, _, outcome) => {
  answer(status, { success: false, message });
  expect(await nullIfRefused(apiGet("/feed/7")).catch((error) => error.message)).toBe(outcome);
});

test("doesn't treat a web server's 404 page as a refusal", async () => {
  answer(404, "<html>Not Found</html>");
  await expect(nullIfRefused(apiGet("/feed/7"))).rejects.toBeInstanceOf(ApiError);
});

const neither = "by neither `confirm` nor `confirmUnlessRefused`";
// A missing `success` counts as true for `confirmUnlessRefused`, but an empty set of properties
// does not. `null` and `"error"` are valid JSON without properties, so they end like `{}`.
test.each([
  ['{"success":true,"message":"Tersimpan"}', "by both `confirm` and `confirmUnlessRefused`", true, true],
  ['{"message":"Tersimpan"}', "only by `confirmUnlessRefused`", false, true],
  ['{"success":false,"message":"Ditolak"}', neither, false, false],
  ["{}", neither, false, false],
  ["null", neither, false, false],
  ['"error"', neither, false, false],
])("the response %s is accepted %s", (text, _, isConfirmed, isNotRefused) => {
  const response = new ApiResponse(200, text);
  // Hides which error was thrown: a refusal and an unknown outcome both become "not accepted".
  const outcomeOf = (confirm: () => string) => {
    try {
      return confirm();
    } catch {
      return "not accepted";
    }
  };
  expect(outcomeOf(() => response.confirm())).toBe(isConfirmed ? "Tersimpan" : "not accepted");
  expect(outcomeOf(() => response.confirmUnlessRefused())).toBe(isNotRefused ? "Tersimpan" : "not accepted");
});

test("without a response, reports an unknown outcome for a change, but not for a repeatable request", async () => {
  // Rejects every call, not just the next one, because three requests follow.
  server.mockRejectedValue(new NetworkError());
  await expect(apiPost("/order")).rejects.toBeInstanceOf(UnknownOutcomeError);
  await expect(apiPost("/login", { isRepeatable: true })).rejects.toBeInstanceOf(NetworkError);
  await expect(apiGet("/order")).rejects.toBeInstanceOf(NetworkError);
});

// A page below status 400 can't come from the API, so the change may or may not have reached it.
// From 500 to 599 the change may have been made, except with 503, which means that the marketplace
// is closed.
test.each([
  [200, "unknown", true],
  [502, "unknown", true],
  [504, "unknown", true],
  [500, "unknown", true],
  [503, "a failure", false],
  [422, "a failure", false],
])(
  "when a gateway answers a change with an HTML page and status %i, the outcome is %s",
  async (status, _, isUnknown) => {
    answer(status, "<html>Login Wi-Fi</html>");
    await expect(apiPost("/profile/pin/change")).rejects.toBeInstanceOf(isUnknown ? UnknownOutcomeError : ApiError);
  },
);

// Even `success: true` doesn't settle a 201, since only status 200 confirms a change. An explicit
// `success: false` settles a 500 as a failure, and 902 lies outside the range of server errors.
test.each([
  [201, { success: true, message: "Pesanan dibuat" }, "unknown", true],
  [500, { message: "Server Error" }, "unknown", true],
  [408, { message: "Connection Timeout" }, "unknown", true],
  [500, { success: false, message: "Stok habis" }, "a failure", false],
  [503, { message: "Tutup" }, "a failure", false],
  [902, { message: "Ditangguhkan" }, "a failure", false],
])("when the server answers a change with status %i and %j, the outcome is %s", async (status, body, _, isUnknown) => {
  answer(status, body);
  await expect(apiPost("/order")).rejects.toBeInstanceOf(isUnknown ? UnknownOutcomeError : ApiError);
});

test("reports a network error when a Wi-Fi login page answers a GET request", async () => {
  answer(200, "<html>Login Wi-Fi</html>");
  await expect(apiGet("/profile/address")).rejects.toBeInstanceOf(NetworkError);
});

test("reports an expired or missing session, with the token that the request carried or null", async () => {
  await session.begin("token-1");
  answer(401, { error_code: "ETA-401" });
  const request = apiGet("/profile");
  await expect(request).rejects.toMatchObject({ isShown: true });
  expect(sessionExpired).toHaveBeenLastCalledWith({ method: "GET", path: "/profile", token: "token-1" });
  await session.end();
  // This time the code stands in the message instead of `error_code`; either one marks a missing
  // session. The report is made although the call didn't set `handleError`.
  answer(401, { message: "ETA-401" });
  await expect(apiPost("/cart")).rejects.toBeInstanceOf(ApiError);
  expect(sessionExpired).toHaveBeenLastCalledWith({ method: "POST", path: "/cart", token: null });
});

test("looks for a change that got no response, and reports an unknown outcome if it is not found", async () => {
  // A function, so that each use gets a fresh rejection. It also serves as a question that fails
  // itself, which counts as finding nothing.
  const lost = () => Promise.reject(new UnknownOutcomeError());
  await expect(resolveOutcome(lost(), async () => "saved")).resolves.toBe("saved");
  await expect(resolveOutcome(lost(), async () => undefined)).rejects.toBeInstanceOf(UnknownOutcomeError);
  await expect(resolveOutcome(lost(), lost)).rejects.toBeInstanceOf(UnknownOutcomeError);
  const question = vi.fn(async () => "saved");
  await expect(resolveOutcome(Promise.reject(new NetworkError()), question)).rejects.toBeInstanceOf(NetworkError);
  expect(question).not.toHaveBeenCalled();
});

test("with `isDoneOnce`, also looks for a refused change, and treats a change that isn't found as failed", async () => {
  const refusal = new ApiError(new ApiResponse(422, '{"message":"Email sudah terdaftar."}'));
  const once = { isDoneOnce: true };
  await expect(resolveOutcome(Promise.reject(refusal), async () => "done", once)).resolves.toBe("done");
  // The very same error must come back, so that the user reads the server's own reason.
  await expect(resolveOutcome(Promise.reject(refusal), async () => undefined, once)).rejects.toBe(refusal);
  const lost = Promise.reject(new UnknownOutcomeError());
  // Since the server can't make this change twice, sending it again does no harm, and a plain
  // network error may invite the user to do so.
  await expect(resolveOutcome(lost, async () => undefined, once)).rejects.toBeInstanceOf(NetworkError);
});
