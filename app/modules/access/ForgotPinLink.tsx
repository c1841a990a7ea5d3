import { pushNamedRoute } from "@/core/navigator";
import { tapArea } from "@/ui/tapArea";

/** Stands wherever a PIN is asked for. The question is still there afterwards, for the new one. */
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
