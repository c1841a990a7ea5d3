import type { ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/Button";
import { formatRupiah } from "@/ui/format/numbers";
import { LabelValueRow } from "@/ui/LabelValueRow";
import { LoadedView } from "@/ui/LoadedView";
import { SideStatusCard } from "@/ui/SideStatusCard";
import { SkeletonBox, SkeletonShimmer } from "@/ui/SkeletonShimmer";
import { TextLink } from "@/ui/TextLink";
import { showAccountCredentials } from "../transaction/AccountCredentialsSheet";
import { EndTime } from "../transaction/EndTime";
import { openParcelTracking } from "../transaction/openOrder";
import { type OrderBloc, OrderEvent } from "../transaction/order.bloc";
import { isCertifiedOrder } from "../transaction/orderStatus";
import type { TransactionModel } from "../transaction/transaction.model";
import { orderNumber } from "../transaction/transaction.service";
import type { ComplaintChargeModel } from "./complaint.model";
import { confirmReturnAccountItem, openAcceptComplaint, openComplaintReceiptInput } from "./complaintActions";
import { solutionCodes } from "./complaintSolution";
import { complainedLines, complainedProducts } from "./complaintWish";
import { continueFinePayment, fineAmount, hasPendingChargePayment, openFinePayment } from "./fine";
import { type ComplaintStep, orderComplaint } from "./orderComplaint";
import { ReturnStatusChip } from "./ReturnStatusChip";
import { hasTradingData } from "./returnStatus";
import { showComplainedProducts } from "./showComplainedProducts";
import { showReturnedAccount } from "./showReturnedAccount";

/** On the page of an order that somebody complains of: how it shall end, and what is up to the viewer for that. */
export function OrderComplaintCard({ bloc, order }: { bloc: OrderBloc; order: TransactionModel }) {
  const [charge] = useBloc(bloc, (state) => state.complaintCharge);
  return (
    <LoadedView of={charge} retry={() => bloc.add(OrderEvent.renew())} skeleton={<WaitingCard />} failure="section">
      {(charge) => <ComplaintCard shown={{ bloc, order, charge }} />}
    </LoadedView>
  );
}

const WaitingCard = () => (
  <SkeletonShimmer>
    <SkeletonBox className="h-120 rounded-8" />
  </SkeletonShimmer>
);

interface Shown {
  readonly bloc: OrderBloc;
  readonly order: TransactionModel;
  readonly charge: ComplaintChargeModel | null;
}

function ComplaintCard({ shown }: { shown: Shown }) {
  const { bloc, order, charge } = shown;
  const complaint = orderComplaint(order, charge, bloc.key.isPurchase);
  if (!complaint) return null;
  const { solution, hasShares, returned, end, status, isDone, step } = complaint;
  const count = complainedProducts(order).length;
  return (
    <section aria-label="Detail Status Komplain" className="rounded-8 border border-line p-12 text-12 leading-135">
      <h2 className="pb-4 font-medium text-black">Detail Status Komplain</h2>
      {solution && <Row label="Solusi" value={solution} />}
      {count > 0 && (
        <Row
          label="Jumlah"
          value={`${count} Barang`}
          onPress={() => void showComplainedProducts(complainedLines(order))}
        />
      )}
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
      <Row label="Status" value={<ReturnStatusChip isDone={isDone}>{status}</ReturnStatusChip>} />
      {step && <div className="flex flex-col gap-12 pt-12">{steps[step](shown)}</div>}
    </section>
  );
}

const Row = (row: { label: string; value: ReactNode; onPress?: () => void }) => (
  <LabelValueRow layout="spread" {...row} />
);

const steps: Readonly<Record<ComplaintStep, (shown: Shown) => ReactNode>> = {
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
  confirmReplacement: ({ order }) => <Replacement order={order} />,
  inputReceipt: ({ order }) => (
    <Outlined
      label="Input Resi"
      onPress={() => openComplaintReceiptInput(orderNumber(order), { isCertified: isCertifiedOrder(order) })}
    />
  ),
  returnAccount: ({ order, charge }) => (
    <Outlined label="Kirim Credential Akun" onPress={() => charge && showReturnedAccount(order, charge)} />
  ),
  returnItem: ({ order, charge }) => (
    <Outlined label="Konfirmasi Retur Item" onPress={() => charge && confirmReturnAccountItem(order, charge)} />
  ),
  finish: ({ bloc, order }) => (
    <>
      {hasTradingData(order) && (
        <Outlined label="Lihat Akun" onPress={() => showAccountCredentials({ key: bloc.key, order })} />
      )}
      <Button label="Selesaikan Komplain" fullWidth onPress={() => void openAcceptComplaint(order)} />
    </>
  ),
  payFine: ({ order, charge }) => charge && <Fine order={order} charge={charge} />,
};

const Outlined = ({ label, onPress }: { label: string; onPress: () => unknown }) => (
  <Button label={label} variant="outlined" fullWidth onPress={() => void onPress()} />
);

function Fine({ order, charge }: { order: TransactionModel; charge: ComplaintChargeModel }) {
  const isBegun = hasPendingChargePayment(charge);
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
        fullWidth
        onPress={() => void (isBegun ? continueFinePayment(charge) : openFinePayment(orderNumber(order)))}
      />
    </>
  );
}

/** The courier may tell of a parcel later than it comes. */
function Replacement({ order }: { order: TransactionModel }) {
  const id = orderNumber(order);
  const isUnderway = order.complainOfficialStore?.status === 22;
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
      {solutionCodes(order).accepted !== 0 && (
        <Button
          label="Selesaikan Komplain"
          fullWidth
          onPress={() => void openAcceptComplaint(order, { confirmReplacement: true })}
        />
      )}
    </>
  );
}
