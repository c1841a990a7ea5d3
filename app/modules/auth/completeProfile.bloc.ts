import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { noteAccountMadeHere } from "@/modules/profile/accountsMadeHere";
import { ProfileBloc, renewProfile } from "@/modules/profile/profile.bloc";
import { containsEmoji } from "@/ui/format/texts";
import { submit } from "@/ui/forms/submit";
import { updateSocialProfile } from "./completeProfile.service";

export const CompleteProfileEvent = events<{
  started: void;
  previousStep: void;
  nextStep: void;
  submitCompleteProfile: void;
  setName: { name: string };
  setDateOfBirth: { dateOfBirth: Date };
  setPhone: { phone: string };
  setReferralCode: { referralCode: string };
  setPassword: { password: string };
  setPasswordConfirm: { passwordConfirm: string };
  setPin: { pin: string };
  setPinConfirm: { pinConfirm: string };
}>("CompleteProfileEvent");

export const CompleteProfileState = record("CompleteProfileState", {
  /** 1: personal data, 2: password, 3: PIN. */
  selectedStep: value(1),
  name: value(""),
  /** True if Apple has given a name without emoji: then the form doesn't ask for a name. */
  isNameFromApple: value(false),
  dateOfBirth: value<Date | null>(null),
  /** The digits after "+62". */
  phone: value(""),
  referralCode: value(""),
  password: value(""),
  passwordConfirm: value(""),
  pin: value(""),
  pinConfirm: value(""),
  /** Its value is the message that confirms the change. */
  saving: value<Loaded<string> | null>(null),
});
export type CompleteProfileState = RecordOf<typeof CompleteProfileState>;

/**
 * The form in which a member who joined with Google or Apple adds what a full account needs. The typed data outlives
 * the page and an expired session.
 */
export class CompleteProfileBloc extends Bloc<EventOf<typeof CompleteProfileEvent>, CompleteProfileState> {
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    started: (_, { emit }) => {
      const user = valueIn(read(ProfileBloc).state.user);
      const told = user?.name ?? "";
      const isNameFromApple = Boolean(user?.appleUniqueId && told && !containsEmoji(told));
      emit(this.state.copyWith({ name: this.state.name || told, isNameFromApple }));
    },
    previousStep: (_, { emit }) => emit(this.state.copyWith({ selectedStep: this.state.selectedStep - 1 })),
    nextStep: (_, { emit }) => emit(this.state.copyWith({ selectedStep: this.state.selectedStep + 1 })),
    submitCompleteProfile: droppable(async (_, work) => {
      await submit(this, "saving", completeProfile(this.state, work.signal), work);
      work.emit(CompleteProfileState({ saving: this.state.saving }));
    }),
    setName: ({ name }, { emit }) => emit(this.state.copyWith({ name })),
    setDateOfBirth: ({ dateOfBirth }, { emit }) => emit(this.state.copyWith({ dateOfBirth })),
    setPhone: ({ phone }, { emit }) => emit(this.state.copyWith({ phone })),
    setReferralCode: ({ referralCode }, { emit }) => emit(this.state.copyWith({ referralCode })),
    setPassword: ({ password }, { emit }) => emit(this.state.copyWith({ password })),
    setPasswordConfirm: ({ passwordConfirm }, { emit }) => emit(this.state.copyWith({ passwordConfirm })),
    setPin: ({ pin }, { emit }) => emit(this.state.copyWith({ pin })),
    setPinConfirm: ({ pinConfirm }, { emit }) => emit(this.state.copyWith({ pinConfirm })),
  });

  constructor() {
    super(CompleteProfileState());
  }
}

/** Also loads the profile again before it returns, so that pages that need a complete profile open at once. */
async function completeProfile(form: CompleteProfileState, signal: AbortSignal): Promise<string> {
  await updateSocialProfile(form, signal);
  // from now on, this member could get the notice that all verifications were reset: it doesn't concern new accounts
  noteAccountMadeHere();
  await renewProfile();
  return "Profile berhasil disimpan.";
}
