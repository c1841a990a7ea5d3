/*
 * Shows the ways of asking for a PIN and the looks of the pad. Each button starts `askForPin` with
 * other options and passes its promise to `show`, which writes the outcome below the buttons. The
 * pads underneath are drawn directly, with fixed results.
 */
import { useState } from "react";
import { UnknownOutcomeError } from "@/core/api";
import { Button } from "@/ui/buttons/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { askForPin } from "./askForPin";
import { PinPad } from "./PinPad";
import { checkPinOrBiometric } from "./pin.service";

export default function PinPieces() {
  // All three pads share this value, so typing in one changes the others too.
  const [pin, setPin] = useState("123456");
  const [outcome, setOutcome] = useState("Belum ditanya");
  const pad = { value: pin, onChange: setPin, title: "Konfirmasi PIN", subtitle: "Buat pin untuk keamanan transaksi." };
  const show = async (answer: Promise<boolean | "unknown">) => {
    // The keys are the answers as text: the template below turns `true` into "true". "false"
    // stands for a refused proof as well as for a closed page.
    const outcomes = { true: "PIN diterima", false: "Tidak jadi", unknown: "Belum diketahui" };
    setOutcome(outcomes[`${await answer}`]);
  };
  return (
    <>
      <Piece name="askForPin">
        <Button label="Tanya PIN" onPress={() => show(askForPin())} />
        <Button
          label="Tanya PIN satu layar"
          onPress={() => show(askForPin({ check: checkPinOrBiometric, usedFor: "withdraw" }))}
        />
        <Button
          label="Tanya PIN tanpa jawaban"
          onPress={() => show(askForPin({ check: loseAnswer, usedFor: "withdraw" }))}
        />
        <Button label="Tanya PIN tutup akun" onPress={() => show(askForPin({ usedFor: "profile" }))} />
        <p role="status">{outcome}</p>
      </Piece>
      <Piece name="PinPad">
        <PinPad {...pad} result="wrong" errorText="PIN salah." />
        <div className="flex flex-col gap-48 bg-black py-24">
          <PinPad {...pad} onDark showBar result="right" loading />
          <PinPad {...pad} onDark badge="key" />
        </div>
      </Piece>
    </>
  );
}

/**
 * Fails like a request without a response, so `askForPin` resolves to "unknown" instead of
 * throwing.
 */
const loseAnswer = () => Promise.reject(new UnknownOutcomeError());
