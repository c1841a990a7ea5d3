/*
 * Guards actions that need a member's PIN, with one count of wrong tries per user in
 * world.wrongPins. Encrypted PINs are deciphered first and then compared in requirePin, which
 * either clears the count or raises it and throws. The exported requireProof offers the same check
 * to other routes and also accepts a signature. The forgot and reset routes work as a pair: the
 * first sends the code that the second spends.
 */
import { createDecipheriv, createHash } from "node:crypto";
import { type Api, type ApiCall, member, ok, Refusal, refuse } from "../api";
import { type Given, optional, text } from "../contract";
import type { User } from "../world/users";

const tries = 5;

/** Either the PIN, or the signature that the phone creates after it has recognised the member's finger or face. */
export const proof = {
  type: text,
  pin: optional(text),
  "vl-signature": optional(text),
  "vl-timestamp": optional(text),
};

/**
 * Checks and changes the PIN. At the start, every PIN is 123456. Five wrong tries in a row lock the PIN, until the
 * member sets a new PIN with a code from their mail. `world/codes.ts` explains which codes are valid.
 */
export function pinRoutes(api: Api) {
  api.post("/profile/check/pin-biometric", { form: proof }, (c, given) => {
    const user = member(c);
    requireProof(c, user, given);
    c.var.world.provenPins.add(user);
    return ok(true);
  });

  api.post("/profile/pin/enc/check", { form: { data: text } }, (c, { data }) => {
    // Data that cannot be deciphered costs no try, because decipher throws before requirePin runs.
    requirePin(c, member(c), decipher(c, data));
    return ok();
  });

  const change = { old_pin: text, new_pin: text, new_pin_confirmation: text };
  api.post("/profile/pin/change", { form: change }, (c, { old_pin, new_pin, new_pin_confirmation }) => {
    const user = member(c);
    // A wrong old PIN counts towards the lock here too. A right one clears the count, even if the
    // new PIN is then refused.
    requirePin(c, user, old_pin);
    user.pin = newPin(new_pin, new_pin_confirmation);
    return ok(null, "PIN berhasil diganti.");
  });

  api.post("/profile/pin/forgot", { form: { password: text } }, (c, { password }) => {
    const user = member(c);
    if (password !== user.password) return refuse(422, "Password salah.");
    c.var.world.codes.send(user.email);
    return ok();
  });

  const reset = { code: text, pin: text, pin_confirmation: text };
  api.post("/profile/pin/reset", { form: reset }, (c, { code, ...given }) => {
    const user = member(c);
    // The new PIN is checked before the code is spent, so a typing mistake does not use up the
    // code.
    const pin = newPin(given.pin, given.pin_confirmation);
    if (!c.var.world.codes.spend(user.email, code)) return refuse(422, "Kode verifikasi salah.");
    user.pin = pin;
    c.var.world.wrongPins.delete(user);
    return ok(null, "PIN baru berhasil dibuat.");
  });
}

/** Refuses the call without the right PIN or biometric signature. */
export function requireProof(c: ApiCall, user: User, { type, pin = "", ...signed }: Given<{ form: typeof proof }>) {
  if (type !== c.var.settings.environment) throw new Refusal(422, "Jenis pemeriksaan tidak dikenal.");
  // The PIN is deciphered and compared only when no signature came along. A wrong signature is
  // refused without touching the count of wrong tries.
  if (!signed["vl-signature"]) requirePin(c, user, decipher(c, pin));
  else if (signed["vl-signature"] !== signatureOf(c, user, signed["vl-timestamp"]))
    throw new Refusal(200, "Tanda tangan biometrik tidak sesuai.");
}

function requirePin(c: ApiCall, user: User, pin: string) {
  const { wrongPins } = c.var.world;
  const wrong = wrongPins.get(user) ?? 0;
  // A user without a PIN can never match, so that attempt counts as wrong.
  if (wrong < tries && user.pin && pin === user.pin) return wrongPins.delete(user);
  // The first wrong try gives 5 - 0 - 1 = 4 left and the fifth gives 5 - 4 - 1 = 0, which brings
  // the locked message. Later tries keep raising the count, and Math.max holds the result at 0.
  const left = Math.max(0, tries - wrong - 1);
  wrongPins.set(user, wrong + 1);
  throw new Refusal(
    200,
    left ? `PIN salah. Sisa ${left} percobaan.` : "PIN terkunci. Buat PIN baru lewat Lupa Kode PIN.",
  );
}

function newPin(pin: string, confirmation: string): string {
  if (!/^\d{6}$/.test(pin)) throw new Refusal(422, "PIN harus terdiri dari 6 angka.");
  if (confirmation !== pin) throw new Refusal(422, "Konfirmasi PIN tidak sama.");
  return pin;
}

function decipher(c: ApiCall, text: string): string {
  const { cipherKey, cipherIv } = c.var.settings;
  try {
    const cipher = createDecipheriv("aes-256-cbc", cipherKey, cipherIv);
    return cipher.update(text, "base64", "utf8") + cipher.final("utf8");
  } catch {
    // Malformed input makes the decryption throw, for instance on bad padding. The member then
    // gets a 422 instead of a server error.
    throw new Refusal(422, "PIN tidak bisa dibaca.");
  }
}

function signatureOf(c: ApiCall, user: User, time = ""): string {
  const message = `${c.var.settings.biometricPrefix}${user.id}|${user.email}|${time}`;
  return createHash("sha256").update(message).digest("hex");
}
