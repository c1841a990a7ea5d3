import { expect, test, vi } from "vitest";
import { decryptText, encryptText } from "./cipher";

vi.mock("./settings", () => ({
  settings: { cipherKey: "kunci-sandi-sandbox-32-karakter!", cipherVector: "vektor-sandbox16" },
}));

// The answers were made with OpenSSL, as the servers could have made them.
test.each([
  ["123456", "0giqmbj0rNIEXQmOkt8L1g=="],
  ["", "0ZzjL03/WmSL5Gl5x35ddw=="],
])("the PIN %j travels as %s", (pin, enciphered) => {
  expect(encryptText(pin)).toBe(enciphered);
});

test.each([
  ["ref=produk&data=100&ref_user=102", "MP545p35mLgCbrcLVHV15YvlJ6ILsUkZTT6-bF~uY9s="],
  ["ref=produk&data=Pokémon ✨ 卡", "MP545p35mLgCbrcLVHV15eq6fEfQuUAoGK9HtkI63kg="],
  ["", ""],
])("%j stands in a link as %s, and is read from it", (text, enciphered) => {
  expect(encryptText(text, "shorten")).toBe(enciphered);
  expect(decryptText(enciphered)).toBe(text);
});

test("a link that says something else is read as nonsense; one that is not base64 fails", () => {
  expect(decryptText("promo123")).toContain("\uFFFD");
  expect(() => decryptText("promo!")).toThrow();
});
