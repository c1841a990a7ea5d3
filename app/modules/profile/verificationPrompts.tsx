/*
 * Leads a member to the identity verification, or tells him why he has to wait. The sheet shown
 * after a refusal offers a button to the same function that other code can call directly, and that
 * function decides by the status in the loaded profile.
 */
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { type Opened, pushNamedRoute } from "@/core/navigator";
import { ButtonPair } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { ProfileBloc } from "./profile.bloc";
import { verificationOf } from "./profile.model";

/** Tells the user that the server requires a verified identity for what they have just tried. */
export function showVerificationRequiredSheet(message: string): Opened<unknown> {
  // The close button refers to `sheet` inside its own initializer. That works because the handler
  // runs on a press, after the assignment; the written type is needed since TypeScript can't infer
  // one from a value that refers to itself.
  const sheet: Opened<unknown> = showMessageSheet({
    title: "Gagal",
    message,
    image: <AssetImage path="image/img_illustration_alert_information.svg" width={160} />,
    fullHeight: true,
    footer: (
      <ButtonPair
        left={{ label: "Tutup", onPress: () => sheet.entry.close() }}
        right={{ label: "Verifikasi", onPress: openIdentityVerification }}
      />
    ),
  });
  return sheet;
}

/** Opens the identity verification. If the member's photo is still under review, says so instead. */
export function openIdentityVerification() {
  const user = valueIn(read(ProfileBloc).state.user);
  // Nothing opens for a guest, or while no profile is there to judge by.
  if (!user) return;
  const status = verificationOf(user);
  // A verified member gets neither sheet nor page. "UNVERIFIED" and "REJECTED" both lead to the
  // form, so a rejected member can try again.
  if (status === "WAITING_VERIFICATION") showReviewSheet();
  else if (status !== "VERIFIED") pushNamedRoute("verify-account");
}

export const reviewNotice = {
  title: "Dalam Proses Review",
  message: "Mohon tunggu maksimal 2x24 jam, pengajuan verifikasi akun kamu sedang direview oleh tim Velunda.",
};

function showReviewSheet() {
  showMessageSheet({
    ...reviewNotice,
    image: <AssetImage path="image/result_not_found.svg" width={200} />,
    fullHeight: true,
    buttonText: "OK",
  });
}
