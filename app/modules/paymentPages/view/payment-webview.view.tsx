import { useBack, usePage } from "@/core/page";
import { type Invoice, invoices } from "@/modules/payment/openPaymentPage";
import { openPurchases } from "@/modules/transaction/openOrderLists";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { WebPageView } from "@/ui/documents/WebPageView";
import { useInvoice } from "./useInvoice";

/** Shows the payment provider's page. "Back" leads to the list of purchases, whether the order is paid or not. */
export default function PaymentWebViewPage({ link }: { link: string }) {
  const invoice = invoices.at(usePage());
  useBack(() => {
    openPurchases();
    return true;
  });
  return (
    <>
      <AppTopBar title="Pembayaran" />
      {/* a reloaded page still shows the provider's page, but has lost its invoice */}
      {invoice ? <FollowedPage link={link} invoice={invoice} /> : <WebPageView title="Pembayaran" address={link} />}
    </>
  );
}

/**
 * The provider opens another page after the payment, so the invoice is loaded again when the web page changes. Browsers
 * don't report such a change.
 */
function FollowedPage({ link, invoice }: { link: string; invoice: Invoice }) {
  const { refresh } = useInvoice(invoice);
  return <WebPageView title="Pembayaran" address={link} onVisit={refresh} />;
}
