/*
 * Puts the price rows and the total of an order into one breakdown, and adds a highlighted row for
 * each markup bonus of a sale. The info button in such a row opens a sheet that explains the
 * bonus, worded for the way in which the item was sold.
 */
import InfoIcon from "icon:info";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { Button } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { IllustratedMessage } from "@/ui/content/IllustratedMessage";
import { PriceBreakdown } from "@/ui/content/PriceBreakdown";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { breakdownRows, breakdownTotal, type MarkupBonus, markupBonuses } from "../../orderBreakdown";

interface PaymentBreakdownProps {
  order: TransactionModel;
  isPurchase: boolean;
  isTopup?: boolean;
}

/** The section "Rincian Pembayaran": what the order cost its buyer, or what it brings its seller. */
export function PaymentBreakdownSection({ order, ...viewed }: PaymentBreakdownProps) {
  // Buyers get an empty list, so no bonus row is drawn for them. `viewed` holds the remaining
  // props and goes to both the rows and the total, so that the two are worked out for the same
  // point of view.
  const bonuses = viewed.isPurchase ? [] : markupBonuses(order);
  return (
    <div className="p-16 pb-24">
      <PriceBreakdown rows={breakdownRows(order, viewed)} total={breakdownTotal(order, viewed)}>
        {bonuses.map((bonus) => (
          <BonusRow key={bonus.amount} {...bonus} />
        ))}
      </PriceBreakdown>
    </div>
  );
}

function BonusRow({ amount, isInstantAuction }: MarkupBonus) {
  // The negative margin and the padding cancel each other out: the tint reaches 4 units further on
  // both sides, while the text stays in line with the rows above.
  return (
    <div className="-mx-4 flex items-center justify-between rounded-4 bg-success/10 px-4 py-6 text-success-dark">
      <span className="flex items-center gap-4">
        Bonus Markup
        <button
          type="button"
          aria-label="Info Bonus Markup"
          onClick={() => showBonusMarkupSheet({ isInstantAuction })}
          className={tapArea}
        >
          <InfoIcon className="size-14" />
        </button>
      </span>
      <strong className="font-semibold">{amount}</strong>
    </div>
  );
}

function showBonusMarkupSheet({ isInstantAuction }: Pick<MarkupBonus, "isInstantAuction">) {
  // The sheet knows two ways of selling, so a bonus that isn't from an instant auction is
  // described as "Tikung".
  const way = isInstantAuction ? "Instant Auction" : "Tikung";
  showBottomSheetView((close) => (
    <SheetFrame footer={<Button label="Mantap" onPress={close} />}>
      <IllustratedMessage
        image="image/img_illustration_bonus.svg"
        title="Bonus Markup"
        message={`Selamat! Barang kamu laku melalui penjualan ${way}, sehingga kamu mendapat bonus markup penjualan. Nominal bonus markup akan terlihat sesaat setelah kamu mengirim barang.`}
      />
    </SheetFrame>
  ));
}
