/*
 * Builds the page of a top-up or voucher order from an `OrderBloc` and the shared `OrderPage`
 * frame. While only the card's data is known, `cardTopupStatusOf` reads the status and a skeleton
 * holds the place of the payment; the loaded order switches to `topupStatusOf` and the real
 * breakdown. The bought product is drawn in both phases, so it has to cope with absent fields.
 */
import { usePageBloc } from "@/core/useBloc";
import { OrderBloc } from "@/modules/transaction/order.bloc";
import { cardTopupStatusOf, statusOf, topupStatusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { SectionBand } from "@/ui/content/DividerLine";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { formatRupiah } from "@/ui/format/numbers";
import { Skeleton } from "@/ui/loading/Skeleton";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { topupBar } from "../orderBar";
import { OrderActionBar } from "./widget/OrderActionBar";
import { OrderPage } from "./widget/OrderPage";
import { PaymentBreakdownSection } from "./widget/PaymentBreakdownSection";
import { TopupStatusPanel } from "./widget/TopupStatusPanel";
import { TransactionAlertBanner } from "./widget/TransactionAlertBanner";

interface VoucherTopupTransactionProps {
  transaction_id: number;
  is_purchase: boolean;
  type: string;
}

/** The page of an order for a top-up or a voucher. */
export default function VoucherTopupTransactionView({
  transaction_id: id,
  is_purchase: isPurchase,
  type,
}: VoucherTopupTransactionProps) {
  // `isTopup` is true only for the exact string "voucherTopup"; every other type gives false. The
  // payment section below does not depend on this value, since it is given `isTopup` in any case.
  const bloc = usePageBloc(() => new OrderBloc({ id, isPurchase, isTopup: type === "voucherTopup" }));
  return (
    <OrderPage
      bloc={bloc}
      foot={(order) => <OrderActionBar bloc={bloc} order={order} bar={topupBar(order, isPurchase)} />}
    >
      {(order, isWhole) => (
        <>
          <TopupStatusPanel
            order={order}
            isPurchase={isPurchase}
            status={isWhole ? topupStatusOf(order) : cardTopupStatusOf(order)}
          />
          {isPurchase && !["waitPayment", "waitConfirmation", "waitDelivery"].includes(statusOf(order)) && (
            <div className="px-16 pt-12 empty:hidden">
              <TransactionAlertBanner />
            </div>
          )}
          <BoughtTopup order={order} />
          <SectionBand />
          {isWhole ? (
            <PaymentBreakdownSection order={order} isPurchase={isPurchase} isTopup />
          ) : (
            <Skeleton preset="cardList" count={1} cardHeight={90} />
          )}
        </>
      )}
    </OrderPage>
  );
}

/**
 * Takes each detail from the nested `order` object first and then from the first entry of
 * `productOrders`. If neither has a name, "-" is shown.
 */
function BoughtTopup({ order: { order, amount, productOrders } }: { order: TransactionModel }) {
  // The nested `order` can be absent. The empty object then leaves both fields undefined, which
  // hides the row for the notes.
  const { categoryType, notes } = order ?? {};
  const product = productOrders?.[0];
  // `??` passes over null and undefined only, so an empty `categoryImage` wins over the product's
  // picture. An image "a.png" becomes "master/a.png" below, while an absent one is handed on
  // without the prefix, so no address ends in "undefined".
  const image = order?.categoryImage ?? product?.productImage;
  return (
    <section className="flex flex-col gap-8 p-16">
      <h2 className="font-semibold text-14">Detail Produk</h2>
      <div className="flex items-center gap-12 rounded-8 border border-line p-12 text-12 leading-135">
        <NetworkImageView url={marketplacePictureUrl(image && `master/${image}`)} className="size-45 rounded-8" />
        <div className="flex min-w-0 flex-col gap-4">
          <span className="break-words font-medium">{order?.name ?? product?.productName ?? "-"}</span>
          <span>{formatRupiah(amount)}</span>
        </div>
      </div>
      {notes && (
        <LabelValueRow
          layout="spread"
          label={categoryType === "voucher" ? "Kode Voucher" : "Keterangan"}
          value={notes}
          copyable
        />
      )}
    </section>
  );
}
