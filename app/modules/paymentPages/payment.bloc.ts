import { ApiError, tryTwice, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { failed, type Loaded, there, waiting } from "@/core/loaded";
import { logError } from "@/core/log";
import type { Amount } from "@/core/money";
import { whenVisible } from "@/core/navigator";
import type { Page } from "@/core/page";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import { askForPin } from "@/modules/access/askForPin";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import type { Purchase } from "@/modules/payment/beginPayment";
import { openPaymentPage } from "@/modules/payment/openPaymentPage";
import { type PaymentModel, walletPaymentMethod } from "@/modules/payment/payment.model";
import { renewProfile } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { getProfile } from "@/modules/profile/profile.service";
import { openNextPage } from "@/ui/pages/openNextPage";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import { placeNotedOrder, tellOfOrder, warnOfOrder } from "./orderOnItsWay";
import { showUnpaidTransactionDialog } from "./orderSheets";
import { checkPaymentMethod, getPendingOrder } from "./payment.service";
import { amountToCheck, walletShare } from "./paymentAmount";
import { disabledBecause, isWallet, latestPaymentMethods } from "./paymentMethods";

/** The payment goes through a method, the wallet, or both. */
interface PaymentChoice {
  readonly payment: PaymentModel | null;
  readonly useVlWallet: boolean;
}

export const PaymentEvent = events<{
  /** `isModal` marks a choice from the full list, which hides the quick choices. */
  setSelectedPaymentMethod: PaymentChoice & { isModal: boolean };
  /** The buyer has tapped "Bayar". */
  pay: void;
}>("PaymentEvent");

export const PaymentState = record("PaymentState", {
  /** In rupiah, without the fee of the payment method. */
  payInTotal: value(0),
  userModel: value<UserModel | null>(null),
  paymentMethods: value<readonly PaymentModel[]>([]),
  /** The methods that are offered as quick choices. */
  latestPaymentMethods: value<readonly PaymentModel[]>([]),
  selectedPaymentMethod: value<PaymentModel | null>(null),
  useVlWallet: value(false),
  /** The fee of the chosen method. Null if no method is chosen. */
  paymentFee: value<Loaded<number> | null>(null),
  /** The progress after a tap on "Bayar"; null before and afterwards. During "ordering", the buyer can't go back. */
  paying: value<"preparing" | "ordering" | null>(null),
});
export type PaymentState = RecordOf<typeof PaymentState>;

/** The payment of one purchase. Each payment page has its own bloc. */
export class PaymentBloc extends Bloc<EventOf<typeof PaymentEvent>, PaymentState> {
  /** The chosen payment method remains when the session expires and the same member signs in again. */
  static override readonly lifetime = "member";

  /** The state that is restored when the server refuses a method: with the last accepted choice, if any. */
  #accepted: PaymentState;
  /**
   * The signal of the session in which the buyer last agreed to pay, by tapping "Bayar" or by answering a later
   * question, such as the PIN. It aborts when this session ends.
   */
  #sessionIsOver = sessionSignal();

  protected readonly handlers = this.define({
    // The last choice wins. It can't be changed while `paying` is set.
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
          // a method may refuse the small amount that the wallet leaves to pay, and still accept the full amount
          const isForAll = walletShare(this.state) === "none";
          const offered = isForAll ? disabledBecause(check.reason, method, paymentMethods) : paymentMethods;
          return emit(this.#accepted.copyWith({ paymentMethods: offered }));
        }
        emit(this.state.copyWith({ paymentFee: there(check.fee) }));
      }
      this.#accepted = this.state;
    }),

    // Further taps are ignored while this runs: a double tap must not order twice.
    pay: droppable(async (_, work) => {
      if (!isPayable(this.state)) return;
      this.#sessionIsOver = sessionSignal();
      const news = this.purchase.kind === "complaint" ? newsOfFine : newsOfOrder;
      work.emit(this.state.copyWith({ paying: "preparing" }));
      try {
        const open = await this.#pay(this.state, work);
        if (open && !this.#sessionIsOver.aborted) openNextPage(this.page, open, news.placed);
      } catch (error) {
        // it is no error if the buyer leaves while the order is being prepared
        if (error !== work.signal.reason) logError("pay", error);
        // after the end of the session, the user may be another member, who must not be told about this order
        if (this.#sessionIsOver.aborted) return;
        // a buyer who has left the page expects an order only if it was already being sent
        const isExpected = !work.signal.aborted || this.state.paying === "ordering";
        if (error instanceof UnknownOutcomeError) {
          openNextPage(this.page, () => void tellOfOrder(), news.unknown, "error");
        } else if (isExpected) this.#tellFailure(error);
      } finally {
        work.emit(this.state.copyWith({ paying: null }));
      }
    }),
  });

  /** `page` is the payment page. */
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

  /** Shows why the order failed. A purchase may handle a refusal itself and lead to another page. */
  #tellFailure(error: unknown) {
    const { onRefusal } = this.purchase;
    if (!(error instanceof ApiError && onRefusal) || error.isShown) return showFailure(error);
    openNextPage(this.page, () => onRefusal(error), error.message, "error");
  }

  /**
   * Asks the buyer a question as soon as no other page covers this page. If the buyer has signed in again by the time
   * of the reply, the reply counts for the new session.
   */
  async #ask(question: () => Promise<boolean>): Promise<boolean> {
    await new Promise<void>((seen) => void whenVisible(this.page, seen));
    const isAgreed = await question();
    this.#sessionIsOver = sessionSignal();
    return isAgreed;
  }

  /**
   * Places the order. Resolves with a function that opens the next page for this order, or with nothing if nothing was
   * ordered.
   */
  async #pay(chosen: PaymentState, { emit, signal }: Work<PaymentState>): Promise<(() => void) | undefined> {
    const { useVlWallet, selectedPaymentMethod } = chosen;
    const isPaid = walletShare(chosen) === "all";
    const method = isPaid ? walletPaymentMethod : selectedPaymentMethod;
    if (!method || (await warnOfOrder()) || signal.aborted) return;
    if (useVlWallet && !(await this.#ask(askForPin))) return;
    const { order: place, kind, changes, onChange } = this.purchase;
    const unpaid = await tryTwice(() => getPendingOrder(method, signal));
    if (unpaid !== null && !(await this.#ask(() => showUnpaidTransactionDialog(method, unpaid)))) return;
    // checked after all questions, because the purchase may have changed while the buyer was thinking
    const change = await changes?.(signal);
    if (signal.aborted) return;
    if (change) {
      if (onChange) openNextPage(this.page, () => onChange(change), change, "error");
      else {
        this.page.close();
        showSnackBar(change);
      }
      return;
    }
    if (useVlWallet && !(await this.#recheckBalance(chosen, { emit, signal }))) return;
    // after the end of the session, the user may be another member, who has not agreed to this order
    if (this.#sessionIsOver.aborted) return;

    emit(this.state.copyWith({ paying: "ordering" }));
    const order = await placeNotedOrder(kind, () =>
      place({ paymentMethod: method.channelCode, isUsingBalance: useVlWallet }),
    );
    // the order may have changed the balance, and the counts of the cart and of the open orders
    renewProfile();
    refreshBadgeCounts();
    return () => openPaymentPage(order, { isPaid, ordered: kind, usesWallet: useVlWallet });
  }

  /**
   * Checks whether the wallet still covers what the buyer has seen: the balance may have been spent elsewhere. If the
   * wallet covers less or more now, shows the new amount and returns false, so that the buyer decides again.
   */
  async #recheckBalance(chosen: PaymentState, { emit, signal }: Work<PaymentState>): Promise<boolean> {
    const now = chosen.copyWith({ userModel: await tryTwice(() => getProfile(signal)), paying: null });
    if (signal.aborted) return false;
    if (walletShare(now) === walletShare(chosen) && amountToCheck(now) === amountToCheck(chosen)) return true;
    const { selectedPaymentMethod: payment, useVlWallet } = chosen;
    this.#accepted = withChoice(now, { payment: null, useVlWallet: false });
    emit(now);
    this.add(PaymentEvent.setSelectedPaymentMethod({ payment, useVlWallet, isModal: false }));
    renewProfile();
    showSnackBar("Saldo Velunda kamu berubah. Cek lagi totalnya sebelum bayar ya.");
    return false;
  }
}

/** The messages for a member who has left the payment page before the response. */
const newsOfOrder = { placed: "Pesananmu sudah dibuat.", unknown: "Koneksi terputus. Cek dulu pesananmu ya." };
const newsOfFine = { placed: "Pembayaran dendamu sudah dibuat.", unknown: "Koneksi terputus. Cek dulu dendamu ya." };

/** Whether "Bayar" is enabled: the payment method and its fee are known, or the wallet covers everything. */
export const isPayable = (state: PaymentState) =>
  walletShare(state) === "all" || (state.selectedPaymentMethod !== null && state.paymentFee?.status === "there");

/**
 * Applies a choice to the state. If the wallet covers everything, no method is needed. The chosen method may itself be
 * the wallet, because the server offers it as a method, too.
 */
function withChoice(state: PaymentState, { payment, useVlWallet }: PaymentChoice): PaymentState {
  const isByWallet = payment !== null && isWallet(payment);
  const paying = state.copyWith({ useVlWallet: (useVlWallet || isByWallet) && (state.userModel?.balance ?? 0) > 0 });
  if (walletShare(paying) === "all") {
    return paying.copyWith({ selectedPaymentMethod: null, paymentFee: null, latestPaymentMethods: [] });
  }
  const selectedPaymentMethod = isByWallet ? null : payment;
  return paying.copyWith({ selectedPaymentMethod, paymentFee: selectedPaymentMethod && waiting });
}

/**
 * Returns the amount to pay, without the wallet's part and with the fee of the chosen method. Null while this fee is
 * unknown. If the wallet pays everything, this is the full amount.
 */
export function payableTotal(state: PaymentState): Amount {
  if (!state.paymentFee) return walletShare(state) === "part" ? amountToCheck(state) : state.payInTotal;
  return state.paymentFee.status === "there" ? amountToCheck(state) + state.paymentFee.value : null;
}
