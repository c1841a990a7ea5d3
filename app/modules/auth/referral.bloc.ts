import { isRefusal } from "@/core/api";
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { type RecordOf, record, value } from "@/core/record";
import { checkReferralCode } from "./referral.service";

export const ReferralEvent = events<{ started: void; getReferral: { code: string } }>("ReferralEvent");

/** What the last check said; nothing where the server could not be asked. */
export const ReferralState = record("ReferralState", {
  /** A code is being checked, from its first letter on. */
  loading: value(false),
  /** The code that was checked. */
  referralCode: value(""),
  isError: value(false),
  message: value(""),
});
export type ReferralState = RecordOf<typeof ReferralState>;

/** A code is checked when nothing more was typed for this long. */
const pause = 1500;
/** Nobody is held longer by a check. */
const patience = 5000;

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
          const message = await Promise.race([checkReferralCode(code, signal), delay(patience, signal)]);
          emit(message === undefined ? ReferralState() : ReferralState({ referralCode: code, message }));
        } catch (error) {
          if (signal.aborted) return;
          logError("checkReferralCode", error);
          // without an answer nothing is said against the code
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
