/*
 * Offers three ways to call off an order, which all end in `cancel`: a last question, then one
 * event to the order's bloc. A plain cancellation sends the reason straight from the reason sheet.
 * A rejection first hands its reason to the terms sheet, and a one-sided cancellation starts there
 * with a fixed reason. The sheet that sends also watches the bloc's `cancelling` state for the
 * outcome. Callers wait for the confirmation text, and `undefined` means that nothing was
 * confirmed.
 */
import type { ReactNode } from "react";
import { isLoading } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { settings } from "@/core/settings";
import { useBloc } from "@/core/useBloc";
import { ReasonSheet } from "@/modules/reason/ReasonSheet";
import { type GivenReason, ReasonDeletionModel } from "@/modules/reason/reason.model";
import { type OrderBloc, OrderEvent } from "@/modules/transaction/order.bloc";
import { type ShownOrder, useOrderForm } from "@/modules/transaction/useOrderForm";
import { ButtonPair } from "@/ui/buttons/Button";
import { TermsLink } from "@/ui/forms/terms";
import { useFormResult } from "@/ui/forms/useFormResult";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/*
 * The bottom sheets that cancel an order. Each one closes when the server confirms. After a refusal, it stays open and
 * keeps everything that was typed.
 */

/**
 * Lets the member cancel an order. A certified store has to agree first if the buyer cancels. Buyers and sellers choose
 * from different reasons.
 */
export function showCancelOrderSheet(shown: ShownOrder) {
  return showBottomSheetView<string>(() => <CancelOrderSheet shown={shown} />);
}

/** Lets the seller reject an order, with a reason. */
export function showRejectOrderSheet(shown: ShownOrder) {
  return showBottomSheetView<string>(() => <RejectOrderSheet shown={shown} />);
}

/**
 * Lets the seller of a game account or item cancel the order. There is only one reason, so the seller doesn't choose.
 */
export function showOneSidedCancelSheet(shown: ShownOrder) {
  // This has the same shape as a reason picked in the reason sheet, so the steps that follow need
  // no special case for it.
  const reason = ReasonDeletionModel({ id: 3, name: "Batalkan sepihak" });
  return showCancelTermsSheet(shown, { reason, customReason: "" });
}

function CancelOrderSheet({ shown }: { shown: ShownOrder }) {
  const bloc = useOrderForm(shown);
  // The sheet has to watch the same bloc that it sends to, or it would miss the answer to its own
  // request.
  const sending = useCancelling(bloc);
  return (
    <ReasonSheet
      title="Batalkan Pesanan?"
      reasonType={shown.key.isPurchase ? "order-cancel" : "transaction-seller"}
      hint="Pilih Kategori"
      pickerTitle="Pilih Alasan Batal"
      button={{ label: "Batalkan Transaksi", loading: sending, onPress: (cancellation) => cancel(bloc, cancellation) }}
    />
  );
}

function RejectOrderSheet({ shown }: { shown: ShownOrder }) {
  const page = usePage();
  // The terms sheet opens on top while this one stays open, so a seller who turns back finds the
  // chosen reason still there. Once confirmed, the same text is passed on as this sheet's own
  // result, which tells the caller that the order was called off.
  const showTerms = async (cancellation: GivenReason) => {
    const confirmation = await showCancelTermsSheet(shown, cancellation);
    // The comparison is with `undefined`, not a test for truth, so that an empty confirmation text
    // would still count as confirmed.
    if (confirmation !== undefined) page.close(confirmation);
  };
  // `loading` stays `false` because this sheet sends nothing itself; the terms sheet shows the
  // progress.
  return (
    <ReasonSheet
      title="Kenapa kamu mau menolak pesanan ini?"
      reasonType="transaction-seller"
      hint="Pilih Kategori"
      button={{ label: "Tolak", loading: false, onPress: showTerms }}
    />
  );
}

