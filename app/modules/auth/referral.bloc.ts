import { isRefusal } from "@/core/api";
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { type RecordOf, record, value } from "@/core/record";
import { checkReferralCode } from "./referral.service";

export const ReferralEvent = events<{ started: void; getReferral: { code: string } }>("ReferralEvent");

/** The result of the last check. Empty if the code has changed since, or if the server could not check it. */
export const ReferralState = record("ReferralState", {
  /** True while a typed code waits for its check, and during the check. */
  loading: value(false),
  /** The code that was checked. */
  referralCode: value(""),
  isError: value(false),
  message: value(""),
});
export type ReferralState = RecordOf<typeof ReferralState>;

/** A code is checked after this pause in typing. */
const pause = 1500;
/** After this time without a response, the user can go on without the check. */
const maxWait = 5000;

export class ReferralBloc extends Bloc<EventOf<typeof ReferralEvent>, ReferralState> {
  protected readonly handlers = this.define({
    started: latest((_, { emit }) => emit(ReferralState()), { group: "check" }),
    getReferral: latest(
      async ({ code }, { emit, signal }) => {
        emit(ReferralState({ loading: code !== "" }));
        if (!code) return;
        await delay(pause, signal);
        if (signal.aborted) return;
        try {
          const message = await Promise.race([checkReferralCode(code, signal), delay(maxWait, signal)]);
          emit(message === undefined ? ReferralState() : ReferralState({ referralCode: code, message }));
        } catch (error) {
          if (signal.aborted) return;
          logError("checkReferralCode", error);
          // only a refusal by the server means that the code is wrong
          emit(
            isRefusal(error)
              ? ReferralState({ referralCode: code, isError: true, message: error.message })
              : ReferralState(),
          );
        }
      },
      { group: "check" },
    ),
  });

  constructor() {
    super(ReferralState());
  }
}
