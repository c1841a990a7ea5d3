import { apiPost, orFindOut } from "@/core/api";
import { formatDate } from "@/ui/format/dates";
import { phoneToLocalForm } from "../access/phoneNumber";
import { awaitsVerification, beginSession } from "./accounts.service";
import type { SignUpState } from "./signUp.bloc";

/** Registers somebody; the server mails a code to the address. True for a member, who is signed in and needs no code. */
export function registerAccount(form: SignUpState): Promise<boolean> {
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
  const registration = apiPost("/register", { fields }).then((answer) => {
    answer.confirmUnlessRefused();
    return false;
  });
  return orFindOut(registration, () => enterAsMember(form), { isDoneOnce: true });
}

/** Signs the newcomer in with the mailed code, which is spent then. */
export async function submitVerificationEmail(code: string, account: Account): Promise<void> {
  const fields = { email: account.email, verification_code: code };
  const verification = beginSession("/verification_email", fields, { handleError: false, isRepeatable: false });
  const isMember = async () => account.password !== "" && (await enterAsMember(account));
  await orFindOut(verification, async () => ((await isMember()) ? "" : undefined), { isDoneOnce: true });
}

export async function resendVerificationEmail(email: string): Promise<void> {
  const options = { handleError: true, asSnackBar: true, isRepeatable: true };
  (await apiPost("/resend_verification_email", { ...options, fields: { email } })).confirm();
}

interface Account {
  readonly email: string;
  /** Empty when the app has forgotten it. */
  readonly password: string;
}

/** Signs a member in; false for somebody who still has to prove his e-mail address. Fails with anybody else. */
async function enterAsMember({ email, password }: Account): Promise<boolean> {
  try {
    await beginSession("/login", { email, password }, { handleError: false });
    return true;
  } catch (error) {
    if (awaitsVerification(error)) return false;
    throw error;
  }
}
