/*
 * Draws one order as a card for the lists of purchases and sales, and sends each tap to the right
 * place. The whole card is one large button, made by stretching the button in its heading, and the
 * button at the foot lies above it with its own action. `cardStep` picks that action and `steps`
 * carries it out. The card is memoized, so an order has to be replaced by a new object, not
 * changed in place, for the list to show the difference.
 */
import WarningIcon from "icon:warning-fill";
import { memo } from "react";
import { read } from "@/core/blocs";
import { openPaymentPage } from "@/modules/payment/openPaymentPage";
import { TopupPicture } from "@/modules/topup/TopupPicture";
import { EndTime } from "@/modules/transaction/EndTime";
import { OrderStatusChip } from "@/modules/transaction/OrderStatusLabel";
import { openOrderFromCard, openReceiptInput, openTracking } from "@/modules/transaction/openOrder";
import { OrderListEvent, PurchaseListBloc, SaleListBloc } from "@/modules/transaction/orderList.bloc";
import { cardStatusLabel, isTopup, statusOf } from "@/modules/transaction/orderStatus";
import { automaticEndOnCard, orderDateText } from "@/modules/transaction/orderTimes";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { Button } from "@/ui/buttons/Button";
import { NewsDot } from "@/ui/content/NewsDot";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { formatRupiah } from "@/ui/format/numbers";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { askForPickup } from "../../askForPickup";
import { type CardStep, cardStep } from "../../cardStep";
import { sharedPaymentNote } from "../../orderBar";

interface Listed {
  order: TransactionModel;
  isPurchase: boolean;
}

/**
 * The card of an order in a list, with its first product, its status and its next step. A tap opens the order, or
 * sometimes the product: see `openOrderFromCard`.
 */
export const TransactionListItem = memo(({ order, isPurchase }: Listed) => {
  // A top-up gets no order status here, so neither the request to confirm nor the duty to ship can
  // appear on its card.
  const status = isTopup(order) ? null : statusOf(order);
  // This is `false` for a sale, which renders nothing, just like an empty note.
  const sharedNote = isPurchase && sharedPaymentNote(order);
  // `relative` makes the card the frame for the stretched area of the heading's button. Without
  // it, that area would spread over some outer element and catch taps outside the card.
  return (
    <article className="relative mx-16 mb-12 flex flex-col gap-12 rounded-8 border border-line bg-white p-12 text-12 leading-135">
      <Head order={order} isPurchase={isPurchase} />
      {isPurchase && status === "delivered" && (
        <SideStatusCard type="warning">Harap Konfirmasi Pesanan Anda</SideStatusCard>
      )}
      <Products order={order} />
      <AutomaticEndRow order={order} />
      {sharedNote && <SideStatusCard type="warning">{sharedNote}</SideStatusCard>}
      {!isPurchase && status === "waitDelivery" && <DutyToShip />}
      <Foot order={order} isPurchase={isPurchase} />
    </article>
  );
});

/** Whether an order has a card. An order without products has nothing to show, unless it is a top-up. */
export const hasCard = (order: TransactionModel) => isTopup(order) || !!order.productOrders?.length;

function Head({ order, isPurchase }: Listed) {
  const { invoiceNumber, createdAt, isNotify } = order;
  // The `after:absolute after:inset-0` layer is what makes the whole card open on a tap, while the
  // markup keeps a real button with a short text. The fallback "Pesanan" keeps that button from
  // being nameless when there is no invoice number.
  return (
    <div className="flex items-start justify-between gap-8 border-line border-b-[0.5px] pb-8">
      <h3 className="flex min-w-0 flex-col gap-4">
        <button
          type="button"
          onClick={() => openFrom("card", { order, isPurchase })}
          className="truncate text-left font-medium after:absolute after:inset-0 after:rounded-8 active:after:bg-black/5"
        >
          {invoiceNumber || "Pesanan"}
        </button>
        <span className="text-10 text-grey-mid">{orderDateText(createdAt, "short")}</span>
      </h3>
      <span className="flex shrink-0 items-center gap-6">
        {isNotify === 1 && <NewsDot label="Ada kabar baru" />}
        <OrderStatusChip {...cardStatusLabel(order)} />
      </span>
    </div>
  );
}

