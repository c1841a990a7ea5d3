import { messageOf } from "@/core/api";
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { type RecordOf, record, value } from "@/core/record";
import { checkReferralCode } from "./referral.service";

export const ReferralEvent = events<{ started: void; getReferral: { code: string } }>("ReferralEvent");

/** What the last check said. */
export const ReferralState = record("ReferralState", {
  loading: value(false),
  /** The code that was checked. */
  referralCode: value(""),
  isError: value(false),
  message: value(""),
});
export type ReferralState = RecordOf<typeof ReferralState>;

/** A code is checked when nothing more was typed for this long. */
const pause = 1500;

export class ReferralBloc extends Bloc<EventOf<typeof ReferralEvent>, ReferralState> {
  protected readonly handlers = this.define({
    started: latest((_, { emit }) => emit(ReferralState()), { group: "check" }),
    getReferral: latest(
      async ({ code }, { emit, signal }) => {
        emit(ReferralState());
        if (!code) return;
        await delay(pause, signal);
        if (signal.aborted) return;
        emit(ReferralState({ loading: true }));
        try {
          emit(ReferralState({ referralCode: code, message: await checkReferralCode(code, signal) }));
        } catch (error) {
          if (signal.aborted) return;
          logError("checkReferralCode", error);
          emit(ReferralState({ referralCode: code, isError: true, message: messageOf(error) }));
        }
      },
      { group: "check" },
    ),
  });

  constructor() {
    super(ReferralState());
  }
}
