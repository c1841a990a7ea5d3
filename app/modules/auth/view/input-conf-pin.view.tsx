import { useState } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { hideKeyboard } from "@/ui/keyboard";
import { showSnackBar } from "@/ui/snackBar";
import { SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { PinPad } from "./widget/PinPad";
import { PinPage } from "./widget/PinPage";

/** The repeated PIN sends the registration. */
export default function ConfirmPinScreen() {
  const page = usePage();
  const [{ isLoading }, bloc] = useBloc(SignUpBloc);
  const [enteredPin, setEnteredPin] = useState("");
  const [result, setResult] = useState<"right" | "wrong">();
  // Whoever left now would miss that he is registered.
  useBack(() => isLoading);

  const type = (pin: string) => {
    setEnteredPin(pin);
    setResult(undefined);
  };
  const compare = async (pin: string) => {
    if (pin !== bloc.state.pin) {
      setResult("wrong");
      return showSnackBar("Kode konfirmasi PIN yang anda masukkan tidak sesuai.", { kind: "error" });
    }
    setResult("right");
    hideKeyboard();
    await bloc.add(SignUpEvent.signUp());
    if (!bloc.state.isSuccess || !page.isOpen) return;
    showSnackBar("Buat Kode PIN Berhasil, selamat bergabung!", { kind: "success" });
    pushNamedRoute("otp", { email: bloc.state.email });
  };

  return (
    <PinPage>
      <PinPad
        title="Konfirmasi PIN"
        subtitle="Buat pin untuk keamanan transaksi kamu."
        value={enteredPin}
        onChange={type}
        onComplete={compare}
        result={result}
        loading={isLoading}
        showBar
        onDark
      />
    </PinPage>
  );
}
