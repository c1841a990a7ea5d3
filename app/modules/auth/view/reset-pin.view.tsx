/*
 * Takes the first entry of a new PIN through `NewPinStep` and sends it to `PinBloc` as `resetPin`;
 * `isForgotPin` picks the title.
 */
import { useBloc } from "@/core/useBloc";
import { isForgotPin, PinBloc, PinEvent } from "../pin.bloc";
import { NewPinStep } from "./widget/NewPinStep";

export default function NewPinScreen() {
  const [isForgotten] = useBloc(PinBloc, isForgotPin);
  return (
    <NewPinStep
      title={isForgotten ? "Buat Kode PIN Baru" : "Ganti PIN"}
      heading="Masukkan Kode PIN Baru"
      onPin={(bloc, step) => bloc.add(PinEvent.resetPin(step))}
    />
  );
}
