/*
 * Turns the totals of a checkout into the rows of a PriceBreakdown, and offers a new calculation
 * when no total is available. The parcels decide whether the prices are still pending and whether
 * a delivery price can be shown yet.
 */
import { TextLink } from "@/ui/buttons/TextLink";
import { PriceBreakdown, type PriceRow } from "@/ui/content/PriceBreakdown";
import type { OpenTotals } from "./checkoutTotals";
import { isPending, type Parcel } from "./parcel";

interface PurchaseBreakdownProps {
  totals: OpenTotals;
  parcels: readonly Parcel[];
  labels: { readonly goods: string; readonly delivery: string; readonly insurance: string };
  /** Loads the prices again. */
  refresh: () => void;
}

/** The price breakdown of a purchase at the checkout, without the fee of the payment method. */
export function PurchaseBreakdown({ totals, parcels, labels, refresh }: PurchaseBreakdownProps) {
  // A single pending parcel keeps the whole breakdown waiting.
  const isWaiting = parcels.some(isPending);
  const isChosen = parcels.some(({ courier }) => courier);
  // Rows of exactly 0 are dropped later, but null passes that filter. Insurance of 5000 with a
  // crate of 0 leaves only the insurance row.
  const extras: PriceRow[] = [
    { label: labels.insurance, amount: totals.insurance },
    { label: "Packing Kayu", amount: totals.woodPacking },
  ];
  // The alert needs both a null total and no pending parcel, so it doesn't appear while prices are
  // still loading.
  return (
    <PriceBreakdown
      isWaiting={isWaiting}
      rows={[
        { label: labels.goods, amount: totals.goods },
        { label: labels.delivery, amount: isChosen ? totals.delivery : "-" },
        ...extras.filter(({ amount }) => amount !== 0),
      ]}
    >
      {totals.total === null && !isWaiting && (
        <p role="alert" className="text-danger leading-135">
          Totalnya belum bisa dihitung.{" "}
          <span className="text-brand">
            <TextLink standalone onPress={refresh}>
              Cek Lagi
            </TextLink>
          </span>
        </p>
      )}
    </PriceBreakdown>
  );
}
