/*
 * Collects name, birth date, phone number and referral code for completing a profile. Each change
 * goes straight to `CompleteProfileBloc`, which holds the values; local state only remembers
 * whether the name was edited. Going on first settles the referral code and then moves the bloc to
 * its next step.
 */
import { useState } from "react";
import { read } from "@/core/blocs";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { phoneNumberError } from "@/ui/format/phoneNumber";
import { birthDateError } from "../../birthDate";
import { CompleteProfileBloc, CompleteProfileEvent } from "../../completeProfile.bloc";
import { ReferralBloc, ReferralEvent } from "../../referral.bloc";
import { BirthDateField } from "./BirthDateField";
import { NameField, nameError } from "./NameField";
import { PhoneField } from "./PhoneField";
import { ReferralField, settleReferralCode } from "./ReferralField";

export function ProfileDataStep() {
  const [{ name, isNameFromApple, dateOfBirth, phone, referralCode }, bloc] = useBloc(CompleteProfileBloc);
  const [isCheckingCode] = useBloc(ReferralBloc, ({ loading }) => loading);
  // Holds back the error for an empty name until the user has edited it. A wrong name that is
  // already filled in is reported at once.
  const [isNameTouched, setNameTouched] = useState(false);
  const wrongName = nameError(name, "Nama Lengkap tidak boleh kosong.");
  // Tests the bare values, without the conditions that hide errors on the screen. An empty phone
  // number is therefore tested here too, although its field shows no message.
  const isReady = !wrongName && !phoneNumberError(phone) && dateOfBirth !== null && !birthDateError(dateOfBirth);

  const goOn = async () => {
    const settled = await settleReferralCode(referralCode);
    // `undefined` means that the code couldn't be settled, so the step stays open. An empty string
    // goes on, as no code.
    if (settled === undefined) return;
    // The settled code replaces the typed one, and has to be stored before `nextStep` leaves this
    // form.
    bloc.add(CompleteProfileEvent.setReferralCode({ referralCode: settled }));
    // With no code left, the referral bloc is reset too, so no result of an earlier check remains
    // in it.
    if (!settled) read(ReferralBloc).add(ReferralEvent.started());
    bloc.add(CompleteProfileEvent.nextStep());
  };
  const changeName = (name: string) => {
    setNameTouched(true);
    bloc.add(CompleteProfileEvent.setName({ name }));
  };
  return (
    <>
      {!isNameFromApple && (
        <NameField
          hint="Nama Lengkap"
          value={name}
          onChange={changeName}
          errorText={name || isNameTouched ? wrongName : undefined}
        />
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
      <Button label="Lanjut" enabled={isReady} loading={isCheckingCode} onPress={goOn} />
    </>
  );
}
