/*
 * Shows a sold product with its highest bids and lets a member send an amount. The page creates a
 * bloc for the product, asks it to load, and later hands it the amount as an event; everything
 * that comes back arrives through the bloc's state. That state also decides what the member can
 * do: the button needs a loaded product, a bidding that still runs and an amount of at least
 * 50,000. When the bid has been sent, a sheet confirms it and the page closes.
 */
import { useEffect, useState } from "react";
import { isLoading, valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBlockBack, usePage } from "@/core/page";
import { session } from "@/core/session";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { ShareButton } from "@/modules/product/ShareButton";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { useIsCountdownOver } from "@/ui/countdown";
import { TextField } from "@/ui/fields/TextField";
import { formatRupiah } from "@/ui/format/numbers";
import { FormFields } from "@/ui/forms/FormFields";
import { TermsLink } from "@/ui/forms/terms";
import { useFormResult } from "@/ui/forms/useFormResult";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { pageBody } from "@/ui/pages/pageBody";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";
import { BiddingBloc, BiddingEvent } from "../bidding.bloc";
import { showBidSentSheet } from "./widget/showBidSentSheet";
import { AnyAmountNotice, TopBidStrip } from "./widget/TopBids";

/** The page on which a member bids for a product that was just sold. */
export default function ProductBidPage({ product_id: productId }: { product_id: number }) {
  const page = usePage();
  const bloc = usePageBloc(() => new BiddingBloc(productId));
  const [{ product, snatchBidders, sending }] = useBloc(bloc);
  // Kept as the text of the field and converted only where a number is needed. An empty text
  // becomes 0 through `Number`, which is below `lowestBid`, so the button starts disabled.
  const [amount, setAmount] = useState("");
  const load = () => void bloc.add(BiddingEvent.getProduct());
  // Adds the event directly instead of calling `load`, which is a new function on each render: as
  // a dependency it would make the effect run, and the product load, again and again.
  useEffect(() => void bloc.add(BiddingEvent.getProduct()), [bloc]);
  useCloseForGuests();

  // the member can't leave before it is known whether the bid counts
  useBlockBack(isLoading(sending));
  useFormResult(sending, async () => {
    // The field is emptied before the sheet opens, and the page waits for the sheet, so the
    // confirmation is seen before the page goes.
    setAmount("");
    await showBidSentSheet();
    page.close();
  });
  const send = () => void bloc.add(BiddingEvent.sendAmountBid({ amount: Number(amount) }));
  const known = valueIn(product);
  // Without a loaded product, `known?.duration` is undefined, so the strict comparison with null
  // is false. A loaded product whose `duration` is null counts as ended, because there is no time
  // left to count down to.
  const hasEnded = useIsCountdownOver(known?.duration ?? null) || known?.duration === null;
  return (
    <>
      <AppTopBar title="Tikung barang" actions={known && <ShareButton product={known} />} />
      <div className={`${pageBody} gap-16 px-16 pt-16 pb-8`}>
        <LoadedView
          of={product}
          retry={load}
          skeleton={<Skeleton preset="cardList" count={4} cardHeight={72} gapAbove={false} padded={false} />}
        >
          {(product) => (
            <>
              <ProductSummaryCard
                imageUrl={product.images?.[0]?.imagePath}
                name={product.name}
                line={`Harga Terjual ${formatRupiah(product.price)}`}
              />
              <TopBidStrip bids={snatchBidders ?? []} bidding={bloc} />
              <FormFields saving={sending}>
                <TextField
                  label="Harga tikung kamu"
                  kind="currency"
                  prefix="Rp"
                  hint="0"
                  help="Tikung hanya berlaku kelipatan 50.000*"
                  value={amount}
                  onChange={setAmount}
                />
              </FormFields>
              <SideStatusCard type="warning">
                <p className="text-10">
                  Per akun maximal 3x melakukan bid & run, apabila sudah 3x, akun akan ter-disable (tidak bisa jual,
                  beli, ataupun bid).
                </p>
              </SideStatusCard>
              <SideStatusCard type="success">
                <p className="text-10">
                  Lihat rules tikung barang, <TermsLink chapter="tikung">klik disini.</TermsLink>
                </p>
              </SideStatusCard>
            </>
          )}
        </LoadedView>
      </div>
      <BottomActionBar liftAboveKeyboard>
        <div className="flex flex-col gap-12">
          {hasEnded ? (
            <SideStatusCard type="danger">
              <p className="text-10">Masa waktu tikung telah berakhir.</p>
            </SideStatusCard>
          ) : (
            <AnyAmountNotice />
          )}
          <Button
            label="Tikung Barang"
            enabled={!!known && !hasEnded && Number(amount) >= lowestBid}
            loading={isLoading(sending)}
            onPress={() => passesAccessGate(send)}
          />
        </div>
      </BottomActionBar>
    </>
  );
}

/**
 * Closes the page for guests, who only get here by a link or a reload, and opens the sign-in page. After signing in,
 * they are on the page below, usually the product's.
 */
function useCloseForGuests() {
  const page = usePage();
  // The session is read when the effect runs and isn't watched, so signing out later doesn't close
  // the page by itself.
  useEffect(() => {
    if (session.isLoggedIn) return;
    // Has to come before the sign-in page is opened, so that this page no longer lies beneath it.
    page.close();
    pushNamedRoute("auth");
  }, [page]);
}

/**
 * The lowest amount in rupiah that enables the button: 50,000 passes, 49,999 doesn't. It can stand
 * below the component because it is read only during rendering, after the whole module has run.
 */
const lowestBid = 50_000;
