import MoreIcon from "icon:caret-down";
import LessIcon from "icon:caret-up";
import { useState } from "react";
import { formatRupiah } from "@/ui/format/numbers";
import { LabelValueRow } from "@/ui/LabelValueRow";
import { SideStatusCard } from "@/ui/SideStatusCard";
import { effectiveComplainAction, solutionCodes, solutions } from "../../complaintSolution";
import type { ComplaintFacts } from "../../complaintTalk";
import { complainedLines, complainedProducts } from "../../complaintWish";
import { ReturnStatusChip } from "../../ReturnStatusChip";
import { complaintReturnStatusLabel } from "../../returnStatus";
import { ComplaintOrderProductCard, showComplainedProducts } from "../../showComplainedProducts";

/** What the complaint is about, where it stands on demand, and how to talk about it. */
export function ComplaintHead({ about, isBuyer }: { about: ComplaintFacts; isBuyer: boolean }) {
  const [isDetailExpanded, setDetailExpanded] = useState(false);
  const Chevron = isDetailExpanded ? LessIcon : MoreIcon;
  const product = about.order.productOrders?.[0];
  return (
    <div className="flex flex-col gap-12 p-16">
      {product && <ComplaintOrderProductCard line={product} />}
      <section className="rounded-8 border border-line bg-white px-12 text-12 leading-135">
        <button
          type="button"
          aria-expanded={isDetailExpanded}
          onClick={() => setDetailExpanded(!isDetailExpanded)}
          className="flex w-full items-center justify-between py-12 text-left font-medium"
        >
          Detail Status Komplain
          <Chevron className="size-16" />
        </button>
        {isDetailExpanded && (
          <div className="border-line border-t py-8">
            <StatusRows about={about} isBuyer={isBuyer} />
          </div>
        )}
      </section>
      <SideStatusCard type="warning">
        Dilarang memberikan atau meminta informasi pribadi (alamat, no hp, email, ig, dll). Apabila melanggar, proses
        komplain tidak akan diterima dan hangus. Silahkan berdiskusi dengan sopan & jangan berkata kasar.
      </SideStatusCard>
    </div>
  );
}

function StatusRows({ about: { order, charge, types }, isBuyer }: { about: ComplaintFacts; isBuyer: boolean }) {
  const code = solutionCodes(order).detailSolutionCode;
  const isSolution = code === solutions.fullRefund || code === solutions.priceReduction;
  const isRefund = effectiveComplainAction(order) === solutions.fullRefund;
  const isReturning =
    isSolution && order.recomplainApprovedAt !== null && order.complainAction === solutions.fullRefund;
  const complained = complainedProducts(order);
  const status = charge?.status ?? null;
  return (
    <>
      {isSolution ? (
        <Row label="Solusi" value={isRefund ? "Full Refund" : "Pengurangan Harga"} />
      ) : (
        <Row label="Komplain" value={types.find(({ id }) => id === order.complainAction)?.name ?? ""} />
      )}
      {complained.length > 0 && (
        <Row
          label="Jumlah"
          value={`${complained.length} Barang`}
          onPress={() => showComplainedProducts(complainedLines(order))}
        />
      )}
      {isSolution && charge && charge.amountFeePcs !== 0 && (
        <Row
          label="Status"
          value={
            <ReturnStatusChip isDone={status === 14}>
              {isRefund
                ? complaintReturnStatusLabel(isReturnStep(status) ? status : null, { isPurchase: isBuyer })
                : "Menunggu Konfirmasi Seller"}
            </ReturnStatusChip>
          }
        />
      )}
      {isSolution && (!isRefund || isReturning) && (
        <>
          <Row label="Dana ke Pembeli" value={formatRupiah(order.totalReturnBuyer)} />
          <Row label="Dana ke Penjual" value={formatRupiah(order.totalReturnSeller)} />
        </>
      )}
      {isReturning && (
        <>
          <Row label="Alamat Retur" value={charge?.address ?? "-"} />
          <Row label="Penerima Retur" value={charge?.receiver ?? "-"} />
          <Row label="Kurir Retur" value={charge?.courierName ?? "-"} />
          <Row label="Resi Retur" value={charge?.receiptNumber ?? "-"} />
          {charge?.expire && (
            <Row
              label={status === 13 ? "Selesai Otomatis" : "Batal Otomatis"}
              value={<span className="text-alert">{charge.expire}</span>}
            />
          )}
        </>
      )}
    </>
  );
}

/** The steps that goods take back to their seller; the order's page also tells those of other goods. */
const isReturnStep = (status: number | null) => status !== null && status >= 10 && status <= 14;

const Row = (row: { label: string; value: React.ReactNode; onPress?: () => void }) => (
  <LabelValueRow layout="spread" {...row} />
);
