import { type ReactNode, useEffect, useState } from "react";
import { valueIn } from "@/core/loaded";
import { goToNamedRoute } from "@/core/navigator";
import { useBack, usePage } from "@/core/page";
import { NewUploadsSection } from "@/modules/explore/NewUploadsSection";
import { type Invoice, invoices, isFine } from "@/modules/payment/openPaymentPage";
import { openUnpaidPurchases } from "@/modules/transaction/openOrderLists";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { ButtonPair } from "@/ui/buttons/Button";
import { SectionBand } from "@/ui/content/DividerLine";
import { useCountdown } from "@/ui/countdown";
import { formatDate } from "@/ui/format/dates";
import { formatTimeToPay } from "@/ui/format/timeLeft";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import type { PaymentDetailModel } from "../../paymentDetail.model";
import { useInvoice } from "../useInvoice";
import { PaymentDetailBlock } from "./PaymentDetailBlock";
import { PaymentLogo } from "./PaymentLogo";

interface WaitingPageProps {
  /** The text between hours, minutes and seconds of the remaining time. */
  separator: " " | " | ";
  /** Shows where to send the money, such as the account number. */
  children: (detail: PaymentDetailModel) => ReactNode;
  /**
   * A placeholder with about the same height as `children`, because "Cek Status Bayar" below can be tapped before the
   * invoice is loaded.
   */
  outline: ReactNode;
  /** Returns a function that shows how to pay, or undefined if this can't be shown yet. */
  explain: (detail: PaymentDetailModel) => (() => void) | undefined;
}

/**
 * The page of an order or a fine that waits for a payment from another app or a bank. "Back" leads to the unpaid orders
 * or to the complaints, not to the checkout.
 */
export function WaitingPage(props: WaitingPageProps) {
  const invoice = invoices.at(usePage());
  useEffect(() => {
    if (!invoice) openUnpaidPurchases();
  }, [invoice]);
  return invoice && <Waiting invoice={invoice} {...props} />;
}

function Waiting({ invoice, separator, children, outline, explain }: WaitingPageProps & { invoice: Invoice }) {
  const page = usePage();
  const { detailOrder, refresh, isOver, checkIsPaid } = useInvoice(invoice);
  const [isChecking, setChecking] = useState(false);
  const leave = () => (isFine(invoice) ? goToNamedRoute("center-complaint") : openUnpaidPurchases());
  useBack(() => {
    leave();
    return true;
  });
  const check = async () => {
    setChecking(true);
    const isPaid = await checkIsPaid();
    setChecking(false);
    if (isPaid === false && page.isOnTop) leave();
  };
  const known = valueIn(detailOrder);
  // no instructions after the payment has expired: its account number or QR code can't be used any more
  const openInstructions = known && !isOver ? explain(known) : undefined;
  return (
    <>
      <AppTopBar title="Pembayaran" />
      <PullToRefresh onRefresh={refresh}>
        <LoadedView of={detailOrder} retry={refresh} skeleton={<WaitingForDetail>{outline}</WaitingForDetail>}>
          {(detail) => (
            <>
              <div className="flex items-center justify-between gap-12 px-16 py-12 text-14">
                Batas Akhir Pembayaran
                <span
                  role="timer"
                  className="rounded-4 bg-danger/10 px-8 py-4 font-semibold text-12 text-danger tabular-nums"
                >
                  {isOver || !detail.expiredAt ? (
                    "Expired"
                  ) : (
                    <TimeLeft until={detail.expiredAt} invoice={invoice} separator={separator} />
                  )}
                </span>
              </div>
              <SectionBand />
              {detail.paymentMethodChannel && (
                <div className="flex items-center gap-12 p-16 font-medium text-14">
                  <PaymentLogo method={detail.paymentMethodChannel} />
                  <span className="truncate">{detail.paymentMethodChannel.name}</span>
                </div>
              )}
              <div className="px-16">
                <PaymentDetailBlock detail={detail} invoice={invoice} />
              </div>
              {isOver ? <TooLate invoice={invoice} /> : children(detail)}
            </>
          )}
        </LoadedView>
        <SectionBand />
        <div className="p-16">
          <ButtonPair
            left={{
              label: "Cara Pembayaran",
              variant: "filled",
              enabled: openInstructions !== undefined,
              onPress: () => openInstructions?.(),
            }}
            right={{ label: "Cek Status Bayar", variant: "outlined", loading: isChecking, onPress: check }}
          />
        </div>
        <SectionBand />
        <div className="py-16">
          <NewUploadsSection />
        </div>
      </PullToRefresh>
    </>
  );
}

interface TimeLeftProps extends Pick<WaitingPageProps, "separator"> {
  until: Date;
  invoice: Invoice;
}

/** Shows the remaining time to pay for an order, or the date of the deadline for a fine. */
function TimeLeft({ until, invoice, separator }: TimeLeftProps) {
  const seconds = useCountdown(until);
  return isFine(invoice) ? formatDate(until, "dayMonthTime") : formatTimeToPay(seconds, separator);
}

/** Says that the deadline has passed. An order can't be paid any more, but a fine can. */
const TooLate = ({ invoice }: { invoice: Invoice }) => (
  <p className="m-16 rounded-8 border border-line p-16 text-12 leading-135">
    {isFine(invoice)
      ? "Batas waktu pembayaran sudah lewat. Kamu bisa bayar dendanya lagi dari halaman pesanan."
      : "Batas waktu pembayaran sudah lewat, jadi pesanan ini tidak bisa dibayar lagi."}{" "}
    Kalau kamu sudah membayar, cek statusnya di bawah ini.
  </p>
);

const WaitingForDetail = ({ children }: { children: ReactNode }) => (
  <SkeletonShimmer>
    <div className="flex items-center justify-between px-16 py-12 text-14">
      Batas Akhir Pembayaran
      <SkeletonBox className="h-22 w-90 rounded-4" />
    </div>
    <SectionBand />
    <div className="flex items-center gap-12 p-16">
      <SkeletonBox className="size-32 rounded-4" />
      <SkeletonBox className="h-16 w-160 rounded-4" />
    </div>
    <SkeletonBox className="mx-16 h-52 rounded-8" />
    {children}
  </SkeletonShimmer>
);
