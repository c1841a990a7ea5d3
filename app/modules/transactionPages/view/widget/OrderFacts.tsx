/*
 * Lays out the rows below an order's status: the invoice, the dates, the link to support and
 * whatever the caller puts above or below them. It keeps no state of its own. The caller works out
 * the automatic ends and whether the order is complete, and the buttons hand over to helpers that
 * open the invoice, copy its number or start a mail. An absent number, buyer or purchase date
 * shows as "-", so the row stays in place.
 */
import ArrowIcon from "icon:caret-right";
import CopyIcon from "icon:copy";
import type { ReactNode } from "react";
import { EndTime } from "@/modules/transaction/EndTime";
import { openInvoice } from "@/modules/transaction/openOrder";
import { type AutomaticEnd, orderDateText } from "@/modules/transaction/orderTimes";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { TextLink } from "@/ui/buttons/TextLink";
import { tapArea } from "@/ui/buttons/tapArea";
import { SectionBand } from "@/ui/content/DividerLine";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { copyWithNotice } from "@/ui/popups/copyWithNotice";
import { openSupportMail } from "@/ui/support";

interface OrderFactsProps {
  order: TransactionModel;
  isPurchase: boolean;
  /** A row above the invoice that says how the goods were sold. */
  above?: ReactNode;
  /**
   * Each entry becomes one row with its label as the React key, so the labels in one list must
   * differ. An empty list adds no rows.
   */
  ends: readonly AutomaticEnd[];
  /** Whether the order is complete. If so, the link to customer support is hidden. */
  isDone: boolean;
  /** Notices for the member. */
  children: ReactNode;
}

/** The facts below the status on an order's page: the invoice, the dates and, for the seller, the buyer. */
export function OrderFacts({ order, isPurchase, above, ends, isDone, children }: OrderFactsProps) {
  // An order can carry two invoice numbers: the buyer's row shows `invoiceNumber`, the seller's
  // row `invoiceToko`. The support mail prefers `invoiceToko` for both sides and takes
  // `invoiceNumber` only if the first is null or undefined.
  const { invoiceNumber, invoiceToko, productOrders, createdAt } = order;
  return (
    <>
      <SectionBand />
      <div className="flex flex-col px-16 py-8">
        {above}
        <InvoiceRow
          number={isPurchase ? invoiceNumber : invoiceToko}
          onOpen={() => openInvoice(order, { isPurchase })}
        />
        {!isPurchase && <LabelValueRow layout="spread" label="Pembeli" value={productOrders?.[0]?.buyerName ?? "-"} />}
        <LabelValueRow layout="spread" label="Tanggal Pembelian" value={orderDateText(createdAt, "longTime") ?? "-"} />
        {ends.map(({ label, time }) => (
          <LabelValueRow key={label} layout="spread" label={label} value={<EndTime>{time}</EndTime>} />
        ))}
        <div className="flex flex-col gap-8 py-4">
          {!isDone && <SupportBar subject={invoiceToko ?? invoiceNumber} />}
          {children}
        </div>
      </div>
      <SectionBand />
    </>
  );
}

/**
 * Treats null and an empty number alike: the text becomes "-", and the copy button and the link
 * both disappear, as there is nothing to copy or open. A long number wraps within its own part of
 * the row and does not squeeze the link.
 */
function InvoiceRow({ number, onOpen }: { number: string | null; onOpen: () => void }) {
  return (
    <div className="flex items-center justify-between gap-12 py-4 text-12 leading-135">
      <span className="flex min-w-0 items-center gap-4 font-medium">
        <span className="min-w-0 break-words">{number || "-"}</span>
        {number && (
          <button
            type="button"
            aria-label="Salin Nomor Invoice"
            onClick={() => copyWithNotice(number, "Invoice berhasil disalin.")}
            className={`shrink-0 ${tapArea}`}
          >
            <CopyIcon className="size-14" />
          </button>
        )}
      </span>
      {number && (
        <span className="shrink-0 text-brand">
          <TextLink standalone onPress={onOpen}>
            Lihat Invoice
          </TextLink>
        </span>
      )}
    </div>
  );
}

/**
 * The subject is null if the order has neither invoice number. `?? undefined` then turns it into
 * an omitted argument for `openSupportMail`.
 */
const SupportBar = ({ subject }: { subject: string | null }) => (
  <button
    type="button"
    onClick={() => openSupportMail(subject ?? undefined)}
    className="flex items-center justify-between rounded-8 bg-success px-12 py-8 text-12 text-white active:opacity-70"
  >
    Mengalami kendala? Hubungi CS
    <ArrowIcon className="size-16" />
  </button>
);
