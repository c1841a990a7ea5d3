/*
 * Handles the second entry of a new PIN through `NewPinStep`: the completed PIN goes to `PinBloc`
 * as `confirmationPin`, and `isForgotPin` picks the title.
 */
import { useBloc } from "@/core/useBloc";
import { isForgotPin, PinBloc, PinEvent } from "../pin.bloc";
import { NewPinStep } from "./widget/NewPinStep";

export default function ConfirmNewPinScreen() {
  const [isForgotten] = useBloc(PinBloc, isForgotPin);
  return (
    <NewPinStep
      title={isForgotten ? "Konfirmasi Kode PIN Baru" : "Ganti PIN"}
      heading="Konfirmasi Kode PIN Baru"
      onPin={(bloc, step) => bloc.add(PinEvent.confirmationPin(step))}
    />
  );
}
