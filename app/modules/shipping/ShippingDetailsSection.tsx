/*
 * Shows the sender, courier, recipient and address of one order, and adds parts that depend on who
 * looks and how far the order is. The side comes from the bloc's key, the driver and the complaint
 * charge from its state, and the rest from the order. While a seller still has to send the parcel,
 * `mustShip` brings up the guide and the notices, and the label link if there is a booking. The
 * return details need a loaded charge whose fine counts as paid.
 */
import PrintIcon from "icon:printer";
import { useEffect, useRef } from "react";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { isFinePaid } from "@/modules/complaint/orderComplaint";
import type { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { isGoSendCourier } from "@/modules/transaction/courierKind";
import { openShippingLabel } from "@/modules/transaction/openOrder";
import type { OrderBloc } from "@/modules/transaction/order.bloc";
import { statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { tapArea } from "@/ui/buttons/tapArea";
import { DashedBorder } from "@/ui/content/DashedBorder";
import { SectionBand } from "@/ui/content/DividerLine";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { addressLines, parcelNumber, recipientLines } from "./shippingDetails";
import { showShippingGuide } from "./showShippingGuide";
import { ReceiptNumberCard } from "./view/widget/ReceiptNumberCard";

/** The section about shipping on the page of an order, with details such as the courier and the recipient. */
export function ShippingDetailsSection({ bloc, order }: { bloc: OrderBloc; order: TransactionModel }) {
  // True for the buyer and false for the seller. Both see the same section, but the recipient's
  // name and the parcel's number depend on the side.
  const { isPurchase } = bloc.key;
  const [driver] = useBloc(bloc, (state) => state.trackingGoSend);
  const [charge] = useBloc(bloc, (state) => valueIn(state.complaintCharge));
  // Null if there is no number to show, such as for a cancelled order; the card is then left out.
  // A seller who waits for a booked courier gets the booking code here instead of the receipt
  // number.
  const number = parcelNumber(order, isPurchase);
  // A buyer never gets the parts for sending, even while the order waits for delivery.
  const mustShip = !isPurchase && statusOf(order) === "waitDelivery";
  useShippingGuide(order, mustShip);
  return (
    <>
      <SenderInfoCard phone={order.sellerPhone} />
      <SectionBand />
      <section aria-label="Detail Pengiriman" className="flex flex-col gap-12 p-16">
        <div className="flex items-center justify-between gap-12">
          <h2 className="font-semibold text-14">Detail Pengiriman</h2>
          {mustShip && order.isKiriminAja === 1 && order.bookingCode && <LabelLink order={order} />}
        </div>
        {number && <ReceiptNumberCard order={order} isPurchase={isPurchase} number={number} driver={driver} />}
        <ShippingRows order={order} isPurchase={isPurchase} />
        {mustShip && <ShippingNotices />}
        {charge && isFinePaid(charge) && <ReturnShippingDetail charge={charge} />}
      </section>
    </>
  );
}

/** Calls `showShippingGuide` once each time the seller opens the page of an order that has to be sent. */
function useShippingGuide(order: TransactionModel, mustShip: boolean) {
  // A ref and not state, because setting it need not draw the page again. It lasts as long as the
  // page is mounted, so a renewed `order` object runs the effect again without a second guide.
  const isShown = useRef(false);
  useEffect(() => {
    // The flag is set only after this check. An order that starts to wait for delivery while the
    // page is open therefore still gets its guide.
    if (!mustShip || isShown.current) return;
    isShown.current = true;
    void showShippingGuide(order);
  }, [mustShip, order]);
}

/**
 * The name is the same for all orders, and only the phone number comes from the order. Without a
 * phone number, the name takes the full width.
 */
function SenderInfoCard({ phone }: { phone: string | null }) {
  return (
    <section aria-label="Info Pengirim" className="flex flex-col gap-12 p-16">
      <h2 className="font-semibold text-14">Info Pengirim</h2>
      <div className="flex divide-x divide-line rounded-8 border border-line pt-8 *:flex-1 *:px-12">
        <LabelValueRow layout="stacked" label="Nama" value="Velunda" />
        {phone && <LabelValueRow layout="stacked" label="Nomor Hp" value={phone} />}
      </div>
    </section>
  );
}

/**
 * The caller shows this link only to a seller who must ship, and only if `isKiriminAja` is 1 and
 * the order has a booking code.
 */
const LabelLink = ({ order }: { order: TransactionModel }) => (
  <button
    type="button"
    onClick={() => openShippingLabel(order)}
    className={`flex items-center gap-4 font-medium text-12 text-brand ${tapArea}`}
  >
    Print Label Pengiriman
    <PrintIcon className="size-14" />
  </button>
);

function ShippingRows({ order, isPurchase }: { order: TransactionModel; isPurchase: boolean }) {
  // The sender's courier goes before the order's own courier, for the code and the name alike.
  // With `courierCode` "jne:reg" and `senderCourierCode` "gosend:instant", the check for same-day
  // delivery gets "gosend:instant". Only null or undefined falls back; an empty string does not.
  const { courierCode, courierName, senderCourierCode, senderCourierName } = order;
  const isSameDay = isGoSendCourier(senderCourierCode ?? courierCode);
  return (
    <div className="flex flex-col divide-y divide-line rounded-8 border border-line px-12 *:py-8">
      <div>
        <LabelValueRow
          layout="column"
          label="Kurir"
          value={senderCourierName ?? courierName ?? "-"}
          onPress={isSameDay ? () => void pushNamedRoute("courier-info") : undefined}
        />
        <LabelValueRow layout="column" label="Penerima" value={<Lines of={recipientLines(order, isPurchase)} />} />
      </div>
      <div>
        <LabelValueRow layout="column" label="Alamat" value={<Lines of={addressLines(order)} />} />
      </div>
    </div>
  );
}

/** The shipping details of goods that are returned because of a complaint. */
function ReturnShippingDetail({ charge }: { charge: ComplaintChargeModel }) {
  // Each missing field gets its own dash, so a receiver "Budi" without a phone number reads "Budi
  // -".
  const { courierName, receiptNumber, receiver, phone, address } = charge;
  return (
    <DashedBorder>
      <section aria-label="Detail Pengiriman Retur" className="flex flex-col gap-4 p-12">
        <h3 className="font-semibold text-12">Detail Pengiriman Retur</h3>
        <div>
          <LabelValueRow layout="column" label="Kurir" value={courierName ?? "-"} />
          <LabelValueRow layout="column" label="No. Resi" value={receiptNumber ?? "-"} />
          <LabelValueRow layout="column" label="Penerima" value={`${receiver ?? "-"} ${phone ?? "-"}`} />
          <LabelValueRow layout="column" label="Alamat" value={address ?? "-"} />
        </div>
      </section>
    </DashedBorder>
  );
}

/**
 * The class `whitespace-pre-line` keeps the line breaks visible. Without it, the browser would
 * show them as spaces and run the lines together.
 */
const Lines = ({ of: lines }: { of: readonly string[] }) => (
  <span className="whitespace-pre-line font-medium">{lines.join("\n")}</span>
);

/**
 * Fixed texts for a seller who must ship. The first says that the seller bears the price
 * difference after a change of courier, the second that the label must be printed before a pickup
 * is requested.
 */
const ShippingNotices = () => (
  <>
    <SideStatusCard type="warning">
      <strong className="font-medium">Perhatian!</strong>
      <p>
        Apabila kurir yang dipilih buyer tidak tersedia di area kamu, silakan gunakan kurir pilihanmu. Selisih harga
        pergantian kurir ditanggung penuh oleh seller.
      </p>
    </SideStatusCard>
    <SideStatusCard type="success">
      <strong className="font-medium">Informasi!</strong>
      <p>Cetak label pengiriman terlebih dahulu sebelum melakukan request pickup.</p>
    </SideStatusCard>
  </>
);
