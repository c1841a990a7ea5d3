import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { IdempotentSender } from "@/core/idempotentSender";
import type { Loaded } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { submit } from "@/ui/forms/submit";
import { validatePasswordField } from "./passwordRules";
import { requestPasswordChange } from "./security.service";

export const SecurityEvent = events<{
  oldPasswordChange: { oldPassword: string };
  newPasswordChange: { newPassword: string };
  confirmPasswordChange: { confirmPassword: string };
  changePassword: void;
}>("SecurityEvent");

export const SecurityState = record("SecurityState", {
  /** The passwords as typed; null until the user types in the field. */
  oldPassword: value<string | null>(null),
  newPassword: value<string | null>(null),
  confirmPassword: value<string | null>(null),
  /** Its value is the message that confirms the change. */
  changing: value<Loaded<string> | null>(null),
});
export type SecurityState = RecordOf<typeof SecurityState>;

/** Changes the password. Each open form has its own bloc. */
export class SecurityBloc extends Bloc<EventOf<typeof SecurityEvent>, SecurityState> {
  /** The typed passwords outlive an expired session, as the form does. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    oldPasswordChange: ({ oldPassword }, { emit }) => emit(this.state.copyWith({ oldPassword })),
    newPasswordChange: ({ newPassword }, { emit }) => emit(this.state.copyWith({ newPassword })),
    confirmPasswordChange: ({ confirmPassword }, { emit }) => emit(this.state.copyWith({ confirmPassword })),
    changePassword: droppable(async (_, work) => {
      const { oldPassword, newPassword, confirmPassword } = this.state;
      if (oldPassword === null || newPassword === null || confirmPassword === null) return;
      const form = { oldPassword, newPassword, confirmPassword };
      await submit(this, "changing", requestPasswordChange(this.#sender, form), work);
    }),
  });

  readonly #sender = new IdempotentSender<string>();

  constructor() {
    super(SecurityState());
  }
}

/** Returns the error of each field. A field in which nothing was typed yet has none. */
export function passwordFormErrors({ oldPassword, newPassword, confirmPassword }: SecurityState) {
  const check = (label: string, password: string | null) =>
    password === null ? undefined : validatePasswordField(label, password);
  return {
    oldPassword: check("Password lama", oldPassword),
    newPassword: check("Password baru", newPassword),
    confirmPassword:
      check("Konfirmasi password baru", confirmPassword) ??
      (confirmPassword !== null && confirmPassword !== newPassword
        ? "Konfirmasi password baru tidak sama."
        : undefined),
  };
}

export function isPasswordFormReady(state: SecurityState): boolean {
  const isTouched = ![state.oldPassword, state.newPassword, state.confirmPassword].includes(null);
  return isTouched && Object.values(passwordFormErrors(state)).every((error) => !error);
}