/** Tells the seller what the consequences are before the order is cancelled. */
function showCancelTermsSheet(shown: ShownOrder, cancellation: GivenReason) {
  // Limits the sheet to about 69% of the available height (100 / 1.45 = 68.97).
  return showBottomSheetView<string>(() => <CancelTermsSheet shown={shown} cancellation={cancellation} />, {
    maxHeight: "calc(100% / 1.45)",
  });
}

function CancelTermsSheet({ shown, cancellation }: { shown: ShownOrder; cancellation: GivenReason }) {
  const page = usePage();
  const bloc = useOrderForm(shown);
  const sending = useCancelling(bloc);
  return (
    <SheetFrame
      title="Batalkan Pesanan?"
      footer={
        <ButtonPair
          left={{ label: "Tutup", variant: "filled", onPress: () => page.back() }}
          right={{
            label: "Batalkan Pesanan",
            variant: "outlined",
            color: "danger",
            loading: sending,
            // This doesn't send at once: `cancel` asks one more time, and only a yes there starts
            // the request.
            onPress: () => cancel(bloc, cancellation),
          }}
        />
      }
    >
      <AssetImage path="image/img_illustration_cancel.svg" width={200} height={100} className="self-center" />
      <ol className="flex flex-col gap-8 py-16">
        {consequences.map((text, index) => (
          <Consequence key={text} number={index + 1}>
            {text}
          </Consequence>
        ))}
      </ol>
      <p className="border-line border-t py-12 text-12 leading-135">
        Dengan mengklik "Batalkan Pesanan", saya setuju bahwa saya telah membaca dan menerima syarat diatas &{" "}
        <TermsLink>Syarat dan Ketentuan</TermsLink>
      </p>
    </SheetFrame>
  );
}

const Consequence = ({ number, children: text }: { number: number; children: ReactNode }) => (
  <li className="flex items-center gap-12 rounded-8 border border-line p-12 text-12 leading-135">
    <span className="flex size-28 shrink-0 items-center justify-center rounded-full bg-danger/10 font-semibold text-danger">
      {number}
    </span>
    {text}
  </li>
);

/**
 * The order matters, as each text is numbered by its position. The texts also serve as React keys,
 * so no two may be the same. The support address is read once, when this module loads, so a later
 * change of the setting wouldn't show up here.
 */
const consequences = [
  "Akun kamu akan di suspend apabila membatalkan pesanan ini (apapun alasannya)",
  "Dari yang udah-udah, membatalkan pesanan & dijual lagi dengan harga lebih tinggi malah berakibat barang gak laku-laku atau bahkan bisa laku dibawah harga sebelumnya.",
  `Apabila ada salah informasi terhadap barang yang dijual, harap email ke ${settings.supportEmail} terlebih dahulu untuk dibantu komunikasi ke pihak pembeli`,
  "Tidak bisa membatalkan pesanan dengan tujuan memposting ulang dengan harga lebih tinggi. Apabila melanggar, pengajuan barang kamu akan ditolak",
  "Membatalkan pesanan berarti tidak bisa menjual atau membeli barang lagi di Velunda dan data kamu akan masuk ke daftar blacklist",
];

/**
 * Resolves once the question is answered, not when the order is cancelled. The outcome arrives
 * later through the bloc's state, where `useCancelling` picks it up.
 */
async function cancel(bloc: OrderBloc, cancellation: GivenReason) {
  const isSure = await askToConfirm({
    title: "Batalkan Pesanan",
    message: "Apakah anda yakin akan membatalkan pesanan ini?",
    no: "Tutup",
    yes: "Batalkan",
    isDangerous: true,
  });
  if (isSure) bloc.add(OrderEvent.cancelOrder(cancellation));
}

/** Closes the sheet when the cancellation is confirmed. Returns whether the request is still running. */
function useCancelling(bloc: OrderBloc): boolean {
  const [cancelling] = useBloc(bloc, (state) => state.cancelling);
  useFormResult(cancelling);
  // Going back is blocked while the request runs, so that the sheet is still there to receive the
  // answer. After a refusal the state is no longer loading, and the member can leave or try again.
  useBlockBack(isLoading(cancelling));
  return isLoading(cancelling);
}
