import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse } from "@/core/api";
import { failed, isLoading } from "@/core/loaded";
import { pushNamedRoute, pushSheet, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { NetworkError } from "@/platform/http";
import { routes } from "@/routes";
import { socialRegister } from "@/services/accounts.service";
import { showSnackBar } from "@/ui/popups/snackBar";
import { accountPages, enterApp } from "./enterApp";
import { enterWithProvider } from "./enterWithProvider";
import { isAnswered, otpErrorMsg, refusedAnswer, SignUpBloc, SignUpEvent, SignUpState } from "./signUp.bloc";
import { registerAccount, submitVerificationEmail } from "./signUp.service";

vi.mock("./signUp.service");
vi.mock("./enterApp");
vi.mock("./enterWithProvider");
vi.mock("@/services/accounts.service");
vi.mock("@/ui/popups/snackBar");
beforeEach(() => {
  vi.clearAllMocks();
  vi.mocked(accountPages).mockReturnValue([]);
});

test("sends one registration for a double tap, and forgets the PIN afterwards", async () => {
  let accept = (_isMember: boolean) => {};
  vi.mocked(registerAccount).mockReturnValue(new Promise((done) => (accept = done)));
  const bloc = new SignUpBloc();
  const dob = new Date("2000-03-05");
  bloc.add(SignUpEvent.navigateToInputPassword({ fullName: "Wulan", referralCode: "" }));
  bloc.add(SignUpEvent.navigateToInputPassword({ email: "wulan@velunda.test", phoneNumber: "81298765432", dob }));
  bloc.add(SignUpEvent.navigateToInputPin({ password: "Rahasia1" }));
  bloc.add(SignUpEvent.navigateToConfirmPin({ pin: "246810" }));
  const registration = bloc.add(SignUpEvent.signUp());
  await bloc.add(SignUpEvent.signUp());
  expect(isLoading(bloc.state.registering)).toBe(true);

  accept(false);
  await registration;
  expect(registerAccount).toHaveBeenCalledOnce();
  expect(vi.mocked(registerAccount).mock.lastCall?.[0]).toMatchObject({ fullName: "Wulan", dob, pin: "246810" });
  expect(bloc.state).toEqual(SignUpState({ email: "wulan@velunda.test", password: "Rahasia1" }));
});

test("asks for the code of the registered e-mail address, also if the user has left the registration meanwhile", async () => {
  setUpNavigator({
    routes: routeTable(
      routes,
      () => () => null,
      () => null,
    ),
    leaveApp() {},
  });
  vi.mocked(accountPages).mockReturnValue([pushNamedRoute("auth").entry]);
  let accept = (_isMember: boolean) => {};
  vi.mocked(registerAccount).mockReturnValue(new Promise((done) => (accept = done)));
  const bloc = new SignUpBloc();
  bloc.add(SignUpEvent.awaitVerification({ email: "wulan@velunda.test", password: "Rahasia1" }));
  const registration = bloc.add(SignUpEvent.signUp());
  await bloc.add(SignUpEvent.started());
  accept(false);
  await registration;
  expect(readStack().at(-1)?.shows("otp", { email: "wulan@velunda.test" })).toBe(true);
});

test.each([
  ['{"success":false,"message":"Kode sudah dipakai."}', "Kode sudah dipakai."],
  ['{"success":false}', "Gagal melakukan verifikasi email."],
])("shows a message instead of entering the app after the refusal %s", async (body, message) => {
  vi.mocked(submitVerificationEmail).mockRejectedValue(new ApiError(new ApiResponse(200, body)));
  const bloc = new SignUpBloc();
  await bloc.add(SignUpEvent.verifyEmail({ email: "wulan@velunda.test", code: "111111" }));
  expect(otpErrorMsg(bloc.state)).toBe(message);
  expect(enterApp).not.toHaveBeenCalled();
});

test("greets a member whose e-mail address is already verified after the account pages have closed", async () => {
  const steps: string[] = [];
  const { entry } = pushSheet("pin", () => null);
  vi.mocked(accountPages).mockReturnValue([entry]);
  vi.mocked(showSnackBar).mockImplementation(() => void steps.push("the greeting appears"));
  vi.mocked(enterApp).mockImplementation(async () => void steps.push("the account pages close"));
  vi.mocked(registerAccount).mockResolvedValue(true);
  await new SignUpBloc().add(SignUpEvent.signUp());
  expect(steps).toEqual(["the account pages close", "the greeting appears"]);
});

test("greets a member who has joined with Google after the account pages have closed", async () => {
  const steps: string[] = [];
  vi.mocked(showSnackBar).mockImplementation((message) => void steps.push(message));
  vi.mocked(socialRegister).mockResolvedValue("Selamat datang!");
  vi.mocked(enterWithProvider).mockImplementation(async (provider, { exchange }) => {
    await exchange(provider, "token", new AbortController().signal);
    steps.push("the account pages close");
  });
  await new SignUpBloc().add(SignUpEvent.signUpByGoogle());
  expect(steps).toEqual(["the account pages close", "Selamat datang!"]);
});

test.each([
  ["recognises that the e-mail address was refused", refusal("Email sudah terdaftar."), "email", true],
  ["recognises that the phone number was refused", refusal("Nomor handphone sudah terdaftar."), "phoneNumber", true],
  ["points to no field if the referral code was refused", refusal("Kode referral tidak ditemukan."), undefined, false],
  ["points to no field after a lost connection", new NetworkError(), undefined, true],
])("%s", (_, reason, field, isSentAgain) => {
  const state = SignUpState({ registering: failed(reason) });
  expect(refusedAnswer(state)?.field).toBe(field);
  expect(isAnswered(state)).toBe(isSentAgain);
});

function refusal(message: string) {
  return new ApiError(new ApiResponse(422, JSON.stringify({ message })));
}
