import { pushNamedRoute } from "@/core/navigator";
import { tapArea } from "@/ui/buttons/tapArea";

/** The link below a question for the member's PIN. The page or sheet stays open while the member sets a new PIN. */
export function ForgotPinLink({ onNewPin }: { onNewPin?: () => void }) {
  const open = async () => {
    if (await pushNamedRoute<true>("forgot-pin")) onNewPin?.();
  };
  return (
    <button type="button" onClick={open} className={`self-center font-semibold text-12 ${tapArea}`}>
      Lupa Kode PIN?
    </button>
  );
}
