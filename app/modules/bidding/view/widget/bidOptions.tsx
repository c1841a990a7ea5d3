/*
 * Leads a bidder through two bottom sheets, one with options and one that asks for confirmation,
 * and cancels the bid only if both are answered with true. Each sheet is a promise that `close`
 * settles with the answer, so the steps read as one condition. The cancelling itself is left to
 * the bloc, which gets an event. The sheet that reports success is separate and has to be opened
 * by whoever learns of the result.
 */
import DiscussionIcon from "icon:chat-circle-text";
import CloseIcon from "icon:x";
import { Fragment, type ReactNode } from "react";
import { openProductDiscussion } from "@/modules/discussion/openProductDiscussion";
import { Button, ButtonPair } from "@/ui/buttons/Button";
import { DividerLine } from "@/ui/content/DividerLine";
import { OptionRow } from "@/ui/content/OptionRow";
import { TermsLink } from "@/ui/forms/terms";
import { useCloseOnUnmount } from "@/ui/pages/useCloseOnUnmount";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { type BiddingBloc, BiddingEvent } from "../../bidding.bloc";

/**
 * Returns a function that opens a bottom sheet in which a bidder can open the product's discussion or cancel the bid.
 * The sheet closes when the bidding ends: nobody can cancel a bid afterwards.
 */
export function useBidOptions(bidding: BiddingBloc): () => Promise<void> {
  // Both sheets pass through `ask`, which ties them to the component that uses this hook. They
  // close at the end of the bidding only if that component is unmounted then.
  const ask = useCloseOnUnmount();
  return async () => {
    // The row for the discussion doesn't call `close`, so opening the discussion never counts as
    // an answer. Only the second row gives true.
    const options = showBottomSheetView<boolean>((close) => (
      <SheetFrame>
        <OptionRow label="Diskusi" icon={DiscussionIcon} onPress={() => openProductDiscussion(bidding.productId)} />
        <DividerLine />
        <OptionRow label="Batalkan Bid" icon={CloseIcon} onPress={() => close(true)} />
      </SheetFrame>
    ));
    // The confirmation is created only after the first sheet gave true, since `&&` stops at any
    // other answer. A sheet that is closed without a value therefore leaves the bid as it is.
    if ((await ask(options)) && (await ask(confirmCancelBid()))) bidding.add(BiddingEvent.cancelBid());
  };
}

/**
 * Numbered by position when shown, so their order is what the member sees. The first rule needs a
 * key as it is an element in an array; the others are plain strings.
 */
const rules: readonly ReactNode[] = [
  <Fragment key="limit">
    Kamu hanya bisa membatalkan bid sebanyak <b className="font-medium text-black">3x (tiga kali)</b> di barang yang
    sama.
  </Fragment>,
  "Kamu tidak bisa melakukan bid dengan nominal yang sama dengan sebelumnya.",
  "Batalkan bid hanya dapat dilakukan sebelum proses tikung berakhir.",
];

/**
 * The left button closes without a value, which the caller takes as a no, and the right one gives
 * true. The index can serve as the key because the rules never change their order.
 */
function confirmCancelBid() {
  return showBottomSheetView<boolean>((close) => (
    <SheetFrame
      footer={
        <ButtonPair
          left={{ label: "Tutup", onPress: () => close() }}
          right={{ label: "Batalkan Bid", color: "danger", onPress: () => close(true) }}
        />
      }
    >
      <h2 className="pb-12 font-bold text-14">Batalkan Bid?</h2>
      <DividerLine />
      <AssetImage path="image/warning.svg" width={200} height={100} className="my-16 self-center" />
      <ol className="flex flex-col gap-8">
        {rules.map((rule, index) => (
          <li key={index} className="flex items-center gap-12 rounded-8 border border-line p-12 text-12 leading-135">
            <span className="flex size-28 shrink-0 items-center justify-center rounded-full bg-black font-semibold text-white">
              {index + 1}
            </span>
            <span>{rule}</span>
          </li>
        ))}
      </ol>
      <p className="mt-16 border-line border-t pt-12 text-10 text-ink-300 leading-135">
        Dengan mengklik "Batalkan Bid", saya setuju bahwa saya telah membaca dan menerima syarat diatas &{" "}
        <TermsLink chapter="tikung">Syarat dan Ketentuan</TermsLink>
      </p>
    </SheetFrame>
  ));
}

/**
 * Swiping and tapping outside are turned off, so the member closes the sheet with its button and
 * doesn't miss the message by accident.
 */
export function showBidCancelledSheet() {
  showBottomSheetView(
    (close) => (
      <SheetFrame align="center" footer={<Button label="Tutup" onPress={() => close()} />}>
        <AssetImage path="image/success.svg" height={160} className="max-w-full" />
        <h2 className="pt-8 font-semibold text-12">Bid Berhasil Dibatalkan</h2>
      </SheetFrame>
    ),
    { dismissible: false, draggable: false },
  );
}
