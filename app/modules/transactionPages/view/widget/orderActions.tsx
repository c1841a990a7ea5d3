import type { Page } from "@/core/page";
import { openPaymentPage } from "@/modules/payment/openPaymentPage";
import { openReviewForm, type Reviewed } from "@/modules/rating/openReviewForm";
import { showAccountCredentials } from "@/modules/transaction/AccountCredentialsSheet";
import {
  openComplaintForm,
  openOrderChat,
  openOrderComplaint,
  openReceiptInput,
  openShippingLabel,
  openTracking,
} from "@/modules/transaction/openOrder";
import { type OrderBloc, OrderEvent } from "@/modules/transaction/order.bloc";
import { statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import type { ShownOrder } from "@/modules/transaction/useOrderForm";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { askForPickup } from "../../askForPickup";
import { type OrderAction, type OrderMenuEntry, orderMenuLabels } from "../../orderBar";
import { ratingIn } from "../../ratingIn";
import { showCancelOrderSheet, showOneSidedCancelSheet, showRejectOrderSheet } from "./cancelSheets";
import { chooseComplaintType } from "./chooseComplaintType";

/** What an action needs to know: the page, its order, and whether the member is the buyer. */
interface Step {
  readonly bloc: OrderBloc;
  readonly order: TransactionModel;
  readonly isPurchase: boolean;
  readonly page: Page;
}

/** What the main button on an order's page does for each action. */
export const orderActions: Readonly<Record<Exclude<OrderAction, "review">, (step: Step) => unknown>> = {
  pay: ({ order }) => openPaymentPage(order),
  cancel: (step) => callOff(step, showCancelOrderSheet),
  requestPickup: ({ order }) => askForPickup(order),
  inputReceipt: ({ order }) => openReceiptInput(orderNumber(order)),
  sendAccount: ({ bloc, order }) => showAccountCredentials({ key: bloc.key, order }),
  confirmSent: async ({ bloc }) => {
    const isSure = await askIfSure(
      "Konfirmasi Item Sudah Dikirim",
      "Apakah kamu yakin akan mengkonfirmasi item sudah dikirim kepada buyer?",
    );
    if (isSure) bloc.add(OrderEvent.processSaleAccountItem({ listData: [] }));
  },
  track: ({ order, isPurchase }) => openTracking(order, { isPurchase }),
  confirmArrival: async ({ bloc }) => {
    const isSure = await askIfSure("Konfirmasi Pesanan Sampai", "Apakah kamu yakin akan mengkonfirmasi pesanan ini?");
    if (isSure) bloc.add(OrderEvent.submitReceiveOrder());
  },
  finish: async ({ bloc }) => {
    const isSure = await askIfSure("Konfirmasi Pesanan", "Apakah kamu yakin akan menyeselaikan pesanan ini?");
    if (isSure) bloc.add(OrderEvent.submitCompleteOrder());
  },
  openComplaint: ({ order, isPurchase }) => openOrderComplaint(order, isPurchase),
  chat: ({ order, isPurchase }) => openOrderChat(order, isPurchase),
};

/** Opens the review form ("Beri Rating"), with the tapped number of stars already chosen. */
export async function reviewOrder({ bloc, order, isPurchase }: Step, rate: number) {
  const confirmation = await openReviewForm(reviewedIn(order, isPurchase), rate);
  if (confirmation !== undefined) bloc.add(OrderEvent.renew());
}

/** Returns what the review form shows about the other side of the order. */
function reviewedIn(order: TransactionModel, isPurchase: boolean): Reviewed {
  const { name = null, profilePicturePath: picture = null } = (isPurchase ? order.store?.user : order.buyer) ?? {};
  return { orderId: orderNumber(order), isBuyer: isPurchase, name, picture, rating: ratingIn(order).rate };
}

const askIfSure = (title: string, message: string) => askToConfirm({ title, message, no: "Batal", yes: "Konfirmasi" });

/** Shows the menu behind the three dots. */
export function showOrderMenu(entries: readonly OrderMenuEntry[], step: Step) {
  showListBottomSheet({
    title: "Lainnya",
    entries: entries.map((entry) => ({
      label: orderMenuLabels[entry],
      // the menu stays open below the choice of the complaint type, so that "back" returns to the menu
      onPress: entry === "complain" ? (close) => complain(step, close) : closingFirst(() => void menu[entry](step)),
    })),
  });
}

async function complain({ bloc, order }: Step, closeMenu: () => void) {
  const complained = await chooseComplaintType(bloc, statusOf(order) === "delivered" ? order : undefined);
  if (!complained) return;
  closeMenu();
  openComplaintForm(complained);
}

const menu: Readonly<Record<Exclude<OrderMenuEntry, "complain">, (step: Step) => unknown>> = {
  chat: ({ order }) => openOrderChat(order, true, "menu"),
  chatBuyer: ({ order }) => openOrderChat(order, false),
  track: orderActions.track,
  printLabel: ({ order }) => openShippingLabel(order),
  inputReceipt: orderActions.inputReceipt,
  cancel: orderActions.cancel,
  reject: (step) => callOff(step, showRejectOrderSheet),
  cancelOneSided: (step) => callOff(step, showOneSidedCancelSheet),
};

/** Lets the member cancel the order, and closes the order's page when the server has confirmed the request. */
async function callOff({ bloc, order, page }: Step, ask: (shown: ShownOrder) => Promise<string | undefined>) {
  if ((await ask({ key: bloc.key, order })) !== undefined) page.close();
}
