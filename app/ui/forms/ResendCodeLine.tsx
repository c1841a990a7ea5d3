import { Spinner } from "../buttons/Button";
import { tapArea } from "../buttons/tapArea";
import { secondsFromNow, useCountdown } from "../countdown";

interface ResendCodeLineProps {
  availableAt: Date;
  loading: boolean;
  onResend: () => void;
  /** "link" shows the countdown beside the link. The others show the link only when the countdown has ended. */
  wording?: keyof typeof questions;
}

const questions = {
  link: "Tidak menerima kode verifikasi? ",
  pin: "Kode bermasalah? ",
  contact: "Kode Bermasalah? ",
};

/** Lets the user ask for another code. This is not possible at once, since the first code may still arrive. */
export function ResendCodeLine({ availableAt, loading, onResend, wording = "link" }: ResendCodeLineProps) {
  const secondsLeft = useCountdown(availableAt);
  if (loading && wording === "contact")
    return (
      <p role="status" className="text-center text-12">
        Mohon Tunggu...
      </p>
    );
  if (loading)
    return (
      <div className="flex justify-center text-ink-300">
        <Spinner />
      </div>
    );
  if (wording !== "link" && secondsLeft > 0)
    return <p className="text-center text-12">Mohon tunggu dalam {secondsLeft} detik untuk kirim ulang</p>;
  return (
    <p className="text-center text-12">
      {questions[wording]}
      <button
        type="button"
        aria-disabled={secondsLeft > 0}
        onClick={secondsLeft > 0 ? undefined : onResend}
        className={`font-semibold text-brand aria-disabled:cursor-default ${tapArea}`}
      >
        Kirim Ulang{secondsLeft > 0 && <span aria-hidden> ({secondsLeft})</span>}
      </button>
    </p>
  );
}

/** Returns when the user may ask for the next code, if a code is sent now. */
export const nextResendAt = () => secondsFromNow(60);
