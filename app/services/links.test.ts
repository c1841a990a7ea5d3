/*
 * Checks where `locationOfLink` leads, with the real cipher and a mocked browser. Links that
 * should work are encrypted here and decrypted by the code under test; the others must end at the
 * home page.
 */
import { expect, test, vi } from "vitest";
import { encryptText } from "@/core/cipher";
import { openBrowserTab } from "@/platform/links";
import { locationOfLink } from "./links";

vi.mock("@/platform/links");
vi.mock("@/core/settings", () => ({
  settings: {
    webUrl: "https://www.velunda.test/toko",
    developmentUrl: "https://dev.velunda.test",
    cipherKey: "0123456789abcdef",
    cipherVector: "fedcba9876543210",
    socialClients: {},
  },
}));

const host = "https://www.velunda.test/toko";
const product = encryptText("ref=produk&data=7", "shorten");
const closing = encryptText("ref=deletion-account", "shorten");

// The second link adds a query and a fragment, which `referenceIn` ignores because it reads just
// the path, and decodes.
test.each([
  [`${host}/${product}`, "/product?product_id=7"],
  [`${host}/${product.replaceAll("=", "%3D")}?utm_source=wa#x`, "/product?product_id=7"],
  [`https://dev.velunda.test/${closing}`, "/profile/settings/security-landing/close-account"],
  [`${host}/${encryptText("ref=consign", "shorten")}`, "/status-product"],
  [
    `${host}/${encryptText("ref=transaksi&data=3&is_buyer=true", "shorten")}`,
    "/transaction?transaction_id=3&is_purchase=true",
  ],
  // an "&" in the value does not add a parameter
  [`${host}/${encryptText("ref=produk&data=7%26variant%3D9", "shorten")}`, "/product?product_id=7%26variant%3D9"],
])("the link %s leads to %s", async (link, location) => {
  expect(await locationOfLink(link)).toBe(location);
});

// These fail at different steps: a foreign origin or path matches no address of ours, a lone "%"
// can't be decoded, and an encrypted but unknown `ref` falls to the default case. "/tokopalsu/"
// does not match because the compared path is "/toko/", with its closing slash.
test.each([
  `https://www.velunda.test:8443/toko/${product}`,
  `https://www.velunda.test.jahat.test/toko/${product}`,
  `https://www.velunda.test@jahat.test/toko/${product}`,
  `https://www.velunda.test/tokopalsu/${product}`,
  `http://www.velunda.test/toko/${product}`,
  `${host}/payment-webview?link=https://jahat.test`,
  `${host}/%`,
  `${host}/${encryptText("ref=payment-webview&data=1", "shorten")}`,
  "com.googleusercontent.apps.123:/payment-webview?link=https://jahat.test",
  "/payment-webview?link=https://jahat.test",
])("returns the home page for the link %s", async (link) => {
  expect(await locationOfLink(link)).toBe("/");
  // No test resets this mock, so the password test has to stay below.
  expect(openBrowserTab).not.toHaveBeenCalled();
});

test("opens a link for resetting a password in the browser", async () => {
  // Without its slashes the path reads "passwordresetabc", which is recognised before any
  // decryption.
  const link = `${host}/password/reset/abc?email=ani%40velunda.test`;
  expect(await locationOfLink(link)).toBe("/auth");
  expect(openBrowserTab).toHaveBeenCalledWith(link);
});
