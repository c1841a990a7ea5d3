/*
 * Asks for a phone number, has a code sent to it and then takes the code. `RegisterStoreBloc`
 * holds the number, the flags and the state of each request, so the two forms keep no state of
 * their own and only add events. `isPhoneSubmitted` decides which of them is shown.
 */
import { isLoading, valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { TextField } from "@/ui/fields/TextField";
import { ToggleSwitch } from "@/ui/fields/ToggleSwitch";
import { withoutCountryCode } from "@/ui/format/phoneNumber";
import { CodeForm } from "@/ui/forms/CodeForm";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormResult } from "@/ui/forms/useFormResult";
import { RegisterStoreBloc, RegisterStoreEvent } from "../../registerStore.bloc";

/** Verifies the store's phone number with a code that is sent to this number. */
export function StorePhoneVerification() {
  // Only this flag is selected here; each form reads the rest of the state itself.
  const [isPhoneSubmitted] = useBloc(RegisterStoreBloc, (state) => state.isPhoneSubmitted);
  return (
    <div className="flex flex-1 flex-col gap-16">
      <h2 className="text-center font-semibold text-16">Verifikasi Nomor HP</h2>
      {isPhoneSubmitted ? <CodeEntry /> : <PhoneEntry />}
    </div>
  );
}

function PhoneEntry() {
  const [{ isUsingCurrentPhone, phone, sending }, bloc] = useBloc(RegisterStoreBloc);
  // Undefined until the profile is loaded, and possibly empty after that. In both cases the switch
  // for the account's number is not offered.
  const [registered] = useBloc(ProfileBloc, (state) => valueIn(state.user)?.phone);
  useFormResult(sending, () => {}); // no message for success: the fields for the code appear
  // The field already shows 0 as its prefix, so leading zeros are removed from the input: "0812"
  // is kept as "812". Input of zeros alone becomes "", and the button stays disabled unless the
  // account's number is used. The button tests only for an empty number, not for its length.
  return (
    <>
      <FormFields saving={sending} className="flex flex-col gap-16">
        {registered && (
          <button
            type="button"
            role="switch"
            aria-checked={isUsingCurrentPhone}
            onClick={() =>
              bloc.add(RegisterStoreEvent.setIsUsingCurrentPhone({ isUsingCurrentPhone: !isUsingCurrentPhone }))
            }
            className={`flex items-center gap-12 rounded-8 p-16 text-left text-white transition-colors duration-200 ease-in-out ${isUsingCurrentPhone ? "bg-[#12305c]" : "bg-ink-400"}`}
          >
            <span className="flex min-w-0 flex-1 flex-col gap-4 text-12 leading-135">
              Gunakan No HP Yang Terdaftar di Akun
              <span className="font-semibold text-14">{shownPhone(registered)}</span>
            </span>
            <ToggleSwitch on={isUsingCurrentPhone} />
          </button>
        )}
        {!isUsingCurrentPhone && (
          <TextField
            label="Nomor HP"
            hint="8xxx"
            kind="numberOnly"
            inputMode="tel"
            prefix="0"
            value={phone}
            onChange={(typed) =>
              bloc.add(RegisterStoreEvent.setPhone({ phone: withoutCountryCode(typed).replace(/^0+/, "") }))
            }
          />
        )}
      </FormFields>
      <Button
        label="Kirim OTP"
        enabled={isUsingCurrentPhone || phone !== ""}
        loading={isLoading(sending)}
        onPress={() => bloc.add(RegisterStoreEvent.submitSendOTP())}
      />
    </>
  );
}

function CodeEntry() {
  // The number on screen is `phoneOfCode`, not the `phone` that the other form edits. `shownPhone`
  // replaces the first digit and does not add one, so it needs a number that still has its leading
  // digit: "0812" stays "0812", but "812" would become "012".
  const [{ phoneOfCode, verifying, resending }, bloc] = useBloc(RegisterStoreBloc);
  // The line for changing the number is inert during verification, so the number cannot be
  // replaced while its code is being checked.
  return (
    <>
      <p className="text-center text-12 leading-135">
        Silahkan masukkan OTP yang sudah dikirim ke nomor HP <b>{shownPhone(phoneOfCode)}</b>
      </p>
      <CodeForm
        verifying={verifying}
        onVerify={(otp) => bloc.add(RegisterStoreEvent.submitVerifyOTP({ otp }))}
        resending={resending}
        onResend={() => bloc.add(RegisterStoreEvent.resendOTP())}
      />
      <p inert={isLoading(verifying)} className="text-center text-12">
        Nomor HP salah?{" "}
        <span className="text-brand">
          <TextLink standalone onPress={() => bloc.add(RegisterStoreEvent.changePhone())}>
            Ganti Nomor HP
          </TextLink>
        </span>
      </p>
    </>
  );
}

/** Returns the number with 0 as its first digit, because an account may store another first digit. */
const shownPhone = (phone: string) => `0${phone.slice(1)}`;
