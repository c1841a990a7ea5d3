/*
 * Shows the chosen price above the buttons that answer an offer. Each answer opens its own sheet
 * with the same props, and the string that the sheet returns goes through `answer` to
 * `page.close`. Before an appeal, declining is an entry in the menu; after it, declining is a
 * button of its own.
 */
import type { ComponentType } from "react";
import { usePage } from "@/core/page";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { formatRupiah } from "@/ui/format/numbers";
import { useCloseOnUnmount } from "@/ui/pages/useCloseOnUnmount";
import { showBottomSheetView } from "@/ui/popups/sheet";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { type AnswerSheetProps, AppealSheet, DeclineOfferSheet, PriceConfirmationSheet } from "./offerSheets";

/** The buttons below an offer: accept, decline, or appeal once for another price. The page closes after the answer. */
export function AnswerBar(props: AnswerSheetProps) {
  const page = usePage();
  const { offer, price } = props;
  // when the offer changes or ends, the sheet that belongs to it closes
  const ask = useCloseOnUnmount();
  // Takes the component instead of an element, so that accept, decline and appeal share one way to
  // open a sheet and end the page.
  const answer = async (AnswerSheet: ComponentType<AnswerSheetProps>) => {
    const confirmation = await ask(showBottomSheetView<string>(() => <AnswerSheet {...props} />));
    // An undefined result means that nothing was confirmed, so the offer stays open. The check is
    // not for truthiness: an empty string would still close the page.
    if (confirmation !== undefined) page.close(confirmation);
  };
  const decline = () => answer(DeclineOfferSheet);
  const openMenu = () => {
    const entries = [{ label: "Tolak Penawaran", color: "danger", onPress: closingFirst(decline) }] as const;
    ask(showListBottomSheet({ title: "Lainnya", entries }));
  };
  // A missing or null appeal price counts as 0, which means no appeal yet.
  const hasAppealed = (offer.productData.appealPrice ?? 0) > 0;
  return (
    <BottomActionBar>
      <p className="flex justify-between pb-12 text-12">
        Harga Barang
        <strong className="font-semibold">{price > 0 ? formatRupiah(price) : "Rp?"}</strong>
      </p>
      <div className="flex gap-12 *:last:flex-1">
        {hasAppealed ? (
          <Button label="Tolak Penawaran" variant="outlined" color="danger" onPress={decline} fullWidth={false} />
        ) : (
          <>
            <MoreButton onPress={openMenu} />
            <Button label="Banding Harga" variant="outlined" onPress={() => answer(AppealSheet)} fullWidth={false} />
          </>
        )}
        <div>
          <Button label="Publish" enabled={price > 0} onPress={() => answer(PriceConfirmationSheet)} />
        </div>
      </div>
    </BottomActionBar>
  );
}
