import { describe, expect, test, vi } from "vitest";
import { cleanFileName, download, nameFromAnswer } from "./downloads";

vi.stubGlobal("location", { href: "https://app.test/" });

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
])("the file name %j is saved as %j", (wanted, saved) => {
  expect(cleanFileName(wanted)).toBe(saved);
});

describe("a download without a name", () => {
  const url = "https://api.test/invoice/INV%2012?download=true";
  test.each([
    [{ "content-disposition": 'attachment; filename="resi 7.pdf"' }, "resi 7.pdf"],
    [{ "content-disposition": "attachment; filename=resi.pdf; filename*=UTF-8''resi%20%E2%82%AC.pdf" }, "resi €.pdf"],
    [{ "content-type": "application/pdf" }, "INV 12.pdf"],
    [{}, "INV 12"],
  ])("takes it from %j", (headers, name) => {
    expect(nameFromAnswer(url, headers)).toBe(name);
  });
});

test.each(["javascript:alert(1)", "file:///data/secret", "blob:https://app.test/1", "http://"])(
  "%s is no download",
  async (url) => {
    await expect(download({ url, headers: {} })).rejects.toThrow("Only files of the web");
  },
);
