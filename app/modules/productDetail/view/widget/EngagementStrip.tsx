/*
 * Lays out three equal buttons that act on a loaded product. The wishlist state and the fallback
 * for the discussion count are read from the page's bloc, whereas sharing and opening the
 * discussion need only the product itself.
 */
import DiscussionIcon from "icon:chat-circle-text";
import WishlistIcon from "icon:heart";
import WishlistedIcon from "icon:heart-fill";
import ShareIcon from "icon:share-network";
import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { openProductDiscussion } from "@/modules/discussion/openProductDiscussion";
import type { ProductModel } from "@/modules/product/product.model";
import { shareProduct } from "@/modules/product/shareProduct";
import { isWishlisted, type ProductBloc } from "../../product.bloc";
import { toggleWishlisted } from "./WishlistHeart";

/** The buttons for the wishlist, for sharing a product and for its discussion. */
export function EngagementStrip({ bloc, product }: { bloc: ProductBloc; product: ProductModel }) {
  // This follows the selected variant when the product has variants, so the heart can change when
  // the buyer picks another option.
  const [isWished] = useBloc(bloc, isWishlisted);
  const [loaded] = useBloc(bloc, ({ listDiscussion }) => valueIn(listDiscussion)?.length);
  // The product's own count wins, even if it is 0, because `??` skips only null and undefined.
  // With no count and 4 loaded discussions the label ends in "(4)"; until either is known, no
  // number is shown.
  const discussions = product.countDiskusi ?? loaded;
  return (
    <div className="grid grid-cols-3 gap-8 px-16">
      <Box onPress={() => toggleWishlisted(bloc)} isPressed={isWished}>
        {isWished ? <WishlistedIcon className="size-16 text-danger" /> : <WishlistIcon className="size-16" />}
        Wishlist
      </Box>
      <Box onPress={() => shareProduct(product)}>
        <ShareIcon className="size-16" />
        Share
      </Box>
      <Box onPress={() => openProductDiscussion(product.id)}>
        <DiscussionIcon className="size-16" />
        Diskusi {discussions !== undefined && `(${discussions})`}
      </Box>
    </div>
  );
}

/**
 * Without `isPressed`, React leaves out `aria-pressed`, so sharing and discussion are announced as
 * plain buttons and only the wishlist as a toggle.
 */
function Box({ onPress, isPressed, children }: { onPress: () => void; isPressed?: boolean; children: ReactNode }) {
  return (
    <button
      type="button"
      aria-pressed={isPressed}
      onClick={onPress}
      className="flex h-36 items-center justify-center gap-6 whitespace-nowrap rounded-4 border border-line text-10 text-black active:bg-surface"
    >
      {children}
    </button>
  );
}
