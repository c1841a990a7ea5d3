/*
 * Lets members send in a photo of their identity card and close their account. A submission sets
 * `user.identity` to 2, and a task given to the staff later sets it to 1; both values block
 * another submission. Closing an account needs a listed reason and a PIN proven beforehand.
 */
import { type Api, member, ok, refuse } from "../api";
import { text, whole } from "../contract";

/**
 * Limits accepted submissions; a refused one doesn't use up a try.
 */
const maxTries = 3;

/** Verifies a member's identity, and closes accounts. */
export function identityRoutes(api: Api) {
  const photo = { foto: text, foto_description: text };
  api.post("/profile/verified/upload_identity/", { form: photo }, (c, { foto, foto_description }) => {
    const user = member(c);
    // The length is that of the decoded photo in bytes, not of the base64 text.
    if (foto_description !== "identitas" || Buffer.from(foto, "base64").length < 100) {
      return refuse(422, "Foto KTP tidak terbaca. Coba foto lagi ya.");
    }
    if (user.identity === 1) return refuse(422, "Identitas kamu sudah terverifikasi.");
    if (user.identity === 2) return refuse(422, "Pengajuan kamu sebelumnya masih kami periksa.");
    const tries = user.identityTries ?? 0;
    if (tries >= maxTries) return refuse(422, "Batas pengajuan verifikasi sudah habis.");
    user.identityTries = tries + 1;
    user.identity = 2;
    c.var.staff.soon(() => {
      user.identity = 1;
    });
    return ok(null, "Pengajuan verifikasi berhasil dikirim.");
  });

  api.get("/ref_reason_deletion", () => ok(reasons));

  const farewell = { reason_id: whole, reason_description: text };
  api.post("/profile/deletion/permanent", { form: farewell }, (c, given) => {
    const user = member(c);
    const reason = reasons.find(({ id }) => id === given.reason_id);
    // Checked before the PIN, because `delete` below uses up the proof and a missing reason
    // shouldn't cost it.
    if (!reason || !given.reason_description.trim()) return refuse(422, "Pilih alasan tutup akun dulu ya.");
    // the app checks the PIN right before this call
    if (!c.var.world.provenPins.delete(user)) return refuse(422, "Masukkan PIN kamu dulu ya.");
    c.var.world.users.delete(user.id);
    return ok(null, "Akun kamu sudah ditutup.");
  });
}

/**
 * The ids count from 1, and only the last reason gets `is_custom` 1.
 */
const reasons = [
  "Sudah tidak bermain game atau mengoleksi",
  "Punya akun Velunda lain",
  "Terlalu banyak notifikasi",
  "Alasan Lainnya",
].map((name, index, all) => ({ id: index + 1, name, is_custom: Number(index === all.length - 1) }));
