import { apiPost } from "@/core/api";
import { formatDate } from "@/ui/format/dates";
import { beginSession } from "./accounts.service";
import { phoneToLocalForm } from "./phoneNumber";
import type { SignUpState } from "./signUp.bloc";

const options = { handleError: true, asSnackBar: true, isRepeatable: true };

/** Registers somebody; the server mails a code to the address. */
export async function registerAccount(form: SignUpState): Promise<void> {
  const phone = phoneToLocalForm(form.phoneNumber);
  const fields = {
    name: form.fullName,
    email: form.email,
    password: form.password,
    password_confirmation: form.password,
    pin: form.pin,
    pin_confirmation: form.pin,
    phone,
    phone_confirmation: phone,
    dob: form.dob ? formatDate(form.dob, "iso") : "",
    referral_code: form.referralCode,
  };
  (await apiPost("/register", { ...options, fields })).data();
}

/** Signs the newcomer in with the mailed code, which is spent then. */
export async function submitVerificationEmail(email: string, code: string): Promise<void> {
  await beginSession("/verification_email", { email, verification_code: code }, { handleError: false });
}

export async function resendVerificationEmail(email: string): Promise<void> {
  (await apiPost("/resend_verification_email", { ...options, fields: { email } })).confirm();
}
