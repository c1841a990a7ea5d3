/*
 * Asks for the account password as the start of replacing a forgotten PIN. The password goes to
 * `PinBloc` together with this page, and the bloc's `asking` value comes back as the button's
 * spinner.
 */
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { PasswordField } from "@/ui/fields/PasswordField";
import { PinBloc, PinEvent } from "../pin.bloc";
import { AccountFormPage, PageHeading } from "./widget/AccountFormPage";

export default function ForgotPinScreen() {
  const page = usePage();
  const [isAsking, bloc] = useBloc(PinBloc, ({ asking }) => isLoading(asking));
  const [password, setPassword] = useState("");
  const send = () => {
    // Submitting from the field doesn't pass through the button's `enabled`, so an empty password
    // is stopped here.
    if (password) bloc.add(PinEvent.forgotPin({ password, page }));
  };
  return (
    <AccountFormPage>
      <PageHeading title="Lupa PIN">Silahkan masukkan Password untuk proses lupa PIN</PageHeading>
      <PasswordField label="Password" hint="Password" value={password} onChange={setPassword} onSubmit={send} />
      <Button label="Selanjutnya" enabled={password !== ""} loading={isAsking} onPress={send} />
    </AccountFormPage>
  );
}
