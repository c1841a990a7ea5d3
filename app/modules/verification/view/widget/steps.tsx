/*
 * Provides the screens around the photo step: the introduction, the account's current limits, the
 * consent, and the notice shown when there is nothing to do. Each one puts its content and a
 * single footer button into StepFrame, so they scroll and sit on the page alike. They don't know
 * their place in the sequence: the page passes in a callback, and calling it is the only way they
 * move the member on. Only the consent step holds state of its own.
 */
import FingerprintIcon from "icon:fingerprint";
import UnlimitedIcon from "icon:infinity";
import InfoIcon from "icon:info";
import BadgeIcon from "icon:seal-check-fill";
import SecureIcon from "icon:shield-check";
import RatingIcon from "icon:star";
import PeopleIcon from "icon:users-three";
import { useState } from "react";
import type { UserModel } from "@/modules/profile/profile.model";
import { Button } from "@/ui/buttons/Button";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { openTerms } from "@/ui/forms/terms";
import type { Icon } from "@/ui/icon";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { GlassBox, StepFrame } from "./StepFrame";

interface StepProps {
  /**
   * Called without arguments. The page binds the number of the next step beforehand, so steps can
   * be reordered there without touching them.
   */
  onNext: () => void;
}
/**
 * The introduction and the status step leave enabled out, so Button gets undefined and applies its
 * own default. The consent step is the one that passes a value, which locks the way on until the
 * member agrees.
 */
const Next = ({ onNext, enabled }: StepProps & { enabled?: boolean }) => (
  <Button label="Selanjutnya" variant="light" enabled={enabled} onPress={onNext} />
);

/**
 * The icon prop is renamed to a capitalised LineIcon because JSX treats a lowercase tag as a plain
 * HTML element. The icon may not shrink and is aligned to the top, so it keeps its size beside a
 * text that wraps over several lines.
 */
const Line = ({ icon: LineIcon, text }: { icon: Icon; text: string }) => (
  <li className="flex items-start gap-12">
    <LineIcon className="size-20 shrink-0" />
    {text}
  </li>
);

/** Lists the advantages of a verified account. */
export const VerificationIntroStep = ({ onNext }: StepProps) => (
  <StepFrame footer={<Next onNext={onNext} />}>
    <AssetImage path="image/img_verified_illustration.svg" height={140} className="self-center" />
    <h2 className="text-center font-semibold text-16">Registered Account Get More Trust!</h2>
    <ul className="flex flex-col gap-16">
      <Line icon={BadgeIcon} text="Mendapatkan Badge Registered di profil & toko kamu." />
      <Line
        icon={FingerprintIcon}
        text="Badge Registered di profil kamu menandakan bahwa kamu adalah pengguna autentik."
      />
      <Line icon={PeopleIcon} text="Lebih dipercaya oleh para pengguna Velunda lainnya." />
      <Line icon={RatingIcon} text="Memberikan toko kamu kredibilitas yang lebih baik & terpercaya." />
    </ul>
  </StepFrame>
);

/** Shows the limits of the account now, and the advantages after the verification. */
export const RegistrationStatusStep = ({ user, onNext }: StepProps & { user: UserModel }) => (
  <StepFrame footer={<Next onNext={onNext} />}>
    <div className="flex flex-col items-center gap-8">
      <NetworkAvatar url={user.profilePicturePath} size={72} />
      <h2 className="font-semibold text-16">{user.name}</h2>
      <span className="flex items-center gap-8 rounded-full bg-white/15 px-12 py-6">
        <InfoIcon className="size-16" />
        Registration Status: Not Registered
      </span>
    </div>
    <GlassBox>
      <ul className="flex flex-col gap-12">
        <Line icon={InfoIcon} text="Hanya bisa memiliki 1 iklan aktif." />
        <Line icon={InfoIcon} text="Batas harga barang untuk consign sebesar Rp2.000.000." />
      </ul>
    </GlassBox>
    <div className="flex flex-col gap-12 rounded-8 bg-white p-12 text-ink">
      <h3 className="flex items-center gap-8 font-semibold">
        <BadgeIcon className="size-20 text-brand" />
        Nikmati berbagai benefit akun Registered!
      </h3>
      <ul className="flex flex-col gap-12">
        <Line icon={UnlimitedIcon} text="Kuota iklan tanpa batas." />
        <Line icon={UnlimitedIcon} text="Tidak ada batasan harga barang untuk consign." />
      </ul>
    </div>
  </StepFrame>
);

/** Explains what happens with the member's data. The member has to agree before going on. */
export function VerificationConsentStep({ onNext }: StepProps) {
  // Starts unticked each time the step is mounted. The page renders only the current step, so a
  // member who goes back from the photo step has to agree again. The answer stays in this
  // component: neither the bloc nor the upload request receives it.
  const [agreed, setAgreed] = useState(false);
  // The button follows the checkbox in both directions, so removing the tick disables it again.
  // The terms open from a button inside the label text, wrapped in an arrow function so that
  // openTerms is called without the click event.
  return (
    <StepFrame footer={<Next onNext={onNext} enabled={agreed} />}>
      <AssetImage path="image/ktp.svg" height={130} className="self-center" />
      <h2 className="text-center font-semibold text-16">Persetujuan Pengguna</h2>
      <ul className="flex flex-col gap-16">
        <Line icon={SecureIcon} text="Data yang di upload akan tersimpan dengan aman." />
        <Line icon={SecureIcon} text="Data yang kami simpan hanya untuk keperluan dokumentasi verifikasi KYC." />
        <Line icon={SecureIcon} text="Pihak kami tidak pernah meminta data pribadi pengguna diluar aplikasi Velunda." />
      </ul>
      <CheckboxRow value={agreed} onChange={setAgreed} uncheckedColor="white">
        Saya setuju dengan ketentuan diatas dan{" "}
        <button type="button" className="underline" onClick={() => openTerms()}>
          Syarat & Ketentuan
        </button>{" "}
        Velunda yang berlaku.
      </CheckboxRow>
    </StepFrame>
  );
}

/** Shown instead of the steps while the photo is under review, and once the identity is verified. */
export const NothingToDo = ({ title, message, onBack }: { title: string; message: string; onBack: () => void }) => (
  <StepFrame footer={<Button label="Kembali" variant="light" onPress={onBack} />}>
    <AssetImage path="image/img_verified_illustration.svg" height={140} className="self-center" />
    <h2 className="text-center font-semibold text-16">{title}</h2>
    <p className="text-center">{message}</p>
  </StepFrame>
);
