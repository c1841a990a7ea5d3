/*
 * Shows the bids that came with a sold product and, below them, one of two things. A member with a
 * place in the payment queue gets the card for their turn to pay. Everyone else gets a button for
 * the discussion and a grey block with the selling price; tapping that block opens a sheet saying
 * that the bidding is over. Nothing here follows live bids, so the bar changes only with the
 * `product` it is given.
 */
import DiscussionIcon from "icon:chat-circle-text";
import { openProductDiscussion } from "@/modules/discussion/openProductDiscussion";
import type { ProductModel } from "@/modules/product/product.model";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { formatRupiah } from "@/ui/format/numbers";
import { TermsLink } from "@/ui/forms/terms";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { readBids, yourBidOn } from "./bids";
import { PaymentTurnCard } from "./view/widget/PaymentTurnCard";
import { SquareButton } from "./view/widget/SquareButton";
import { TopBidStrip } from "./view/widget/TopBids";

/**
 * The bottom bar of a sold product's page after the bidding. It is also shown for sold game accounts and game items,
 * which have no bidding.
 */
export function SnatchResultBar({ product }: { product: ProductModel }) {
  const bids = readBids(product.dataBidders);
  // Null for a fourth or lower place too, so such a bidder sees the same bar as somebody who never
  // bid.
  const yourBid = yourBidOn(product);
  // `bids[0]` is the highest bid, because `readBids` sorts that way. With bids of 150000 and 95000
  // and no `productSale`, the bar shows 150000; without bids, as for game accounts, it shows the
  // plain price.
  const soldFor = bids.length ? (product.productSale ?? bids[0]?.amount) : product.price;
  return (
    <BottomActionBar>
      <div className="flex flex-col gap-8">
        <TopBidStrip bids={bids} />
        {yourBid ? (
          <PaymentTurnCard productId={product.id} bid={yourBid} />
        ) : (
          <div className="flex gap-8">
            <SquareButton label="Diskusi" icon={DiscussionIcon} onPress={() => openProductDiscussion(product.id)} />
            <button
              type="button"
              onClick={showSnatchEndedNotice}
              className="flex h-54 flex-1 items-center rounded-4 bg-disabled px-12 text-12 text-white"
            >
              <span className="flex flex-1 flex-col items-start gap-4">
                <span className="text-10">Harga Terjual</span>
                <span className="font-semibold">{formatRupiah(soldFor)}</span>
              </span>
              <span className="mr-12 h-full w-px bg-white/60" />
              <span className="font-semibold">Tikung Berakhir</span>
            </button>
          </div>
        )}
      </div>
    </BottomActionBar>
  );
}

const showSnatchEndedNotice = () =>
  showBottomSheetView((close) => (
    <SheetFrame title="Tikung Barang" footer={<Button label="Tutup" variant="outlined" onPress={() => close()} />}>
      <p className="text-12 leading-135">
        Masa waktu tikung telah berakhir. Informasi lebih lanjut klik <TermsLink chapter="tikung">disini.</TermsLink>
      </p>
    </SheetFrame>
  ));
