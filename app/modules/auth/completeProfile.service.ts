/*
 * Sends the form in one request and gives resolveOutcome a second way to learn the result: a look
 * at the profile that the server holds now.
 */
import { apiPost, resolveOutcome } from "@/core/api";
import { UserModel } from "@/modules/profile/profile.model";
import { getProfile } from "@/modules/profile/profile.service";
import { formatDate } from "@/ui/format/dates";
import { phoneToLocalForm } from "@/ui/format/phoneNumber";
import type { CompleteProfileState } from "./completeProfile.bloc";

/** Adds the missing data to an account that was created with Google or Apple. The server accepts this only once. */
export function updateSocialProfile(form: CompleteProfileState, signal: AbortSignal): Promise<UserModel> {
  const fields = {
    name: form.name,
    phone: phoneToLocalForm(form.phone),
    password: form.password,
    pin: form.pin,
    referral_code: form.referralCode,
    dob: form.dateOfBirth ? formatDate(form.dateOfBirth, "iso") : "",
  };
  const update = apiPost("/profile/social/update", { fields });
  const updated = update.then((response) => response.data(UserModel));
  // Tells from the profile whether the update took effect. A user whose isFillPassPin is 1 serves
  // as the result, while undefined leaves the update unconfirmed.
  const question = async () => {
    const user = await getProfile(signal);
    return user.isFillPassPin === 1 ? user : undefined;
  };
  return resolveOutcome(updated, question, { isDoneOnce: true });
}
