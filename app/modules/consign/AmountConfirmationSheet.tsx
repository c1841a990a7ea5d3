import { usePage } from "@/core/page";
import { ButtonPair } from "@/ui/Button";
import { DividerLine } from "@/ui/DividerLine";
import { formatRupiah } from "@/ui/format/numbers";
import { PriceRows } from "@/ui/PriceBreakdown";
import { SheetFrame } from "@/ui/sheet";

interface AmountConfirmationSheetProps {
  title: string;
  price: number;
  /** Null when the marketplace names none for this price. */
  fee: number | null;
  /** What the seller gets in the end. */
  proceedsLabel: string;
  isSending: boolean;
  onConfirm: () => void;
}

/** Shows a seller what a price would bring him, before he agrees. */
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
