/*
 * Gathers name, birth date, phone number and an optional referral code for a profile that is being
 * completed. The values live in `CompleteProfileBloc`, and each field writes back through an
 * event. The button waits for the first three, while the referral code is settled only when the
 * member presses on. After that the bloc moves to the next step.
 */
import UserIcon from "icon:user";
import { useState } from "react";
import { read } from "@/core/blocs";
import { useBloc } from "@/core/useBloc";
import { containsEmoji } from "@/ui/format/texts";
import { TextField } from "@/ui/TextField";
import { birthDateError } from "../../birthDate";
import { CompleteProfileBloc, CompleteProfileEvent } from "../../completeProfile.bloc";
import { phoneNumberError } from "../../phoneNumber";
import { ReferralBloc, ReferralEvent } from "../../referral.bloc";
import { BirthDateField } from "./BirthDateField";
import { FormBody } from "./FormBody";
import { PhoneField } from "./PhoneField";
import { ReferralField, settleReferralCode } from "./ReferralField";

export function ProfileDataStep() {
  const [{ name, isNameFromApple, dateOfBirth, phone, referralCode }, bloc] = useBloc(CompleteProfileBloc);
  // The error functions return a message for a bad value, so a missing message means it is good.
  // The birth date may still be null, which has to be ruled out before `birthDateError` gets it.
  // The referral code has no part in this.
  const isReady = !nameError(name) && !phoneNumberError(phone) && dateOfBirth !== null && !birthDateError(dateOfBirth);

  const goOn = async () => {
    const settled = await settleReferralCode(referralCode);
    // Only `undefined` holds the member on this step; other results let him go on.
    if (settled === undefined) return;
    // When settling has changed the code, the new one is stored and `ReferralBloc` is started
    // again, both before the step changes. An unchanged code skips this.
    if (settled !== referralCode) {
      bloc.add(CompleteProfileEvent.setReferralCode({ referralCode: settled }));
      read(ReferralBloc).add(ReferralEvent.started());
    }
    bloc.add(CompleteProfileEvent.nextStep());
  };
  return (
    <FormBody label="Lanjut" enabled={isReady} onPress={goOn}>
      {!isNameFromApple && (
        <NameField value={name} onChange={(name) => bloc.add(CompleteProfileEvent.setName({ name }))} />
      )}
      <BirthDateField
        value={dateOfBirth}
        onChange={(dateOfBirth) => bloc.add(CompleteProfileEvent.setDateOfBirth({ dateOfBirth }))}
      />
      <PhoneField
        label="Nomor HP"
        value={phone}
        onChange={(phone) => bloc.add(CompleteProfileEvent.setPhone({ phone }))}
        errorText={phone ? phoneNumberError(phone) : undefined}
      />
      <ReferralField
        value={referralCode}
        onChange={(referralCode) => bloc.add(CompleteProfileEvent.setReferralCode({ referralCode }))}
      />
    </FormBody>
  );
}

function NameField({ value, onChange }: { value: string; onChange: (name: string) => void }) {
  // Keeps the error away until the first change, so an empty name is not reported when the page
  // opens. The button is disabled all the same, because `isReady` checks the name directly.
  const [isTouched, setTouched] = useState(false);
  const type = (name: string) => {
    setTouched(true);
    onChange(name);
  };
  return (
    <TextField
      label="Nama Lengkap"
      hint="Nama Lengkap"
      kind="name"
      autoComplete="name"
      prefix={<UserIcon className="size-18 text-grey" />}
      value={value}
      onChange={type}
      errorText={isTouched ? nameError(value) : undefined}
    />
  );
}

function nameError(name: string): string | undefined {
  // A name of nothing but spaces counts as empty. Trimming serves this test alone; the typed text
  // is passed on as it is.
  if (!name.trim()) return "Nama Lengkap tidak boleh kosong.";
  return containsEmoji(name) ? "Nama Lengkap tidak boleh mengandung emoji." : undefined;
}
