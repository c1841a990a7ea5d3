import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, submit, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { ProfileBloc, ProfileEvent } from "../profile/profile.bloc";
import { SellerBloc, SellerEvent } from "../store/seller.bloc";
import { sendStorePhoneOtp, verifyStorePhoneOtp } from "./seller.service";

export const RegisterStoreEvent = events<{
  setRegisterStep: { step: number };
  setIsUsingCurrentPhone: { isUsingCurrentPhone: boolean };
  setPhone: { phone: string };
  submitSendOTP: void;
  resendOTP: void;
  submitVerifyOTP: { otp: string };
  changePhone: void;
}>("RegisterStoreEvent");

export const RegisterStoreState = record("RegisterStoreState", {
  /** 1 benefits, 2 consent, 3 phone, 4 registered. */
  registerStep: value(1),
  /** The number that the account knows already. */
  isUsingCurrentPhone: value(false),
  /** What follows the 0 of any other number. */
  phone: value(""),
  /** A code is on its way to the phone. */
  isSubmitedPhone: value(false),
  sending: value<Loaded<void> | null>(null),
  resending: value<Loaded<void> | null>(null),
  verifying: value<Loaded<string> | null>(null),
});
export type RegisterStoreState = RecordOf<typeof RegisterStoreState>;

/** How far a member has come on his way to a store. It outlives its page, and ends with his session. */
export class RegisterStoreBloc extends Bloc<EventOf<typeof RegisterStoreEvent>, RegisterStoreState> {
  protected readonly handlers = this.define({
    setRegisterStep: ({ step }, { emit }) => emit(this.state.copyWith({ registerStep: step })),
    setIsUsingCurrentPhone: ({ isUsingCurrentPhone }, { emit }) => emit(this.state.copyWith({ isUsingCurrentPhone })),
    setPhone: ({ phone }, { emit }) => emit(this.state.copyWith({ phone })),
    changePhone: (_, { emit }) => emit(this.state.copyWith({ isSubmitedPhone: false, verifying: null })),

    submitSendOTP: droppable(async (_, work) => {
      await submit(this, "sending", this.#sendCode(), work);
      work.emit(this.state.copyWith({ isSubmitedPhone: true, verifying: null }));
    }),
    resendOTP: droppable((_, work) => submit(this, "resending", this.#sendCode(), work)),
    submitVerifyOTP: droppable(async ({ otp }, work) => {
      await submit(this, "verifying", this.#openStore(otp, work.signal), work);
      work.emit(this.state.copyWith({ registerStep: 4 }));
    }),
  });

  constructor() {
    super(RegisterStoreState());
  }

  #sendCode() {
    return sendStorePhoneOtp(this.chosenPhone, !this.state.isUsingCurrentPhone);
  }

  /** Ends when the app knows the new store, so that the seller can go on with it at once. */
  async #openStore(otp: string, signal: AbortSignal) {
    const answer = await verifyStorePhoneOtp(this.chosenPhone, otp, signal);
    await Promise.all([
      read(SellerBloc).add(SellerEvent.getStoreSeller()),
      read(ProfileBloc).add(ProfileEvent.started()),
    ]);
    return answer;
  }

  /** The number that the code goes to. */
  get chosenPhone(): string {
    const { isUsingCurrentPhone, phone } = this.state;
    if (isUsingCurrentPhone) return valueIn(read(ProfileBloc).state.user)?.phone ?? "";
    return `0${phone.replace(/^0+/, "")}`;
  }
}
