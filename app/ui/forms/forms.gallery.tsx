/*
 * Shows the resend line while counting down, ready and loading, in several wordings.
 */
import { useState } from "react";
import { Piece } from "../gallery/GalleryPage";
import { nextResendAt, ResendCodeLine } from "./ResendCodeLine";

export default function Forms() {
  const [resendAt, setResendAt] = useState(nextResendAt);
  // The rows share one time, so a press restarts the countdown in each row that doesn't set its
  // own availableAt.
  const resend = { availableAt: resendAt, loading: false, onResend: () => setResendAt(nextResendAt()) };
  return (
    <Piece name="ResendCodeLine">
      <ResendCodeLine {...resend} />
      <ResendCodeLine {...resend} wording="pin" />
      <ResendCodeLine {...resend} wording="pin" availableAt={new Date(0)} />
      <ResendCodeLine {...resend} loading />
      <ResendCodeLine {...resend} wording="contact" loading />
    </Piece>
  );
}
