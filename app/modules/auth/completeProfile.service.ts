import { apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { UserModel } from "@/modules/profile/profile.model";
import { formatDate } from "@/ui/format/dates";
import type { CompleteProfileState } from "./completeProfile.bloc";
import { phoneToLocalForm } from "./phoneNumber";

/** Gives an account that came from Google or Apple what it lacks. */
export async function updateSocialProfile(form: CompleteProfileState): Promise<UserModel> {
  const fields = {
    name: form.name,
    phone: phoneToLocalForm(form.phone),
    password: form.password,
    pin: form.pin,
    referral_code: form.referralCode,
    dob: form.dateOfBirth ? formatDate(form.dateOfBirth, "iso") : "",
  };
  const options = { headers: authorizedHeaders, fields, handleError: true, asSnackBar: true };
  return (await apiPost("/profile/social/update", options)).data(UserModel);
}
