/*
 * Checks that a save whose response is lost is still reported after the form has been closed.
 * Picture and personal data take separate paths through the bloc, so both are tried.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { openMarket, photo, rule } from "@/marketForTests";
import { UserModel } from "@/modules/profile/profile.model";
import { signedInMember } from "@/modules/profile/signedInMember";
import { showSnackBar } from "@/ui/popups/snackBar";
import { accountDetailsOf } from "./accountDetails";
import { ProfileFormBloc, ProfileFormEvent } from "./profileForm.bloc";

vi.mock("@/ui/popups/snackBar");

beforeEach(async () => {
  vi.clearAllMocks();
  await openMarket();
  await signedInMember();
});

const known = accountDetailsOf(UserModel({ name: "Bagas", gender: 1 }));
const newPicture = () => ProfileFormEvent.updateProfilePicture({ picture: photo() });
/**
 * Differs from `known` in the name alone, so the name is the one change to save.
 */
const newName = () => ProfileFormEvent.updateProfile({ known, formValues: { ...known, name: "Bagas Baru" } });

test.each([
  ["picture", "/profile/upload_profile_picture", newPicture],
  ["name", "/profile/update", newName],
])("tells a member who has left the form that the new %s was not saved", async (_, path, change) => {
  await rule({ path, drop: true, delay: 200 });
  const form = new ProfileFormBloc();
  const saving = form.add(change());
  // Waits until either request shows in the state. Closing the form earlier would not test a save
  // that is under way.
  await vi.waitUntil(() => form.state.saving ?? form.state.uploading);
  form.close();
  await saving;
  expect(showSnackBar).toHaveBeenCalledWith(expect.stringContaining("belum tentu berhasil"), { kind: "error" });
});
