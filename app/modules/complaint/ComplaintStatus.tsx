/*
 * Shows how a complaint stands and what the viewer can do next, in parts that a page puts
 * together. `ComplaintRows` lists the facts from the order and the complaint, and `LiveStatus`
 * repeats the status for screen readers. `NextStep` looks up the complaint's step in `steps` and
 * draws the buttons for it. The buttons pass the order or its charge on to functions that open the
 * matching page or sheet.
 */
import type { ReactNode } from "react";
import { showAccountCredentials } from "@/modules/transaction/AccountCredentialsSheet";
import type { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { EndTime } from "@/modules/transaction/EndTime";
import { openParcelTracking } from "@/modules/transaction/openOrder";
import { isCertifiedOrder } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { type OrderKey, orderNumber } from "@/modules/transaction/transaction.service";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { formatRupiah } from "@/ui/format/numbers";
import { complainedGoods, complainedProducts } from "./complainedGoods";
import { confirmReturnAccountItem, openAcceptComplaint, openComplaintReceiptInput } from "./complaintActions";
import { acceptableSolution } from "./complaintSolution";
import { continueFinePayment, fineAmount, openFinePayment, useIsFineBegun } from "./fine";
import type { ComplaintStep, OrderComplaint } from "./orderComplaint";
import { hasTradingData, returnStepOf } from "./returnStatus";
import { showComplainedProducts } from "./showComplainedProducts";
import { showReturnedAccount } from "./showReturnedAccount";

/** A complaint, and whether buyer or seller views it. */
export interface ShownComplaint {
  readonly key: OrderKey;
  readonly order: TransactionModel;
  /**
   * Can be null. The steps that need it then do nothing on a tap, or draw nothing at all.
   */
  readonly charge: ComplaintChargeModel | null;
}

/** The details of a complaint, such as its solution and status, for its own page and for the page of its order. */
export function ComplaintRows({ order, complaint }: { order: TransactionModel; complaint: OrderComplaint | null }) {
  // A line without a quantity counts as one piece: quantities of 2 and null make 3. The sum is 0
  // if there are no complained products, and the row is then left out.
  const pieces = complainedProducts(order).reduce((sum, { qty }) => sum + (qty ?? 1), 0);
  return (
    <>
      {complaint?.solution && <Row label="Solusi" value={complaint.solution} />}
      {pieces > 0 && (
        <Row label="Jumlah" value={`${pieces} Barang`} onPress={() => showComplainedProducts(linesOf(order))} />
      )}
      {complaint && <CourseRows order={order} complaint={complaint} />}
    </>
  );
}

/** Returns the order's lines that the complaint is about, or all lines if these can't be identified. */
function linesOf(order: TransactionModel): readonly TransactionModel[] {
  // An empty list is truthy in JavaScript, so the length decides whether to fall back to all
  // lines. An order without lines gives an empty list.
  const goods = complainedGoods(order);
  return goods.length ? goods.map(({ line }) => line) : (order.productOrders ?? []);
}

function CourseRows({ order, complaint }: { order: TransactionModel; complaint: OrderComplaint }) {
  // The status row is there for every complaint, while the others depend on how far it has come.
  // Once there is a return, its four rows appear together, with "-" for each detail that is still
  // unknown.
  const { hasShares, returned, end, status, isDone } = complaint;
  return (
    <>
      {hasShares && (
        <>
          <Row label="Dana ke Pembeli" value={formatRupiah(order.totalReturnBuyer)} />
          <Row label="Dana ke Penjual" value={formatRupiah(order.totalReturnSeller)} />
        </>
      )}
      {returned && (
        <>
          <Row label="Alamat Retur" value={returned.address ?? "-"} />
          <Row label="Penerima Retur" value={returned.receiver ?? "-"} />
          <Row label="Kurir Retur" value={returned.courierName ?? "-"} />
          <Row label="Resi Retur" value={returned.receiptNumber ?? "-"} />
        </>
      )}
      {end && <Row label={end.label} value={<EndTime>{end.time}</EndTime>} />}
      <Row label="Status" value={<ComplaintStatusChip isDone={isDone}>{status}</ComplaintStatusChip>} />
    </>
  );
}

/**
 * Announces each change of the status or the deadline to screen readers. Must stay mounted: only changes inside an
 * existing element are announced.
 */
export const LiveStatus = ({ complaint }: { complaint: OrderComplaint | null }) => (
  <p role="status" className="sr-only">
    {complaint && `Status Komplain: ${complaint.status}.`}
    {complaint?.end && ` ${complaint.end.label}: ${complaint.end.time}.`}
  </p>
);

/**
 * The negative margin takes back part of the padding, so that the chip adds less height to its row
 * than its own size.
 */
const ComplaintStatusChip = ({ isDone, children }: { isDone: boolean; children: ReactNode }) => (
  <span
    className={`-my-2 inline-block rounded-8 px-6 py-4 font-medium text-10 ${isDone ? "bg-done/10 text-done" : "bg-amber/15 text-alert"}`}
  >
    {children}
  </span>
);

/**
 * Gives rows elsewhere the same layout as the rows of a complaint. A row without `onPress` only
 * shows its value.
 */
export const Row = (row: { label: string; value: ReactNode; onPress?: () => void }) => (
  <LabelValueRow layout="spread" {...row} />
);

/** Shows the viewer's next step, or a button to track a parcel. */
export const NextStep = ({ step, shown }: { step: ComplaintStep; shown: ShownComplaint }) => (
  <div className="flex flex-col gap-12 pt-12">{steps[step](shown)}</div>
);

/**
 * The `Record` type demands an entry for each `ComplaintStep`, so a new step doesn't compile until
 * it is handled here. `NextStep` calls the entries as plain functions, not as components. They
 * must not use hooks themselves, because the entry that is called can change between renders.
 */
const steps: Readonly<Record<ComplaintStep, (shown: ShownComplaint) => ReactNode>> = {
  // The last argument tells which of the order's parcels to track. Apart from their labels, the
  // three tracking steps differ only in this.
  charge: ({ order }) => (
    <Outlined label="Lacak Pengiriman" onPress={() => openParcelTracking(orderNumber(order), "charge")} />
  ),
  return: ({ order }) => (
    <Outlined label="Lacak Pengiriman Retur" onPress={() => openParcelTracking(orderNumber(order), "return")} />
  ),
  replacement: ({ order }) => (
    <Outlined
      label="Lacak Pengiriman Barang Pengganti"
      onPress={() => openParcelTracking(orderNumber(order), "replacement")}
    />
  ),
  // Has more to show than a single button, so it gets its own component.
  confirmReplacement: ({ order }) => <Replacement order={order} />,
  // Passes on whether the order is certified, since the receipt page gets only the order number
  // otherwise.
  inputReceipt: ({ order }) => (
    <Outlined
      label="Input Resi"
      onPress={() => openComplaintReceiptInput(orderNumber(order), { isCertified: isCertifiedOrder(order) })}
    />
  ),
  // The button shows even without a charge, but a tap then does nothing. The same goes for
  // `returnItem`.
  returnAccount: ({ order, charge }) => (
    <Outlined label="Kirim Credential Akun" onPress={() => charge && showReturnedAccount(order, charge)} />
  ),
  returnItem: ({ order, charge }) => (
    <Outlined label="Konfirmasi Retur Item" onPress={() => charge && confirmReturnAccountItem(order, charge)} />
  ),
  // Lets the buyer look at the account once more before finishing, if the order has trading data.
  finish: ({ key, order }) => (
    <>
      {hasTradingData(order) && <Outlined label="Lihat Akun" onPress={() => showAccountCredentials({ key, order })} />}
      <Button label="Selesaikan Komplain" onPress={() => void openAcceptComplaint(order)} />
    </>
  ),
  // Without a charge there is no fine to show, so nothing is drawn. `Fine` is a component because
  // it calls a hook, which an entry of `steps` must not do.
  payFine: ({ order, charge }) => charge && <Fine order={order} charge={charge} />,
};

/**
 * `onPress` may return anything, including a promise. The result is dropped here, so the actions
 * have to deal with their own failures.
 */
const Outlined = ({ label, onPress }: { label: string; onPress: () => unknown }) => (
  <Button label={label} variant="outlined" onPress={() => void onPress()} />
);

function Fine({ order, charge }: { order: TransactionModel; charge: ComplaintChargeModel }) {
  // Decides both the label and the action, so that these always match. A payment that has begun is
  // continued from the charge, while a new one is opened with the order number.
  const isBegun = useIsFineBegun(charge);
  return (
    <>
      <SideStatusCard type="warning">
        <span className="text-ink-300">
          Buyer akan mengirimkan barang kembali kepada kamu setelah kamu membayar denda sebesar{" "}
          <strong className="font-medium text-ink">{formatRupiah(fineAmount(charge))}</strong>
        </span>
      </SideStatusCard>
      <Button
        label={isBegun ? "Lanjut Bayar" : "Bayar Denda"}
        onPress={() => void (isBegun ? continueFinePayment(charge) : openFinePayment(orderNumber(order)))}
      />
    </>
  );
}

/** The buyer can already confirm a replacement that is still on its way: the courier may report its arrival late. */
function Replacement({ order }: { order: TransactionModel }) {
  const id = orderNumber(order);
  // Chooses only the text. Any step other than "replacing" reads as if the replacement has
  // arrived, and both tracking links stay in either case.
  const isUnderway = returnStepOf(order.complainOfficialStore) === "replacing";
  // The button depends on an acceptable solution, not on the arrival. `confirmReplacement` tells
  // `openAcceptComplaint` that a replacement is being confirmed, which the `finish` step leaves
  // out.
  return (
    <>
      <SideStatusCard type="success">
        <p>
          {isUnderway
            ? "Barang pengganti sedang dalam pengiriman. Kamu bisa lihat riwayat pengiriman:"
            : "Barang pengganti telah sampai di kamu. Kamu tetap bisa lihat riwayat pengiriman:"}
        </p>
        <ul className="flex flex-col gap-12 pt-12 pb-4 text-brand">
          <li>
            <TextLink standalone onPress={() => openParcelTracking(id, "return")}>
              Riwayat Pengiriman Retur
            </TextLink>
          </li>
          <li>
            <TextLink standalone onPress={() => openParcelTracking(id, "replacement")}>
              Riwayat Pengiriman Barang Pengganti
            </TextLink>
          </li>
        </ul>
      </SideStatusCard>
      {acceptableSolution(order) !== null && (
        <Button
          label="Selesaikan Komplain"
          onPress={() => void openAcceptComplaint(order, { confirmReplacement: true })}
        />
      )}
    </>
  );
}
