/*
 * Shows how the member's data is handled and asks for agreement before the registration goes on to
 * step 3. The button stays disabled until the box is ticked, and then moves the step in
 * `RegisterStoreBloc`.
 */
import { useState } from "react";
import { read } from "@/core/blocs";
import { Button } from "@/ui/buttons/Button";
import { BulletList } from "@/ui/content/BulletList";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { TermsLink } from "@/ui/forms/terms";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { RegisterStoreBloc, RegisterStoreEvent } from "../../registerStore.bloc";

const promises = [
  "Data yang kamu upload akan kami simpan dengan aman.",
  "Data yang kamu upload hanya digunakan untuk keperluan dokumentasi KYC saja.",
  "Pihak Velunda tidak pernah meminta data pribadi diluar aplikasi Velunda.",
];

export function SellerConsent() {
  // The agreement is local to this component. It starts unticked on each mount, and the event
  // below carries only the step number.
  const [agreed, setAgreed] = useState(false);
  // `enabled` follows the box in both directions, so removing the tick disables the button again.
  return (
    <div className="flex flex-1 flex-col gap-16">
      <AssetImage path="image/img_verified_illustration.svg" height={180} className="self-center" />
      <h2 className="font-semibold text-16">Persetujuan Pengguna</h2>
      <div className="text-12 leading-135">
        <BulletList items={promises} />
      </div>
      <div className="mt-auto flex flex-col gap-8">
        <CheckboxRow value={agreed} onChange={setAgreed}>
          Saya setuju dengan ketentuan diatas dan <TermsLink>Syarat & Ketentuan</TermsLink> Velunda yang berlaku.
        </CheckboxRow>
        <Button
          label="Selanjutnya"
          enabled={agreed}
          onPress={() => read(RegisterStoreBloc).add(RegisterStoreEvent.setRegisterStep({ step: 3 }))}
        />
      </div>
    </div>
  );
}
