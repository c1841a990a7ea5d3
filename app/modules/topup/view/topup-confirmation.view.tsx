/*
 * Shows a purchase for a last check and passes it on to the payment. The purchase is not loaded
 * here but looked up by the open page, where the step before has stored it. While the page is
 * open, the price is compared with the server's, and a change sends the buyer back to choose
 * again.
 */
import { useEffect } from "react";
import { goToNamedRoute, leaveSignal } from "@/core/navigator";
import { usePage } from "@/core/page";
import { beginPayment } from "@/modules/payment/beginPayment";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { SectionBand } from "@/ui/content/DividerLine";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { PriceBreakdown } from "@/ui/content/PriceBreakdown";
import { useRenewal } from "@/ui/loading/useRenewal";
import { pageBody } from "@/ui/pages/pageBody";
import { TopupPicture } from "../TopupPicture";
import { confirmations, type TopupPurchase } from "../topupPurchase";
import { TopupPrice } from "./widget/TopupPrice";

/**
 * Shows the phone credit or data package and its phone number once more before the payment. A reload loses the
 * purchase, and leads back to the choice.
 */
export default function TopupConfirmationPage() {
  const purchase = confirmations.at(usePage());
  // Navigating is a side effect, so it waits until after the render; meanwhile the page renders
  // nothing.
  useEffect(() => {
    if (!purchase) goToNamedRoute("topup-pulsa-checkout");
  }, [purchase]);
  return purchase && <Confirmation purchase={purchase} />;
}

function Confirmation({ purchase }: { purchase: TopupPurchase }) {
  const { product, topup, topupKind, totals } = purchase;
  const { price, discountPrice } = product;
  const page = usePage();
  useRenewal(async () => {
    // a failure doesn't matter: the payment page checks the price again
    const change = await purchase.changes?.(leaveSignal()).catch(() => "");
    // `change` is empty while the price and fee are the same. The check takes time, so the buyer
    // may have moved on to another page by then, where this message would be out of place.
    if (change && page.isOnTop) purchase.onChange?.(change);
  });
  // The rows don't add up to the total: with a price of 10,000, a discounted price of 9,000 and a
  // fee of 500, they show 10,000, 9,000 and 500, while the total is 9,000 + 500 = 9,500. A
  // discount or fee that is null or 0 gets no row.
  return (
    <>
      <AppTopBar title="Konfirmasi Pesanan" />
      <div className={`${pageBody} gap-16 py-16`}>
        <div className="mx-16 flex items-center gap-12 rounded-8 border border-line p-12">
          <TopupPicture type={topupKind === "pulsa" ? "pulsa" : "data_package"} path={null} className="size-45" />
          <div className="flex min-w-0 flex-col gap-6">
            <h2 className="font-semibold text-12 leading-135">{product.name}</h2>
            <TopupPrice product={product} inLine />
          </div>
        </div>
        <section aria-label="Tujuan" className="px-16">
          {topup.recipient.map((fact) => (
            <LabelValueRow key={fact.label} layout="spread" {...fact} />
          ))}
        </section>
        <SectionBand />
        <div className="px-16">
          <PriceBreakdown
            rows={[
              { label: "Harga", amount: price },
              // the marketplace wants the discounted price here, not the amount saved
              ...(discountPrice ? [{ label: "Discount", amount: discountPrice }] : []),
              ...(topup.fee ? [{ label: "Fee Velunda", amount: topup.fee }] : []),
            ]}
          />
        </div>
      </div>
      <TotalBar
        label="Total Pembayaran"
        total={totals.total}
        button={{ label: "Pembayaran", onPress: () => beginPayment(purchase) }}
      />
    </>
  );
}
