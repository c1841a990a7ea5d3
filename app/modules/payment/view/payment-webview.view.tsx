import { useBack, usePage } from "@/core/page";
import { openPurchases } from "@/modules/transaction/openOrderLists";
import { AppTopBar } from "@/ui/AppTopBar";
import { WebPageView } from "@/ui/WebPageView";
import { type Invoice, invoices } from "../openPaymentPage";
import { useInvoice } from "./useInvoice";

/** The payment provider's own page. Whoever leaves it finds his order among the others, paid or not. */
export default function PaymentWebViewPage({ link }: { link: string }) {
  const invoice = invoices.at(usePage());
  useBack(() => {
    openPurchases();
    return true;
  });
  return (
    <>
      <AppTopBar title="Pembayaran" />
      {/* a reloaded page still shows the bill, but no longer knows whose it is */}
      {invoice ? <FollowedPage link={link} invoice={invoice} /> : <WebPageView title="Pembayaran" address={link} />}
    </>
  );
}

/** The provider leads on to another page once it has the money. */
function FollowedPage({ link, invoice }: { link: string; invoice: Invoice }) {
  const { refresh } = useInvoice(invoice);
  return <WebPageView title="Pembayaran" address={link} onVisit={refresh} />;
}
