/*
 * Tests how callers get the signed-in member while the profile loads, fails or loses its session.
 * The profile request is mocked, whereas session and bloc are the real ones, so beginning a
 * session is what sets a load going.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse } from "@/core/api";
import { read } from "@/core/blocs";
import { session } from "@/core/session";
import { NetworkError } from "@/platform/http";
import { ProfileBloc } from "./profile.bloc";
import { UserModel } from "./profile.model";
import { getProfile } from "./profile.service";
import { requireMember } from "./requireMember";
import { signedInMember } from "./signedInMember";

vi.mock("./profile.service");

// Call counts and prepared answers would otherwise carry over into the next test, and so would a
// session that is still open.
beforeEach(async () => {
  vi.mocked(getProfile).mockReset();
  await session.end();
});

test("sends one request for all callers while the profile is loading", async () => {
  // The promise hands its resolver to `answer`, so the test decides when the profile arrives.
  let answer = (_: UserModel) => {};
  vi.mocked(getProfile).mockReturnValue(new Promise((done) => (answer = done)));
  await session.begin("token");
  const asked = [signedInMember(), signedInMember()];
  await vi.waitFor(() => expect(getProfile).toHaveBeenCalled());
  // This caller comes after the request has gone out and must join it, not start another.
  asked.push(signedInMember());
  answer(UserModel({ id: 7 }));
  expect((await Promise.all(asked)).map((member) => member?.id)).toEqual([7, 7, 7]);
  expect(getProfile).toHaveBeenCalledOnce();
});

test("loads the profile again at the next call after a failure", async () => {
  // Only the first request fails. The first call reports that as null; the second finds the failed
  // state and loads again.
  vi.mocked(getProfile)
    .mockRejectedValueOnce(new NetworkError())
    .mockResolvedValue(UserModel({ id: 7 }));
  await session.begin("token");
  expect(await signedInMember()).toBeNull();
  expect((await signedInMember())?.id).toBe(7);
});

test("requireMember throws the reason why the profile could not be loaded", async () => {
  const reason = new ApiError(new ApiResponse(500, "{}"));
  vi.mocked(getProfile).mockRejectedValue(reason);
  await session.begin("token");
  // `toBe` demands the very same error object, not a copy or a wrapper.
  await expect(requireMember()).rejects.toBe(reason);
});

test("stops waiting for the profile when the session ends", async () => {
  // This promise never settles, so only the end of the session can finish the wait.
  vi.mocked(getProfile).mockReturnValue(new Promise(() => {}));
  await session.begin("token");
  const asked = signedInMember();
  expect(read(ProfileBloc).state.user.status).toBe("waiting");
  await session.end();
  expect(await asked).toBeNull();
});
