import { ApiError, apiPost, resolveOutcome } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { awaitsVerification, beginSession } from "@/services/accounts.service";
import { formatDate } from "@/ui/format/dates";
import { phoneToLocalForm } from "@/ui/format/phoneNumber";
import type { SignUpState } from "./signUp.bloc";

/**
 * Registers a new user, to whom the server mails a code. Returns true if a verified account with the same e-mail
 * address and password exists already: then the user is signed in, and needs no code.
 */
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
  const registration = apiPost("/register", { headers: publicHeaders, fields }).then((response) => {
    response.confirmUnlessRefused();
    return false;
  });
  return resolveOutcome(registration, () => enterAsMember(form), { isDoneOnce: true });
}

/** E-mail addresses that may be verified already: the check of their code got no response. */
const maybeProved = new Set<string>();

/** Signs the new member in with the mailed code. A code works only once. */
export async function submitVerificationEmail(code: string, account: Account, signal: AbortSignal): Promise<void> {
  const { email, password } = account;
  const options = { handleError: false, isRepeatable: false, signal };
  const verification = beginSession("/verification_email", { email, verification_code: code }, options);
  const entrance = verification.catch((error) => {
    if (!(error instanceof ApiError)) maybeProved.add(email);
    throw error;
  });
  const findOut = async () => {
    // signing in may send another code by e-mail, so don't try that after a code that was simply wrong
    if (!password || !maybeProved.has(email)) return undefined;
    const isMember = await enterAsMember(account, signal);
    maybeProved.delete(email);
    return isMember ? "" : undefined;
  };
  await resolveOutcome(entrance, findOut, { isDoneOnce: true });
}

export async function resendVerificationEmail(email: string): Promise<void> {
  const options = { headers: publicHeaders, handleError: true, asSnackBar: true, isRepeatable: true };
  (await apiPost("/resend_verification_email", { ...options, fields: { email } })).confirm();
}

interface Account {
  readonly email: string;
  /** Empty if the app no longer knows it. */
  readonly password: string;
}

/** Signs a member in. Returns false if the e-mail address is not verified yet, and throws any other error. */
async function enterAsMember({ email, password }: Account, signal?: AbortSignal): Promise<boolean> {
  try {
    await beginSession("/login", { email, password }, { handleError: false, signal });
    return true;
  } catch (error) {
    if (awaitsVerification(error)) return false;
    throw error;
  }
}
