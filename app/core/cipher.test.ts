/*
 * Checks both cipher modes against fixed texts, with mocked settings in place of the app's own.
 */
import { expect, test, vi } from "vitest";
import { decryptText, encryptText } from "./cipher";

// AES takes a vector of 16 bytes and, at its longest, a key of 32; these texts have exactly those
// lengths.
vi.mock("./settings", () => ({
  settings: { cipherKey: "kunci-sandi-sandbox-32-karakter!", cipherVector: "vektor-sandbox16" },
}));

// The expected texts were made with OpenSSL, so they don't depend on the app's own code.
test.each([
  ["123456", "0giqmbj0rNIEXQmOkt8L1g=="],
  ["", "0ZzjL03/WmSL5Gl5x35ddw=="],
])("encrypts the PIN %j as %s", (pin, enciphered) => {
  expect(encryptText(pin)).toBe(enciphered);
});

test.each([
  ["ref=produk&data=100&ref_user=102", "MP545p35mLgCbrcLVHV15YvlJ6ILsUkZTT6-bF~uY9s="],
  ["ref=produk&data=Pokémon ✨ 卡", "MP545p35mLgCbrcLVHV15eq6fEfQuUAoGK9HtkI63kg="],
  ["", ""],
])("encrypts %j for a link as %j, and decrypts it again", (text, enciphered) => {
  expect(encryptText(text, "shorten")).toBe(enciphered);
  expect(decryptText(enciphered)).toBe(text);
});

// "promo123" is valid base64, so it decrypts to meaningless bytes; "!" is outside the alphabet.
test("returns garbage for a text that was not encrypted, and throws for a text that is not base64", () => {
  expect(decryptText("promo123")).toContain("\uFFFD");
  expect(() => decryptText("promo!")).toThrow();
});
