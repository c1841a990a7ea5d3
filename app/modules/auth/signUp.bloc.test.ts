import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse } from "@/core/api";
import { enterApp } from "./enterApp";
import { SignUpBloc, SignUpEvent, SignUpState } from "./signUp.bloc";
import { registerAccount, submitVerificationEmail } from "./signUp.service";

vi.mock("./signUp.service");
vi.mock("./enterApp");
beforeEach(() => void vi.clearAllMocks());

test("a PIN retyped meanwhile registers nobody twice, and password and PIN are forgotten afterwards", async () => {
  let accept = () => {};
  vi.mocked(registerAccount).mockReturnValue(new Promise((done) => (accept = done)));
  const bloc = new SignUpBloc();
  const dob = new Date("2000-03-05");
  bloc.add(SignUpEvent.navigateToInputPassword({ fullName: "Wulan", referralCode: "" }));
  bloc.add(SignUpEvent.navigateToInputPassword({ email: "wulan@velunda.test", phoneNumber: "81298765432", dob }));
  bloc.add(SignUpEvent.navigateToInputPin({ password: "Rahasia1" }));
  bloc.add(SignUpEvent.navigateToConfirmPin({ pin: "246810" }));
  const registration = bloc.add(SignUpEvent.signUp());
  await bloc.add(SignUpEvent.signUp());
  expect(bloc.state.isLoading).toBe(true);

  accept();
  await registration;
  expect(registerAccount).toHaveBeenCalledOnce();
  expect(vi.mocked(registerAccount).mock.lastCall?.[0]).toMatchObject({ fullName: "Wulan", dob, pin: "246810" });
  expect(bloc.state).toEqual(SignUpState({ email: "wulan@velunda.test", isSuccess: true }));
});

test.each([
  ['{"success":false,"message":"Kode sudah dipakai."}', "Kode sudah dipakai."],
  ['{"success":false}', "Gagal melakukan verifikasi email."],
])("the refusal %s lets nobody in", async (body, message) => {
  vi.mocked(submitVerificationEmail).mockRejectedValue(new ApiError(new ApiResponse(200, body)));
  const bloc = new SignUpBloc();
  await bloc.add(SignUpEvent.verifyEmail({ email: "wulan@velunda.test", code: "111111" }));
  expect(bloc.state).toEqual(SignUpState({ otpErrorMsg: message }));
  expect(enterApp).not.toHaveBeenCalled();
});
