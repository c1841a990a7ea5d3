import { ApiError, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { failed, type Loaded, there, waiting } from "@/core/loaded";
import { logError } from "@/core/log";
import type { Amount } from "@/core/money";
import { whenSeen } from "@/core/navigator";
import type { Page } from "@/core/page";
import { type RecordOf, record, value } from "@/core/record";
import { untilSessionEnds } from "@/core/session";
import { leadOn } from "@/ui/leadOn";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { askForPin } from "../access/askForPin";
import { NotificationBloc, NotificationEvent } from "../notification/notification.bloc";
import { ProfileBloc, ProfileEvent } from "../profile/profile.bloc";
import type { UserModel } from "../profile/profile.model";
import { getProfile } from "../profile/profile.service";
import type { Purchase } from "./beginPayment";
import { openPaymentPage } from "./openPaymentPage";
import { tellOfOrder, untilAnswered, warnOfOrder } from "./orderOnItsWay";
import { showUnpaidTransactionDialog } from "./orderSheets";
import { type PaymentModel, walletPaymentMethod } from "./payment.model";
import { checkPaymentMethod, getPendingOrder } from "./payment.service";
import { amountToCheck, walletShare } from "./paymentAmount";
import { disabledBecause, isWallet, latestPaymentMethods } from "./paymentMethods";

/** By a method, out of the wallet, or both. */
export interface PaymentChoice {
  readonly payment: PaymentModel | null;
  readonly useVlWallet: boolean;
}

export const PaymentEvent = events<{
  /** `isModal` for a choice from the full list, which ends the quick ones. */
  setSelectedPaymentMethod: PaymentChoice & { isModal: boolean };
  /** "Bayar". */
  pay: void;
}>("PaymentEvent");

export const PaymentState = record("PaymentState", {
  /** In rupiah, without the fee of the method. */
  payInTotal: value(0),
  userModel: value<UserModel | null>(null),
  paymentMethods: value<readonly PaymentModel[]>([]),
  /** The quick choices. */
  latestPaymentMethods: value<readonly PaymentModel[]>([]),
  selectedPaymentMethod: value<PaymentModel | null>(null),
  useVlWallet: value(false),
  /** What the chosen method takes for this amount; null without one. */
  paymentFee: value<Loaded<number> | null>(null),
  /** From the tap on "Bayar" on. Once the order is on its way, nobody can turn back. */
  paying: value<"preparing" | "ordering" | null>(null),
});
export type PaymentState = RecordOf<typeof PaymentState>;

/** One purchase on its way to being paid. Each payment page has its own. */
export class PaymentBloc extends Bloc<EventOf<typeof PaymentEvent>, PaymentState> {
  /** Who has to sign in again pays as he has chosen. */
  static override readonly lifetime = "member";

  /** What to go back to when a method is refused. */
  #accepted: PaymentState;
  /** The session in which the buyer has agreed last: by "Bayar", or by what he was asked since. */
  #sessionIsOver = untilSessionEnds();

  protected readonly handlers = this.define({
    // The last choice wins. Nobody changes it under an order.
    setSelectedPaymentMethod: latest(async ({ isModal, ...choice }, { emit, signal }) => {
      if (this.state.paying) return;
      const chosen = withChoice(this.state, choice);
      emit(isModal ? chosen.copyWith({ latestPaymentMethods: [] }) : chosen);
      const { selectedPaymentMethod: method } = this.state;
      if (method) {
        const check = await checkPaymentMethod(amountToCheck(this.state), method, signal).catch((error) => {
          emit(this.state.copyWith({ paymentFee: failed(error) }));
          throw error;
        });
        if (signal.aborted) return;
        if (!check.isAvailable) {
          showSnackBar(check.reason, { kind: "error" });
          const { paymentMethods } = this.state;
          // what is too little after the wallet's part may still pay everything
          const isForAll = walletShare(this.state) === "none";
          const offered = isForAll ? disabledBecause(check.reason, method, paymentMethods) : paymentMethods;
          return emit(this.#accepted.copyWith({ paymentMethods: offered }));
        }
        emit(this.state.copyWith({ paymentFee: there(check.fee) }));
      }
      this.#accepted = this.state;
    }),

    // One order at a time, from the tap to the page where it is paid.
    pay: droppable(async (_, work) => {
      if (!isPayable(this.state)) return;
      this.#sessionIsOver = untilSessionEnds();
      work.emit(this.state.copyWith({ paying: "preparing" }));
      try {
        const open = await this.#pay(this.state, work);
        if (open && !this.#sessionIsOver.aborted) leadOn(this.page, open, "Pesananmu sudah dibuat.");
      } catch (error) {
        // who leaves while it is being prepared has broken nothing
        if (error !== work.signal.reason) logError("pay", error);
        // whoever uses the app now has ordered nothing
        if (this.#sessionIsOver.aborted) return;
        if (error instanceof UnknownOutcomeError) {
          leadOn(this.page, () => void tellOfOrder(), "Koneksi terputus. Cek dulu pesananmu ya.", "error");
        } else if (!work.signal.aborted) this.#tellFailure(error);
      } finally {
        work.emit(this.state.copyWith({ paying: null }));
      }
    }),
  });

  /** Beneath the page lies the one on which the purchase was put together. */
  constructor(
    private readonly purchase: Purchase,
    private readonly page: Page,
  ) {
    const { totals, user, paymentMethods, latestPaymentMethod } = purchase;
    const quickChoices = latestPaymentMethods(paymentMethods, latestPaymentMethod, totals.total);
    super(
      PaymentState({
        payInTotal: totals.total,
        userModel: user,
        paymentMethods,
        latestPaymentMethods: quickChoices,
      }),
    );
    this.#accepted = this.state;
    const [payment] = quickChoices;
    if (payment) this.add(PaymentEvent.setSelectedPaymentMethod({ payment, useVlWallet: false, isModal: false }));
  }

  /** The purchase may have an answer of its own to a refusal, which leads elsewhere. */
  #tellFailure(error: unknown) {
    const { onRefusal } = this.purchase;
    if (!(error instanceof ApiError && onRefusal) || error.isShown) return showFailure(error);
    leadOn(this.page, () => onRefusal(error), error.message, "error");
  }

  /**
   * Asks the buyer as soon as he sees this page, never above another one. If he had to sign in again meanwhile, his
   * answer counts for the new session.
   */
  async #ask(question: () => Promise<boolean>): Promise<boolean> {
    await new Promise<void>((seen) => void whenSeen(this.page, seen));
    const isAgreed = await question();
    this.#sessionIsOver = untilSessionEnds();
    return isAgreed;
  }

  /** Promises the way to the new order; nothing when there is none. */
  async #pay(chosen: PaymentState, { emit, signal }: Work<PaymentState>): Promise<(() => void) | undefined> {
    const { useVlWallet, selectedPaymentMethod } = chosen;
    const isPaid = walletShare(chosen) === "all";
    const method = isPaid ? walletPaymentMethod : selectedPaymentMethod;
    if (!method || (await warnOfOrder()) || signal.aborted) return;
    if (useVlWallet && !(await this.#ask(askForPin))) return;
    const { order: place, kind, changes, onChange } = this.purchase;
    const unpaid = await getPendingOrder(method, signal);
    if (unpaid !== null && !(await this.#ask(() => showUnpaidTransactionDialog(method, unpaid)))) return;
    // last of all, however long he has thought it over, what may have changed meanwhile
    const change = await changes?.(signal);
    if (signal.aborted) return;
    if (change) {
      if (onChange) leadOn(this.page, () => onChange(change), change, "error");
      else {
        this.page.close();
        showSnackBar(change);
      }
      return;
    }
    if (useVlWallet && !(await this.#hasBalance(chosen, { emit, signal }))) return;
    // whoever uses the app by now has not agreed to it
    if (this.#sessionIsOver.aborted) return;

    emit(this.state.copyWith({ paying: "ordering" }));
    const order = await untilAnswered(() => place({ paymentMethod: method.channelCode, isUsingBalance: useVlWallet }));
    // the balance, the cart and what waits have changed
    read(ProfileBloc).add(ProfileEvent.started());
    read(NotificationBloc).add(NotificationEvent.getNotificationCount());
    return () => openPaymentPage(order, { isPaid, ordered: kind, usesWallet: useVlWallet });
  }

  /**
   * Whether the wallet still pays what the buyer has seen: he may have emptied it elsewhere. If not, the page shows the
   * sum that is left now, and he decides anew.
   */
  async #hasBalance(chosen: PaymentState, { emit, signal }: Work<PaymentState>): Promise<boolean> {
    const now = chosen.copyWith({ userModel: await getProfile(signal), paying: null });
    if (signal.aborted) return false;
    if (walletShare(now) === walletShare(chosen) && amountToCheck(now) === amountToCheck(chosen)) return true;
    const { selectedPaymentMethod: payment, useVlWallet } = chosen;
    this.#accepted = withChoice(now, { payment: null, useVlWallet: false });
    emit(now);
    this.add(PaymentEvent.setSelectedPaymentMethod({ payment, useVlWallet, isModal: false }));
    read(ProfileBloc).add(ProfileEvent.started());
    showSnackBar("Saldo Velunda kamu berubah. Cek lagi totalnya sebelum bayar ya.");
    return false;
  }
}

/** Whether "Bayar" can be pressed: it is known who pays, and how much. */
export const isPayable = (state: PaymentState) =>
  walletShare(state) === "all" || (state.selectedPaymentMethod !== null && state.paymentFee?.status === "there");

/** A wallet that covers everything needs no method. The server may offer the wallet as a method, too. */
function withChoice(state: PaymentState, { payment, useVlWallet }: PaymentChoice): PaymentState {
  const isByWallet = payment !== null && isWallet(payment);
  const paying = state.copyWith({ useVlWallet: (useVlWallet || isByWallet) && (state.userModel?.balance ?? 0) > 0 });
  if (walletShare(paying) === "all") {
    return paying.copyWith({ selectedPaymentMethod: null, paymentFee: null, latestPaymentMethods: [] });
  }
  const selectedPaymentMethod = isByWallet ? null : payment;
  return paying.copyWith({ selectedPaymentMethod, paymentFee: selectedPaymentMethod && waiting });
}

/** What is still to be paid: the wallet's part goes off, the fee of the method comes on top. Null while that is unknown. */
export function payableTotal(state: PaymentState): Amount {
  if (!state.paymentFee) return walletShare(state) === "part" ? amountToCheck(state) : state.payInTotal;
  return state.paymentFee.status === "there" ? amountToCheck(state) + state.paymentFee.value : null;
}
