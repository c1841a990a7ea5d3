import EmailIcon from "icon:envelope-simple";
import { useState } from "react";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { Button } from "@/ui/Button";
import { containsEmoji, isValidEmail } from "@/ui/format/texts";
import { TextField } from "@/ui/TextField";
import { birthDateError } from "../birthDate";
import { phoneNumberError } from "../phoneNumber";
import { SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { AccountPage, PageHeading, StepProgress } from "./widget/AccountPage";
import { BirthDateField } from "./widget/BirthDateField";
import { PhoneField } from "./widget/PhoneField";

export default function AccountDataScreen() {
  const [email, setEmail] = useState("");
  const [confEmail, setConfEmail] = useState("");
  const [phoneNumber, setPhoneNumber] = useState("");
  const [dob, setDob] = useState<Date | null>(null);
  const [isChecked, setChecked] = useState(false);
  const errors = {
    email: emailError(email),
    confEmail: confEmail.trim() && confEmail === email ? undefined : "Konfirmasi email salah.",
    phoneNumber: phoneNumberError(phoneNumber),
  };

  const goOn = () => {
    setChecked(true);
    if (!dob || birthDateError(dob) || Object.values(errors).some(Boolean)) return;
    read(SignUpBloc).add(SignUpEvent.navigateToInputPassword({ email, phoneNumber, dob }));
    pushNamedRoute("input-password");
  };
  const emailField = {
    hint: "nama@email.com",
    kind: "email",
    autoComplete: "email",
    icon: EmailIcon,
  } as const;

  return (
    <AccountPage>
      <PageHeading title="Data Akun">Silahkan masukkan data untuk akun kamu.</PageHeading>
      <StepProgress step={2} />
      <TextField
        {...emailField}
        label="Email"
        value={email}
        onChange={setEmail}
        errorText={isChecked ? errors.email : undefined}
      />
      <TextField
        {...emailField}
        label="Konfirmasi Email"
        value={confEmail}
        onChange={setConfEmail}
        errorText={isChecked ? errors.confEmail : undefined}
      />
      <PhoneField
        label="Nomor Handphone"
        value={phoneNumber}
        onChange={setPhoneNumber}
        errorText={isChecked ? errors.phoneNumber : undefined}
      />
      <BirthDateField value={dob} onChange={setDob} isChecked={isChecked} />
      <Button label="Lanjut" fullWidth onPress={goOn} />
    </AccountPage>
  );
}

function emailError(email: string): string | undefined {
  if (!email.trim()) return "Email tidak boleh kosong.";
  if (containsEmoji(email)) return "Email tidak boleh mengandung emoji.";
  return isValidEmail(email) ? undefined : "Format email tidak sesuai.";
}
