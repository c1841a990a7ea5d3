/*
 * Lets a member read and change their own user record in the world. Plain details are checked and
 * written in one call, whereas a phone number or e-mail address changes in steps, with codes in
 * between. Both contacts share one set of routes, built by contactRoutes, and user.proved
 * remembers between calls that the current contact was verified.
 */
import { checkRules } from "../accountForm";
import { type Api, member, ok } from "../api";
import { file, flag, oneOf, optional, text } from "../contract";
import { alerts, userJson } from "../records/user";
import { keepUpload } from "../uploads";

/** A member's profile, contact data and notification settings. */
export function profileRoutes(api: Api) {
  api.get("/profile", (c) => ok(userJson(c.var.world, member(c))));

  const details = {
    name: text,
    phone: text,
    gender: optional(oneOf("1", "2")),
    pob: optional(text),
    dob: optional(text),
  };
  api.post("/profile/update", { form: details }, (c, { name, phone, gender, pob: birthPlace, dob: birthDate }) => {
    const user = member(c);
    // Each pair holds a condition that must be true and the message for when it is not. The phone
    // number has to be sent, but only unchanged, since contactRoutes handles a new one.
    checkRules([
      [user.identity !== 1, "Data akun yang sudah terverifikasi tidak bisa diubah."],
      [name.trim() !== "", "Nama wajib diisi."],
      [!/velunda/i.test(name), "Nama tidak boleh memakai kata Velunda."],
      [phone === (user.phone ?? ""), "Nomor HP hanya bisa diganti lewat kode verifikasi."],
      [birthDate === undefined || /^\d{4}-\d\d-\d\d$/.test(birthDate), "Tanggal lahir tidak valid."],
    ]);
    // Spreading undefined adds no key, so an optional detail that was left out keeps its old
    // value. Gender arrives as text and is stored as a number, "2" as 2.
    Object.assign(user, {
      name: name.trim(),
      ...(gender && { gender: Number(gender) }),
      ...(birthPlace && { birthPlace }),
      ...(birthDate && { birthDate }),
    });
    return ok(null, "Data profile berhasil diperbarui.");
  });

  api.post("/profile/upload_profile_picture", { form: { image: file } }, (c, { image }) => {
    member(c).picture = keepUpload(c.var.world, image);
    return ok(null, "Foto profil berhasil diperbarui.");
  });

  api.post(
    "/profile/notification/update",
    { form: Object.fromEntries(alerts.map((name) => [name, optional(flag)])) },
    (c, switches) => {
      const user = member(c);
      user.muted ??= new Set();
      for (const [name, isOn] of Object.entries(switches)) {
        // The set holds what is switched off, so switching on means removing the name. A switch
        // that was not sent is undefined and changes nothing.
        if (isOn) user.muted.delete(name);
        else if (isOn === false) user.muted.add(name);
      }
      return ok(null, "Pengaturan notifikasi berhasil disimpan.");
    },
  );

  // The pattern allows 08 and 7 to 11 more digits, so 9 to 13 in all.
  contactRoutes(api, "phone", /^08\d{7,11}$/, "Nomor handphone");
  contactRoutes(api, "email", /^\S+@\S+\.\S+$/, "Email");
}

/**
 * Changes the phone number or e-mail address. One code verifies the current contact, if there is one, and another code
 * the new contact. `world/codes.ts` explains which codes are valid.
 */
function contactRoutes(api: Api, contact: "phone" | "email", form: RegExp, name: string) {
  const addresses = {
    phone: optional(text),
    new_phone: optional(text),
    email: optional(text),
    new_email: optional(text),
  };

  api.post(`/profile/${contact}/change`, { form: addresses }, (c, given) => {
    const user = member(c);
    const present = given[contact];
    const next = given[`new_${contact}`];
    const others = [...c.var.world.users.values()].filter((one) => one !== user);
    // Without a new contact, the call must name the current one exactly. With a new contact, the
    // current one must have been proved before, unless the member has none, and the new one must
    // be valid, different and not used by another member.
    checkRules([
      [next !== undefined || present === user[contact], `${name} tidak sesuai dengan akun kamu.`],
      [next === undefined || !user[contact] || user.proved?.has(contact) === true, `Verifikasi ${name} lama dulu ya.`],
      [next === undefined || form.test(next), `${name} tidak valid.`],
      [next === undefined || next !== user[contact], `${name} ini sudah kamu pakai.`],
      [next === undefined || others.every((one) => one[contact] !== next), `${name} sudah terdaftar.`],
    ]);
    c.var.world.codes.send(String(next ?? present));
    return ok(null, "Kode verifikasi berhasil dikirim.");
  });

  api.post(
    `/profile/${contact}/verification`,
    { form: { ...addresses, verification_code: text } },
    (c, { verification_code: code, ...given }) => {
      const user = member(c);
      const next = given[`new_${contact}`];
      const address = String(next ?? given[contact]);
      // The code is spent for the address it was sent to, so a code for the old contact does not
      // confirm the new one.
      checkRules([[c.var.world.codes.spend(address, String(code)), "Kode verifikasi salah."]]);
      user.proved ??= new Set();
      if (next === undefined) user.proved.add(contact);
      else {
        user[contact] = String(next);
        // The proof belonged to the old contact. Removing it means that the next change has to
        // verify the contact stored now.
        user.proved.delete(contact);
      }
      return ok(null, `${name} berhasil diverifikasi.`);
    },
  );
}
