/*
 * Asks for the current PIN and passes it to `PinBloc` as `setOldPin`. The link below is for a user
 * who has forgotten it; its `onNewPin` closes this page.
 */
import { usePage } from "@/core/page";
import { ForgotPinLink } from "@/modules/access/ForgotPinLink";
import { PinEvent } from "../pin.bloc";
import { NewPinStep } from "./widget/NewPinStep";

export default function OldPinScreen() {
  const page = usePage();
  return (
    <NewPinStep
      title="Ganti PIN"
      heading="Masukkan Kode PIN Lama"
      onPin={(bloc, step) => bloc.add(PinEvent.setOldPin(step))}
    >
      <ForgotPinLink onNewPin={() => page.close()} />
    </NewPinStep>
  );
}
