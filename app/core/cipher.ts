import { cbc, ctr } from "@noble/ciphers/aes.js";
import { utf8ToBytes } from "@noble/ciphers/utils.js";
import { settings } from "./settings";

/** "primary" is for values that only the servers read, such as PINs; "shorten" is for texts inside links. */
export type EncrypterEnum = "primary" | "shorten";

export function encryptText(text: string, mode: EncrypterEnum = "primary"): string {
  const base64 = toBase64(createCipher(mode).encrypt(utf8ToBytes(text)));
  return mode === "shorten" ? base64.replaceAll("/", "~").replaceAll("+", "-") : base64;
}

/** Decrypts a text from a link. Throws if it is not base64. Bytes that are no valid text become "\uFFFD". */
export function decryptText(text: string): string {
  const bytes = fromBase64(text.replaceAll("~", "/").replaceAll("-", "+"));
  return new TextDecoder().decode(createCipher("shorten").decrypt(bytes));
}

function createCipher(mode: EncrypterEnum) {
  const key = utf8ToBytes(settings.cipherKey);
  const vector = utf8ToBytes(settings.cipherVector);
  return mode === "shorten" ? ctr(key, vector) : cbc(key, vector);
}

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
