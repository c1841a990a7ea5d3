/*
 * Shows a parcel's number with a copy button and, depending on the order, its driver, a link to
 * the tracking page and a note about the automatic booking. The card loads nothing itself: the
 * caller supplies the order, the number and the loading state of the driver's booking. Each
 * optional part has its own condition, so one can be missing without affecting the others.
 */
import CopyIcon from "icon:copy";
import { type Loaded, valueIn } from "@/core/loaded";
import { openTracking } from "@/modules/transaction/openOrder";
import type { GoSendTrackingModel } from "@/modules/transaction/tracking.model";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { TextLink } from "@/ui/buttons/TextLink";
import { tapArea } from "@/ui/buttons/tapArea";
import { DividerLine } from "@/ui/content/DividerLine";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { copyWithNotice } from "@/ui/popups/copyWithNotice";
import { type Driver, sameDayDriver } from "../../liveTracking";
import type { ParcelNumber } from "../../shippingDetails";
import { NoPhoto } from "./LiveTracking";

interface ReceiptNumberProps {
  order: TransactionModel;
  /**
   * Passed on to openTracking; nothing shown on the card depends on it.
   */
  isPurchase: boolean;
  /**
   * If its text is null, the card shows "-" and leaves out the copy button.
   */
  number: ParcelNumber;
  /** The motorcycle that delivers the parcel; null for other couriers. */
  driver: Loaded<GoSendTrackingModel> | null;
}

/** Shows the receipt number or the booking code of a parcel, with a link to more details. */
export function ReceiptNumberCard({ order, isPurchase, number: { text, isBooking }, driver }: ReceiptNumberProps) {
  // Has a value only when a booking is available. Until then just the driver line is left out, so
  // the number can be read and copied without waiting for the driver.
  const booking = valueIn(driver);
  // Names the number in the copy button's label and in the notice, for example "Kode Booking
  // Berhasil Disalin." The visible caption stays "Nomor Resi" in both cases.
  const name = isBooking ? "Kode Booking" : "No. Resi";
  return (
    <div className="flex flex-col gap-8 rounded-8 border border-line p-12 text-12 leading-135">
      {booking && <DriverLine driver={sameDayDriver(booking)} />}
      <div className="flex items-center justify-between gap-12">
        <div className="flex min-w-0 flex-col gap-4">
          <span className="text-ink-300">Nomor Resi</span>
          <span className="flex items-center gap-8 font-medium text-brand">
            <span className="min-w-0 break-all">{text ?? "-"}</span>
            {text && (
              <button
                type="button"
                aria-label={`Salin ${name}`}
                onClick={() => copyWithNotice(text, `${name} Berhasil Disalin.`)}
                className={`shrink-0 ${tapArea}`}
              >
                <CopyIcon className="size-16" />
              </button>
            )}
          </span>
        </div>
        {order.courierCode && (
          <span className="shrink-0 text-brand">
            <TextLink standalone onPress={() => openTracking(order, { isPurchase })}>
              Lihat Detail
            </TextLink>
          </span>
        )}
      </div>
      {isBooking && (
        <SideStatusCard type="success">
          <span className="text-ink-300">
            Ini merupakan <strong className="font-semibold">AWB Otomatis. </strong>Sudah tidak perlu membayar ongkos
            pengiriman ke pihak kurir.
          </span>
        </SideStatusCard>
      )}
    </div>
  );
}

/**
 * Contains its own divider, so that the driver and the line below appear and disappear together.
 * Unlike DriverCard, it shows no phone number and has no buttons.
 */
const DriverLine = ({ driver: { name, photo, plate } }: { driver: Driver }) => (
  <>
    <div className="flex items-center gap-12">
      <NetworkAvatar url={photo} size={48} fallback={<NoPhoto />} />
      <div className="flex min-w-0 flex-col gap-4">
        <span className="truncate font-semibold">{name}</span>
        <span className="text-10">{plate}</span>
      </div>
    </div>
    <DividerLine />
  </>
);
