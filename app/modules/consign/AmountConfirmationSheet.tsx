import { usePage } from "@/core/page";
import { ButtonPair } from "@/ui/buttons/Button";
import { DividerLine } from "@/ui/content/DividerLine";
import { PriceRows } from "@/ui/content/PriceBreakdown";
import { formatRupiah } from "@/ui/format/numbers";
import { SheetFrame } from "@/ui/popups/sheet";

interface AmountConfirmationSheetProps {
  title: string;
  price: number;
  /** Null if the marketplace has no fee for this price. */
  fee: number | null;
  /** The label of the amount that the seller receives. */
  proceedsLabel: string;
  isSending: boolean;
  onConfirm: () => void;
}

/** Shows the fee and the proceeds before the seller confirms a price. */
export function AmountConfirmationSheet({
  title,
  price,
  fee,
  proceedsLabel,
  isSending,
  onConfirm,
}: AmountConfirmationSheetProps) {
  const page = usePage();
  return (
    <SheetFrame
      title={title}
      footer={
        <ButtonPair
          left={{ label: "Batal", enabled: !isSending, onPress: () => page.back() }}
          right={{ label: "Lanjut", loading: isSending, onPress: onConfirm }}
        />
      }
    >
      <div className="flex flex-col gap-8 pb-8 text-12">
        <PriceRows
          rows={[
            { label: "Harga Produk", amount: price },
            { label: "Fee", amount: fee === null ? "-" : 0 - fee, color: "star" },
          ]}
        />
        <DividerLine verticalMargin={4} />
        <p className="flex items-center justify-between gap-12 font-semibold">
          {proceedsLabel}
          <span className="text-success-dark">{fee === null ? "-" : formatRupiah(price - fee)}</span>
        </p>
      </div>
    </SheetFrame>
  );
}
