import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { tapArea } from "@/ui/tapArea";

/** Stands wherever a PIN is asked for. Once there is a new one, that question closes too. */
export function ForgotPinLink() {
  const page = usePage();
  const open = async () => {
    if (await pushNamedRoute<true>("forgot-pin")) page.close();
  };
  return (
    <button type="button" onClick={open} className={`text-12 underline ${tapArea}`}>
      Lupa Kode PIN?
    </button>
  );
}
