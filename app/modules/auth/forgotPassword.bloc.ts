import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { requestPasswordReset } from "./accounts.service";

export const ForgotPasswordEvent = events<{ forgotPassword: { email: string } }>("ForgotPasswordEvent");

export const ForgotPasswordState = record("ForgotPasswordState", {
  isLoading: value(false),
  /** The last request succeeded. */
  isSuccess: value(false),
});
export type ForgotPasswordState = RecordOf<typeof ForgotPasswordState>;

/** Has the server mail the way to a new password. */
export class ForgotPasswordBloc extends Bloc<EventOf<typeof ForgotPasswordEvent>, ForgotPasswordState> {
  protected readonly handlers = this.define({
    forgotPassword: droppable(async ({ email }, { emit }) => {
      emit(ForgotPasswordState({ isLoading: true }));
      try {
        showSnackBar(await requestPasswordReset(email), { kind: "success" });
        emit(ForgotPasswordState({ isSuccess: true }));
      } catch (error) {
        showFailure(error);
        emit(ForgotPasswordState());
      }
    }),
  });

  constructor() {
    super(ForgotPasswordState());
  }
}
