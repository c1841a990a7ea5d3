import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, loadAnew, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { ProfileBloc, renewProfile } from "@/modules/profile/profile.bloc";
import { isSeller } from "@/modules/store/ownStore";
import { SellerBloc, SellerEvent } from "@/modules/store/seller.bloc";
import { submit } from "@/ui/forms/submit";
import { sendStorePhoneOtp, verifySellerPhoneOtp, verifyStorePhoneOtp } from "./seller.service";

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
  /** 1: benefits, 2: consent, 3: phone, 4: registered. */
  registerStep: value(1),
  /** True if the store uses the phone number of the member's account. */
  isUsingCurrentPhone: value(false),
  /** The phone number that the member has typed, without its leading 0. */
  phone: value(""),
  /** True if `StorePhoneVerification` asks for the code, false if it asks for the phone number. */
  isPhoneSubmitted: value(false),
  /** The phone number to which the code was sent. */
  phoneOfCode: value(""),
  sending: value<Loaded<void> | null>(null),
  resending: value<Loaded<void> | null>(null),
  verifying: value<Loaded<string> | null>(null),
});
export type RegisterStoreState = RecordOf<typeof RegisterStoreState>;

/** The registration of a store. Its progress is kept when the page closes or the session expires. */
export class RegisterStoreBloc extends Bloc<EventOf<typeof RegisterStoreEvent>, RegisterStoreState> {
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    setRegisterStep: ({ step }, { emit }) => emit(this.state.copyWith({ registerStep: step })),
    setIsUsingCurrentPhone: ({ isUsingCurrentPhone }, { emit }) => emit(this.state.copyWith({ isUsingCurrentPhone })),
    setPhone: ({ phone }, { emit }) => emit(this.state.copyWith({ phone })),
    changePhone: (_, { emit }) => emit(this.state.copyWith({ isPhoneSubmitted: false, verifying: null })),

    submitSendOTP: droppable(async (_, work) => {
      const phoneOfCode = this.#chosenPhone;
      await loadAnew(this, "sending", this.#sendCode(phoneOfCode), work);
      work.emit(this.state.copyWith({ isPhoneSubmitted: true, phoneOfCode, verifying: null }));
    }),
    resendOTP: droppable((_, work) => loadAnew(this, "resending", this.#sendCode(this.state.phoneOfCode), work)),
    submitVerifyOTP: droppable(async ({ otp }, work) => {
      const { phoneOfCode } = this.state;
      if (isSeller(knownMember())) {
        await submit(this, "verifying", verifySellerPhoneOtp(phoneOfCode, otp, work.signal), work);
        renewStore();
      } else {
        await submit(this, "verifying", openStore(phoneOfCode, otp, work.signal), work);
        work.emit(this.state.copyWith({ registerStep: 4 }));
      }
    }),
  });

  constructor() {
    super(RegisterStoreState());
  }

  #sendCode(phone: string) {
    return sendStorePhoneOtp(phone, !this.state.isUsingCurrentPhone);
  }

  get #chosenPhone(): string {
    const { isUsingCurrentPhone, phone } = this.state;
    if (isUsingCurrentPhone) return knownMember()?.phone ?? "";
    return `0${phone.replace(/^0+/, "")}`;
  }
}

const knownMember = () => valueIn(read(ProfileBloc).state.user) ?? null;

/** Opens the store with the code, and then reloads the store and the profile before the seller goes on. */
async function openStore(phone: string, otp: string, signal: AbortSignal) {
  const answer = await verifyStorePhoneOtp(phone, otp, signal);
  await renewStore();
  return answer;
}

const renewStore = () => Promise.all([read(SellerBloc).add(SellerEvent.getStoreSeller()), renewProfile()]);
