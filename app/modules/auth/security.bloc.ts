import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { type Loaded, submit } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { validatePasswordField } from "./passwordRules";
import { requestPasswordChange } from "./security.service";

export const SecurityEvent = events<{
  oldPasswordChange: { oldPassword: string };
  newPasswordChange: { newPassword: string };
  confirmPasswordChange: { confirmPassword: string };
  changePassword: void;
}>("SecurityEvent");

export const SecurityState = record("SecurityState", {
  /** The passwords as typed; null until somebody types in the field. */
  oldPassword: value<string | null>(null),
  newPassword: value<string | null>(null),
  confirmPassword: value<string | null>(null),
  /** The server confirms with a message. */
  changing: value<Loaded<string> | null>(null),
});
export type SecurityState = RecordOf<typeof SecurityState>;

/** The change of the password. Each open form has its own. */
export class SecurityBloc extends Bloc<EventOf<typeof SecurityEvent>, SecurityState> {
  /** What was typed outlives an ended session, as the form does. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    oldPasswordChange: ({ oldPassword }, { emit }) => emit(this.state.copyWith({ oldPassword })),
    newPasswordChange: ({ newPassword }, { emit }) => emit(this.state.copyWith({ newPassword })),
    confirmPasswordChange: ({ confirmPassword }, { emit }) => emit(this.state.copyWith({ confirmPassword })),
    changePassword: droppable(async (_, work) => {
      const { oldPassword, newPassword, confirmPassword } = this.state;
      if (oldPassword === null || newPassword === null || confirmPassword === null) return;
      await submit(this, "changing", requestPasswordChange({ oldPassword, newPassword, confirmPassword }), work);
    }),
  });

  constructor() {
    super(SecurityState());
  }
}

/** What is wrong with each field. Nobody is blamed for a field that he has not come to yet. */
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
