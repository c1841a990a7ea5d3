/*
 * Checks which name and which final address a download gets, and which addresses are refused. No
 * request leaves the test, because `send` is a mock that answers from a queue, one entry for each
 * step of a redirect.
 */
import { describe, expect, test, vi } from "vitest";
import { cleanFileName, download, locate, nameFromAnswer } from "./downloads";
import { send } from "./http";

vi.mock("./http", () => ({ send: vi.fn() }));
// `nameFromAnswer` passes `location.href` to `new URL` as the base, so it must exist even for the
// absolute addresses used here.
vi.stubGlobal("location", { href: "https://app.test/" });

// The last case shows that the cut keeps the end of a name, and so its extension: of 304
// characters, the last 120 remain, which are 116 times "a" and ".pdf".
test.each([
  ["Invoice Mei.pdf", "Invoice Mei.pdf"],
  ["../../etc/passwd", "passwd"],
  ["C:\\Users\\budi\\resi.pdf", "resi.pdf"],
  ["...htaccess", "htaccess"],
  [". .profile", "profile"],
  ["resi?.pdf\n", "resi.pdf"],
  ["invoice\u202Efdp.exe", "invoicefdp.exe"],
  ["..", "unduhan"],
  ["folder/", "unduhan"],
  ["", "unduhan"],
  [`${"a".repeat(300)}.pdf`, `${"a".repeat(116)}.pdf`],
])("for the file name $0, `cleanFileName` returns $1", (wanted, saved) => {
  expect(cleanFileName(wanted)).toBe(saved);
});

describe("naming a download", () => {
  const url = "https://api.test/invoice/INV%2012?download=true";
  test.each([
    [{ "content-disposition": 'attachment; filename="resi 7.pdf"' }, "resi 7.pdf"],
    [{ "content-disposition": "attachment; filename=resi.pdf; filename*=UTF-8''resi%20%E2%82%AC.pdf" }, "resi €.pdf"],
    [{ "content-type": "application/pdf" }, "INV 12.pdf"],
    [{}, "INV 12"],
  ])("for the headers %j, returns %j", (headers, name) => {
    expect(nameFromAnswer(url, headers)).toBe(name);
  });
});

test.each(["javascript:alert(1)", "file:///data/secret", "blob:https://app.test/1", "http://"])(
  "refuses to download %s",
  async (url) => {
    await expect(download({ url, headers: {} })).rejects.toThrow("Only files of the web");
  },
);

test("follows a redirect to another host without our headers", async () => {
  const moved = (location: string) => ({ status: 302, headers: { location }, text: "" });
  vi.mocked(send)
    .mockResolvedValueOnce(moved("/invoice/12.pdf"))
    .mockResolvedValueOnce(moved("https://storage.test/invoice-12.pdf"))
    .mockResolvedValueOnce({ status: 200, headers: {}, text: "" });
  const headers = { Authorization: "Bearer token" };
  const file = await locate({ url: "https://www.test/invoice/12", headers });
  expect(file).toEqual({ url: "https://storage.test/invoice-12.pdf", headers: {}, name: "invoice-12.pdf" });
  // The second request still carries the headers, because "/invoice/12.pdf" stays on the same
  // origin. They are dropped at the move to storage.test.
  expect(vi.mocked(send).mock.calls.map(([request]) => request.headers)).toEqual([headers, headers, {}]);
});
