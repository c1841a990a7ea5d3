/*
 * Keeps the answers in local state, checks them with `useFormCheck` and writes them to
 * `SignUpBloc` when the user goes on. From there the path forks: normally the password page opens,
 * but a registration that `isAnswered` accepts is sent at once. A refusal in the bloc's state
 * comes back as an error under the field it belongs to.
 */
import EmailIcon from "icon:envelope-simple";
import { useEffect, useEffectEvent, useState } from "react";
import { isLoading } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBlockBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { TextField } from "@/ui/fields/TextField";
import { phoneNumberError } from "@/ui/format/phoneNumber";
import { containsEmoji, isValidEmail } from "@/ui/format/texts";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { birthDateError } from "../birthDate";
import { isAnswered, refusedAnswer, SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { AccountFormPage, PageHeading, StepProgress } from "./widget/AccountFormPage";
import { BirthDateField } from "./widget/BirthDateField";
import { PhoneField } from "./widget/PhoneField";
import { useBegunRegistration } from "./widget/useBegunRegistration";

/**
 * Asks for e-mail address, phone number and birth date. If the server refuses the e-mail address or the phone number,
 * the user returns to this page and sends the registration again from here.
 */
export default function AccountDataScreen() {
  useBegunRegistration();
  const [state, bloc] = useBloc(SignUpBloc);
  const [email, setEmail] = useState("");
  const [confEmail, setConfEmail] = useState("");
  const [phoneNumber, setPhoneNumber] = useState("");
  const [dob, setDob] = useState<Date | null>(null);
  const isRegistering = isLoading(state.registering);
  useBlockBack(isRegistering);

  // the refusal doesn't block the button: the field is only guessed from the message, and the next try may succeed
  const refused = refusedAnswer(state);
  // The message belongs to the refused value, not to the field. If "8123" was refused, typing
  // "81234" hides the message, and going back to "8123" shows it again.
  const refusalOf = (field: "email" | "phoneNumber", typed: string) =>
    refused?.field === field && state[field] === typed ? refused.message : undefined;
  // `undefined` means that an answer is right. The confirmation is compared with the e-mail
  // address as typed, so a different case or a trailing space counts as wrong. Its `trim` test
  // keeps two empty fields from passing as equal.
  const { form, errors, isReady, goToWrongField } = useFormCheck({
    email: emailError(email),
    confEmail: confEmail.trim() && confEmail === email ? undefined : "Konfirmasi email salah.",
    phoneNumber: phoneNumberError(phoneNumber),
    dob: dob ? birthDateError(dob) : "Tanggal Lahir harus diisi.",
  });
  // An effect event calls the `goToWrongField` of the latest render without being a dependency, so
  // the effect below runs when the message changes and not on every keystroke.
  const leadToRefused = useEffectEvent(goToWrongField);
  useEffect(() => {
    if (refused?.message) leadToRefused();
  }, [refused?.message]);

  const goOn = () => {
    // The form check already reports a missing date; `!dob` is repeated to narrow the type to
    // `Date` for the event.
    if (!isReady() || !dob) return;
    // The answers must be in the bloc first, because `signUp` carries no data of its own. `state`
    // in the next line is still the snapshot of this render, from before this event.
    bloc.add(SignUpEvent.navigateToInputPassword({ email, phoneNumber, dob }));
    if (isAnswered(state)) bloc.add(SignUpEvent.signUp());
    else pushNamedRoute("input-password");
  };
  const emailField = {
    hint: "nama@email.com",
    kind: "email",
    autoComplete: "email",
    icon: EmailIcon,
  } as const;

  return (
    <AccountFormPage>
      <PageHeading title="Data Akun">Silahkan masukkan data untuk akun kamu.</PageHeading>
      <StepProgress step={2} />
      <FormFields ref={form} saving={state.registering} className="contents">
        <TextField
          {...emailField}
          label="Email"
          value={email}
          onChange={setEmail}
          errorText={errors.email ?? refusalOf("email", email)}
        />
        <TextField
          {...emailField}
          label="Konfirmasi Email"
          value={confEmail}
          onChange={setConfEmail}
          errorText={errors.confEmail}
        />
        <PhoneField
          label="Nomor Handphone"
          value={phoneNumber}
          onChange={setPhoneNumber}
          errorText={errors.phoneNumber ?? refusalOf("phoneNumber", phoneNumber)}
        />
        <BirthDateField value={dob} onChange={setDob} errorText={errors.dob} />
      </FormFields>
      <Button label="Lanjut" loading={isRegistering} onPress={goOn} />
    </AccountFormPage>
  );
}

/**
 * The first test that fails decides the message: "  " is reported as empty, not as badly
 * formatted.
 */
function emailError(email: string): string | undefined {
  if (!email.trim()) return "Email tidak boleh kosong.";
  if (containsEmoji(email)) return "Email tidak boleh mengandung emoji.";
  return isValidEmail(email) ? undefined : "Format email tidak sesuai.";
}
