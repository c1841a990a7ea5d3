/*
 * Takes the member's password as a step towards a new PIN and passes it to `PinBloc`, whose
 * loading flag drives the button.
 */
import KeyIcon from "icon:key";
import { useState } from "react";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/Button";
import { PasswordField } from "@/ui/PasswordField";
import { PinBloc, PinEvent } from "../pin.bloc";
import { ForgotPinPage } from "./widget/ForgotPinPage";

export default function ForgotPinScreen() {
  const page = usePage();
  const [isLoading, bloc] = useBloc(PinBloc, (state) => state.isLoading);
  const [password, setPassword] = useState("");
  const send = () => {
    // An empty password sends nothing, even from the field's own submit. The page travels inside
    // the event and the result is not awaited, so this component does not close the page itself.
    if (password) bloc.add(PinEvent.forgotPin({ password, page }));
  };
  return (
    <ForgotPinPage intro="Silahkan masukkan Password untuk proses lupa PIN">
      <PasswordField
        label="Password"
        hint="Password"
        prefix={<KeyIcon className="size-18" />}
        value={password}
        onChange={setPassword}
        onSubmit={send}
      />
      <Button label="Selanjutnya" fullWidth enabled={password !== ""} loading={isLoading} onPress={send} />
    </ForgotPinPage>
  );
}
