/*
 * Drives ReferralBloc with a mocked check and a fake clock, and compares its whole state after
 * exact waiting times. The tests pin down a pause of 1500 ms between the last edit and the check,
 * a limit of 5000 ms for the response, and which failures count as a wrong code.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse } from "@/core/api";
import { NetworkError } from "@/platform/http";
import { ReferralBloc, ReferralEvent, ReferralState } from "./referral.bloc";
import { checkReferralCode } from "./referral.service";

vi.mock("./referral.service");
const check = vi.mocked(checkReferralCode);

beforeEach(() => {
  vi.useFakeTimers();
  // The tests share this mock, so its calls and its behaviour from the previous test must go.
  check.mockReset();
});
afterEach(() => void vi.useRealTimers());

test("checks the code once, after the last of several quick edits", async () => {
  const bloc = new ReferralBloc();
  check.mockResolvedValue("Kamu diundang.");
  for (const code of ["S", "SE", "SEKAR98"]) {
    bloc.add(ReferralEvent.getReferral({ code }));
    // Stays 100 ms short of the pause, so each edit replaces the one before and no check starts.
    // The 100 ms further down complete the pause for the last code.
    await vi.advanceTimersByTimeAsync(1400);
  }
  expect(check).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(100);
  expect(check.mock.calls.map(([code]) => code)).toEqual(["SEKAR98"]);
  expect(bloc.state).toEqual(ReferralState({ referralCode: "SEKAR98", message: "Kamu diundang." }));
});

test("ignores a late response when the field holds another code by then", async () => {
  const bloc = new ReferralBloc();
  const refusal = new ApiError(new ApiResponse(404, '{"message":"Tidak ditemukan."}'));
  // The check of "LAMA" starts at 1500 ms and would be refused at 6500 ms. "BARU" is entered at
  // 2000 ms, checked at 3500 ms and refused 1 ms later.
  check.mockImplementation(
    (code) => new Promise((_, refuse) => setTimeout(() => refuse(refusal), code === "LAMA" ? 5000 : 1)),
  );
  bloc.add(ReferralEvent.getReferral({ code: "LAMA" }));
  await vi.advanceTimersByTimeAsync(2000);
  bloc.add(ReferralEvent.getReferral({ code: "BARU" }));
  await vi.advanceTimersByTimeAsync(2000);
  const rejected = ReferralState({ referralCode: "BARU", isError: true, message: "Tidak ditemukan." });
  expect(bloc.state).toEqual(rejected);
  // Moves from 4000 to 9000 ms, past the late refusal of "LAMA", which must not change the state.
  await vi.advanceTimersByTimeAsync(5000);
  expect(bloc.state).toEqual(rejected);

  bloc.add(ReferralEvent.getReferral({ code: "" }));
  await vi.advanceTimersByTimeAsync(0);
  expect(bloc.state).toEqual(ReferralState());
});

// None of these failures says anything about the code, so the state returns to its initial value,
// without an error. The 404 in the test above does mark the code as wrong.
test.each([
  ["there is no connection", new NetworkError()],
  ["the server fails", new ApiError(new ApiResponse(502, "<h1>Bad Gateway</h1>"))],
  ["the server has received too many requests", new ApiError(new ApiResponse(429, '{"message":"Too Many Attempts."}'))],
])("does not call a code wrong when %s", async (_, failure) => {
  const bloc = new ReferralBloc();
  check.mockRejectedValue(failure);
  bloc.add(ReferralEvent.getReferral({ code: "SEKAR98" }));
  await vi.advanceTimersByTimeAsync(1400);
  // The state already counts as loading during the pause, before the check has been called.
  expect(bloc.state.loading).toBe(true);
  await vi.advanceTimersByTimeAsync(100);
  expect(bloc.state).toEqual(ReferralState());
});

test("stops waiting for a check that gets no response", async () => {
  const bloc = new ReferralBloc();
  check.mockReturnValue(new Promise(() => {}));
  bloc.add(ReferralEvent.getReferral({ code: "SEKAR98" }));
  // The pause of 1500 ms and the limit of 5000 ms end at 6500 ms, so 100 ms remain here.
  await vi.advanceTimersByTimeAsync(6400);
  expect(bloc.state.loading).toBe(true);
  await vi.advanceTimersByTimeAsync(100);
  expect(bloc.state).toEqual(ReferralState());
});
