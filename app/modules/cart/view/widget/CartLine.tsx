/*
 * Shows one cart line and turns its controls into CartBloc events that carry the line's cartId.
 * The line's data comes in as a prop, while the bloc supplies whether the line is being deleted or
 * a checkout is loading. The heart is separate: it goes through WishlistBloc and keeps a
 * short-lived state of its own. memo compares the props with equal instead of React's default
 * identity check.
 */
import WishlistIcon from "icon:heart";
import WishlistedIcon from "icon:heart-fill";
import { memo, useState } from "react";
import { read } from "@/core/blocs";
import { equal } from "@/core/equal";
import { times } from "@/core/money";
import { useBloc } from "@/core/useBloc";
import { useVariantLabel } from "@/modules/checkout/variantLabels";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import { WishlistBloc, WishlistEvent } from "@/modules/wishlist/wishlist.bloc";
import { tapArea } from "@/ui/buttons/tapArea";
import { QuantityStepper } from "@/ui/fields/QuantityStepper";
import { formatRupiah } from "@/ui/format/numbers";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { CartBloc, CartEvent } from "../../cart.bloc";
import type { Product } from "../../cart.model";
import { fewerOf, piecesOf } from "../../cartLines";
import { ChoiceBox } from "./ChoiceBox";

/** A line that can be selected, changed and removed. A tap outside its controls opens the product. */
export const CartLine = memo(function CartLine({ line }: { line: Product }) {
  const { id, cartId, name, imageablePath, productVariantId, stock, selected } = line;
  // The selector reduces the cart state to the two flags that this line needs. A cartId in
  // deleting both dims and blocks the line; a loading checkout blocks it without dimming it.
  const [{ isDeleting, isBlocked }, bloc] = useBloc(CartBloc, ({ deleting, isLoadingCheckout }) => {
    const isDeleting = deleting.includes(cartId);
    return { isDeleting, isBlocked: isDeleting || isLoadingCheckout };
  });
  // Feeds the stepper and the stock warning. When fewerOf returns null, this count is also passed
  // as the stepper's minimum. With 5 pieces and a stock of 3 the warning shows; with a stock of 5
  // or null it does not.
  const pieces = piecesOf(line);
  const variant = useVariantLabel(id, productVariantId);
  // The name button's ::after stretches over the whole article, which has to stay relative for
  // that. The check box needs its z-1 to lie above this layer, or a tap on it would open the
  // product.
  const open = () => openProductFromCard({ productId: id, imageUrl: imageablePath, name, productVariantId });
  return (
    <article className={`relative flex py-8 pr-16 text-12 leading-135 ${isDeleting ? "opacity-50" : ""}`}>
      <div className="relative z-1 mt-12 h-fit">
        <ChoiceBox
          label={name ?? "-"}
          isChosen={selected === 1}
          isBlocked={isBlocked}
          onChange={() => void bloc.add(CartEvent.setSelectedProduct({ cartId }))}
        />
      </div>
      <NetworkImageView url={imageablePath} className="size-64 rounded-4" />
      <div className="flex min-w-0 flex-1 flex-col justify-between gap-4 pl-12">
        <button type="button" onClick={open} className="truncate text-left after:absolute after:inset-0">
          {name ?? "-"}
        </button>
        {variant && <span className="truncate text-ink-300">{variant}</span>}
        <div className="flex flex-wrap items-center gap-x-12 gap-y-4">
          <span className="flex-1">
            <LineTotal line={line} />
          </span>
          <LineHeart line={line} />
          <QuantityStepper
            compact
            value={pieces}
            min={fewerOf(line) === null ? pieces : undefined}
            blocked={isBlocked}
            onMinus={() => void bloc.add(CartEvent.removeQty({ cartId }))}
            onPlus={() => void bloc.add(CartEvent.addQty({ cartId }))}
            onRemove={() => void bloc.add(CartEvent.deleteProduct({ cartId }))}
          />
        </div>
        {stock !== null && stock < pieces && <p className="text-danger">Stok tinggal {stock}</p>}
      </div>
    </article>
  );
}, equal);

/**
 * UnprocessableLines uses this too, so a change here shows in both kinds of lines.
 */
export const LineTotal = ({ line }: { line: Product }) => (
  <strong className="font-semibold">{formatRupiah(times(line.price, piecesOf(line)))}</strong>
);

/** The wishlist button. It changes at once with a tap. When the request has ended, it shows the cart's state again. */
function LineHeart({ line: { id: productId, cartId, productVariantId, isWishList } }: { line: Product }) {
  // Null means that no request is running and the heart follows isWishList. Otherwise it holds the
  // state the user asked for: with isWishList 0, a tap sets it to true and the heart is filled
  // before any answer arrives.
  const [saving, setSaving] = useState<boolean | null>(null);
  const isWished = saving ?? isWishList === 1;
  const Heart = isWished ? WishlistedIcon : WishlistIcon;
  const toggle = async () => {
    // Ignores further taps until the running request has ended, so that two opposite requests for
    // one line can't overlap.
    if (saving !== null) return;
    const isWishlisted = !isWished;
    setSaving(isWishlisted);
    // Handed to the wishlist event, so that the cart's own line can be updated as well. It names
    // the line by cartId, whereas the wish itself goes by product and variant.
    const onChanged = () => void read(CartBloc).add(CartEvent.setWishlisted({ cartId, isWishlisted }));
    const wish = { productId, productVariantId, isWishlisted, onChanged };
    await read(WishlistBloc).add(WishlistEvent.addDeleteWishlist(wish));
    // Has to come after the await: cleared earlier, the heart would jump back to the old
    // isWishList while the request still runs. If the cart's line is unchanged by now, the heart
    // returns to its former look.
    setSaving(null);
  };
  return (
    <button
      type="button"
      aria-label="Wishlist"
      aria-pressed={isWished}
      onClick={toggle}
      className={`${isWished ? "text-danger" : ""} ${tapArea}`}
    >
      <Heart className="size-20" />
    </button>
  );
}
