/*
 * Requests the signed-in member's profile and reads the answer as a `UserModel`.
 */
import { apiGet } from "@/core/api";
import { UserModel } from "./profile.model";

export async function getProfile(signal?: AbortSignal): Promise<UserModel> {
  return (await apiGet("/profile", { signal })).data(UserModel);
}
