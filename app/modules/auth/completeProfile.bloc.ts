import { UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { type RecordOf, record, value } from "@/core/record";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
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
  /** 1 personal data, 2 password, 3 PIN. */
  selectedStep: value(1),
  name: value(""),
  /** Apple has told the name: there is no need to ask for it. */
  isNameFromApple: value(false),
  dateOfBirth: value<Date | null>(null),
  /** What follows "+62". */
  phone: value(""),
  referralCode: value(""),
  password: value(""),
  passwordConfirm: value(""),
  pin: value(""),
  pinConfirm: value(""),
  isLoading: value(false),
  isSuccess: value(false),
});
export type CompleteProfileState = RecordOf<typeof CompleteProfileState>;

/** The form in which somebody who joined with Google or Apple adds what a full account has. It outlives its page. */
export class CompleteProfileBloc extends Bloc<EventOf<typeof CompleteProfileEvent>, CompleteProfileState> {
  protected readonly handlers = this.define({
    started: (_, { emit }) => {
      const user = valueIn(read(ProfileBloc).state.user);
      const name = user?.name ?? "";
      emit(this.state.copyWith({ name, isNameFromApple: Boolean(name && user?.appleUniqueId), isSuccess: false }));
    },
    previousStep: (_, { emit }) => emit(this.state.copyWith({ selectedStep: this.state.selectedStep - 1 })),
    nextStep: (_, { emit }) => emit(this.state.copyWith({ selectedStep: this.state.selectedStep + 1 })),
    submitCompleteProfile: droppable(async (_, { emit }) => {
      emit(this.state.copyWith({ isLoading: true }));
      try {
        await saveProfile(this.state);
        emit(CompleteProfileState({ isSuccess: true }));
        showSnackBar("Profile berhasil disimpan.", { kind: "success" });
      } catch (error) {
        logError("updateSocialProfile", error);
        showFailure(error);
      } finally {
        emit(this.state.copyWith({ isLoading: false }));
      }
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

/** Ends with the profile as the server now has it, so that what was closed to the member is open. */
async function saveProfile(form: CompleteProfileState) {
  const lostAnswer = await updateSocialProfile(form).then(() => null, onlyLostAnswer);
  const profile = read(ProfileBloc);
  await profile.add(ProfileEvent.started());
  if (lostAnswer && valueIn(profile.state.user)?.isFillPassPin !== 1) throw lostAnswer;
}

/** What got no answer may have been saved all the same. */
function onlyLostAnswer(error: unknown): UnknownOutcomeError {
  if (error instanceof UnknownOutcomeError) return error;
  throw error;
}