function Products({ order }: Pick<Listed, "order">) {
  // Three products give the first one in full and "+2 Produk Lainnya". The list can be empty here,
  // since `hasCard` also lets through a top-up without products; the row is then left out.
  const [first, ...others] = order.productOrders ?? [];
  if (!first) return null;
  return (
    <div className="flex flex-col gap-8">
      <div className="flex items-center gap-12">
        {isTopup(order) ? (
          <TopupPicture type={first.type} path={first.productImage} className="size-48 rounded-8" />
        ) : (
          <NetworkImageView url={first.productImage} className="size-48 rounded-8" />
        )}
        <div className="flex min-w-0 flex-col gap-2">
          <span className="truncate font-medium text-black">{first.productName}</span>
          <span>
            {first.qty ?? 1} x {formatRupiah(first.price)}
          </span>
        </div>
      </div>
      {others.length > 0 && <span className="text-10 text-grey-mid">+{others.length} Produk Lainnya</span>}
    </div>
  );
}

function AutomaticEndRow({ order }: Pick<Listed, "order">) {
  // Returning `null` leaves no element behind, so the card's gap doesn't double where this row
  // would have been.
  const end = automaticEndOnCard(order);
  if (!end) return null;
  return (
    <div className="flex items-center justify-between gap-8 text-10">
      <span className="text-grey-mid">{end.label}</span>
      <EndTime>{end.time}</EndTime>
    </div>
  );
}

const DutyToShip = () => (
  <SideStatusCard type="warning">
    <p>Barang kamu laku! Segera kirimkan barang kamu guna menghindari akun terkena suspend oleh sistem.</p>
    <p className="mt-6">
      Menolak pesanan atau membuat pesanan batal otomatis akan mengakibatkan akun kamu terkena suspend.
    </p>
  </SideStatusCard>
);

function Foot({ order, isPurchase }: Listed) {
  // The action, its label and its look come from a single call, so the button can't promise one
  // thing and do another.
  const { step, label, isFilled } = cardStep(order, isPurchase);
  // `relative` on the right-hand group lifts it above the stretched layer of the heading's button,
  // because it is positioned too and comes later in the markup. Without it, a tap on the step
  // button would open the order instead. The "Denda" label is in the same group, so a tap on it
  // doesn't open the card either.
  return (
    <div className="flex items-center justify-between gap-8">
      <span className="flex min-w-0 flex-col gap-2">
        <span className="text-10 text-grey-mid">Total Bayar</span>
        <span className="truncate font-medium">{formatRupiah(order.total)}</span>
      </span>
      <span className="relative flex shrink-0 items-center gap-10">
        {!isPurchase && order.isComplainCharge === 1 && (
          <span className="flex items-center gap-4 rounded-8 bg-amber/15 px-8 py-6 font-medium text-10 text-alert">
            <WarningIcon className="size-14" />
            Denda
          </span>
        )}
        <span className="min-w-100">
          <Button
            label={label}
            height={32}
            variant={isFilled ? "filled" : "outlined"}
            onPress={() => steps[step]({ order, isPurchase })}
          />
        </span>
      </span>
    </div>
  );
}

/**
 * The `Record` type ties this table to `CardStep`: a new step doesn't compile until it has a
 * handler here.
 */
const steps: Readonly<Record<CardStep["step"], (listed: Listed) => unknown>> = {
  pay: ({ order }) => openPaymentPage(order),
  open: (listed) => openFrom("button", listed),
  // Nothing is completed from the list itself: this step takes the same path as `open`.
  finish: (listed) => openFrom("button", listed),
  // in the list of sales, `id` is the id of one store's part of the invoice
  inputReceipt: ({ order }) => openReceiptInput(order.id),
  track: ({ order, isPurchase }) => openTracking(order, { isPurchase }),
  requestPickup: ({ order }) => askForPickup(order),
};

function openFrom(by: "card" | "button", { order, isPurchase }: Listed) {
  // The event goes to the list that the card belongs to, and is sent before the navigation starts.
  // Taps on the card and the steps `open` and `finish` pass through here; the other steps call
  // their own function and don't send it.
  read(isPurchase ? PurchaseListBloc : SaleListBloc).add(OrderListEvent.opened({ order }));
  openOrderFromCard(order, { isPurchase, by });
}
