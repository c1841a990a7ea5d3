import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import type { Loaded } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { requestPasswordReset } from "@/services/accounts.service";
import { submit } from "@/ui/forms/submit";

export const ForgotPasswordEvent = events<{ forgotPassword: { email: string } }>("ForgotPasswordEvent");

export const ForgotPasswordState = record("ForgotPasswordState", {
  /** Its value is the server's confirmation message. */
  sending: value<Loaded<string> | null>(null),
});
export type ForgotPasswordState = RecordOf<typeof ForgotPasswordState>;

/** Requests an e-mail for choosing a new password. Each open form has its own bloc. */
export class ForgotPasswordBloc extends Bloc<EventOf<typeof ForgotPasswordEvent>, ForgotPasswordState> {
  protected readonly handlers = this.define({
    forgotPassword: droppable(({ email }, work) => submit(this, "sending", requestPasswordReset(email), work)),
  });

  constructor() {
    super(ForgotPasswordState());
  }
}
