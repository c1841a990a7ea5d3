import { createDecipheriv, createHash } from "node:crypto";
import { type Api, type ApiCall, field, member, ok, Refusal, refuse } from "../api";
import type { User } from "../world/users";

const tries = 5;

/**
 * The PIN, which is 123456 for every member of the first day. After five wrong ones it is locked, until its owner makes
 * a new one with the code from his mail; see `world/codes.ts` for its digits.
 */
export function pinRoutes(api: Api) {
  api.post("/profile/check/pin-biometric", (c) => {
    const user = member(c);
    if (field(c, "type") !== c.var.settings.environment) return refuse(422, "Jenis pemeriksaan tidak dikenal.");
    if (!field(c, "vl-signature")) requirePin(c, user, decipher(c, field(c, "pin")));
    else if (!isSigned(c, user)) return refuse(200, "Tanda tangan biometrik tidak sesuai.");
    c.var.world.provenPins.add(user);
    return ok(true);
  });

  api.post("/profile/pin/enc/check", (c) => {
    requirePin(c, member(c), decipher(c, field(c, "data")));
    return ok();
  });

  api.post("/profile/pin/change", (c) => {
    const user = member(c);
    requirePin(c, user, field(c, "old_pin"));
    user.pin = newPin(c, "new_pin", "new_pin_confirmation");
    return ok(null, "PIN berhasil diubah.");
  });

  api.post("/profile/pin/forgot", (c) => {
    const user = member(c);
    if (field(c, "password") !== user.password) return refuse(422, "Password salah.");
    c.var.world.codes.send(user.email);
    return ok();
  });

  api.post("/profile/pin/reset", (c) => {
    const user = member(c);
    const pin = newPin(c, "pin", "pin_confirmation");
    if (!c.var.world.codes.spend(user.email, field(c, "code"))) return refuse(422, "Kode verifikasi salah.");
    user.pin = pin;
    c.var.world.wrongPins.delete(user);
    return ok(null, "PIN baru berhasil dibuat.");
  });
}

function requirePin(c: ApiCall, user: User, pin: string) {
  const { wrongPins } = c.var.world;
  const wrong = wrongPins.get(user) ?? 0;
  if (wrong < tries && user.pin && pin === user.pin) return wrongPins.delete(user);
  const left = Math.max(0, tries - wrong - 1);
  wrongPins.set(user, wrong + 1);
  throw new Refusal(
    200,
    left ? `PIN salah. Sisa ${left} percobaan.` : "PIN terkunci. Buat PIN baru lewat Lupa Kode PIN.",
  );
}

function newPin(c: ApiCall, name: string, confirmation: string): string {
  const pin = field(c, name);
  if (!/^\d{6}$/.test(pin)) throw new Refusal(422, "PIN harus terdiri dari 6 angka.");
  if (field(c, confirmation) !== pin) throw new Refusal(422, "Konfirmasi PIN tidak sama.");
  return pin;
}

function decipher(c: ApiCall, text: string): string {
  const { cipherKey, cipherIv } = c.var.settings;
  try {
    const cipher = createDecipheriv("aes-256-cbc", cipherKey, cipherIv);
    return cipher.update(text, "base64", "utf8") + cipher.final("utf8");
  } catch {
    throw new Refusal(422, "PIN tidak dapat dibaca.");
  }
}

function isSigned(c: ApiCall, user: User): boolean {
  const message = `${c.var.settings.biometricPrefix}${user.id}|${user.email}|${field(c, "vl-timestamp")}`;
  return field(c, "vl-signature") === createHash("sha256").update(message).digest("hex");
}
