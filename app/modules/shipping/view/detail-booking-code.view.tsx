/*
 * Shows the booking code of one order as a barcode and as text, and lets the seller enlarge, copy
 * or replace it. `ShippingPage` hands the order to the print button in `actions` and to the page
 * body, which passes the code on to the two cards. Replacing the code goes through
 * `openReceiptInput`, whose result decides whether this page closes.
 */
import CopyIcon from "icon:copy";
import ZoomIcon from "icon:magnifying-glass-plus";
import PrintIcon from "icon:printer";
import { pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { openReceiptInput, openShippingLabel } from "@/modules/transaction/openOrder";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { BulletList } from "@/ui/content/BulletList";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { Barcode } from "@/ui/documents/Barcode";
import { pageBody } from "@/ui/pages/pageBody";
import { copyWithNotice } from "@/ui/popups/copyWithNotice";
import { ShippingPage } from "./widget/ShippingPage";

/**
 * Shows the booking code that the courier scans when picking up the parcel. The receipt number is then saved
 * automatically.
 */
export default function BookingCodeView({ transaction_id: id }: { transaction_id: number }) {
  const page = usePage();
  // Waits for the receipt input to end. If it ends with `undefined`, no receipt number was saved,
  // and this page stays open so that the seller can go on using the code.
  const typeReceipt = async (order: TransactionModel) => {
    // with a receipt number, the parcel is on its way, and the booking code is no longer needed
    if ((await openReceiptInput(orderNumber(order))) !== undefined) page.close();
  };
  // The order may have no booking code. `BookingCodeCard` accepts null and shows a dash, while
  // `BarcodeCard` takes only a string and therefore gets a fallback here.
  return (
    <ShippingPage
      title="Detail Kode Booking"
      id={id}
      actions={(order) => (
        <button
          type="button"
          aria-label="Print Label Pengiriman"
          onClick={() => openShippingLabel(order)}
          className={tapArea}
        >
          <PrintIcon className="size-24" />
        </button>
      )}
    >
      {(order) => (
        <>
          <div className={`${pageBody} gap-20 p-16`}>
            <BarcodeCard code={order.bookingCode ?? ""} />
            <BookingCodeCard code={order.bookingCode} />
            <div className="text-12">
              <BulletList items={notes} />
            </div>
          </div>
          <BottomActionBar>
            <div className="flex flex-col gap-12">
              <SideStatusCard type="warning">
                Pesanan ini menggunakan AWB Otomatis. Apabila ada pergantian kurir, biaya ditanggung sepenuhnya oleh
                penjual.
              </SideStatusCard>
              <Button label="Ganti Resi Manual" variant="outlined" onPress={() => typeReceipt(order)} />
            </div>
          </BottomActionBar>
        </>
      )}
    </ShippingPage>
  );
}

/**
 * Declared below the component that uses it. This works because the component reads it when it
 * renders, after the whole module has been evaluated.
 */
const notes = [
  "Resi akan otomatis terinput maksimal 1x24 jam setelah kode booking di-scan atau di-input oleh petugas kurir.",
  "Lakukan cek berkala untuk memastikan pesanan dalam pengiriman.",
];

/**
 * Draws the barcode in a box of fixed size. If there is a code, a button in the corner opens
 * `LargeBarcode` as a sheet of its own; without a code there is nothing to enlarge, and the button
 * is left out.
 */
function BarcodeCard({ code }: { code: string }) {
  // The card is `relative` because the zoom button is placed with `absolute`. Without it, the
  // button would move to the corner of some element further out.
  return (
    <div className="relative flex justify-center rounded-8 border border-line px-16 py-32">
      <div className="h-80 w-200">
        <Barcode text={code} label={`Barcode ${code}`} />
      </div>
      {code && (
        <button
          type="button"
          aria-label="Perbesar"
          onClick={() => pushSheet("barcode", () => <LargeBarcode code={code} />, "Barcode")}
          className="absolute top-0 right-0 p-8 text-brand"
        >
          <ZoomIcon className="size-24" />
        </button>
      )}
    </div>
  );
}

/** The barcode on a white page of its own, for scanners that can't read the small barcode. */
const LargeBarcode = ({ code }: { code: string }) => (
  <div className="flex size-full lights-up flex-col bg-white">
    <AppTopBar />
    <div className="flex flex-1 flex-col items-center justify-center gap-16 px-28 pb-56 font-medium text-16">
      <div className="h-200 w-full">
        <Barcode text={code} label={`Barcode ${code}`} />
      </div>
      {code}
    </div>
  </div>
);

/**
 * Shows the code as text, for staff who type it in instead of scanning it. For null it shows a
 * dash and no copy button, so `copyWithNotice` is called only with a real code.
 */
function BookingCodeCard({ code }: { code: string | null }) {
  // `min-w-0` and `break-all` belong together: they let a long code without spaces wrap inside its
  // column. Otherwise it could push the copy button out of the row.
  return (
    <div className="flex flex-col gap-20">
      <div className="flex items-center justify-between gap-12 rounded-8 border border-line p-12 text-12 leading-135">
        <div className="flex min-w-0 flex-col gap-4">
          <span className="text-ink-300">Kode Booking</span>
          <span className="break-all font-medium text-14">{code ?? "-"}</span>
        </div>
        {code && (
          <button
            type="button"
            aria-label="Salin Kode Booking"
            onClick={() => copyWithNotice(code, "Kode Booking Berhasil Disalin.")}
            className={`shrink-0 text-brand ${tapArea}`}
          >
            <CopyIcon className="size-20" />
          </button>
        )}
      </div>
      <SideStatusCard type="warning">
        Tunjukan barcode atau kode booking ini kepada petugas yang melakukan pickup paket. Kode booking ini hanya
        berfungsi kepada petugas pickup paket.
      </SideStatusCard>
    </div>
  );
}
