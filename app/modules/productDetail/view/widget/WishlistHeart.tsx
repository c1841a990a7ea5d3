import WishlistIcon from "icon:heart";
import WishlistedIcon from "icon:heart-fill";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { WishlistBloc, WishlistEvent } from "@/modules/wishlist/wishlist.bloc";
import { barTapArea } from "@/ui/buttons/tapArea";
import { showSnackBar } from "@/ui/popups/snackBar";
import { isWishlisted, missingChoice, type ProductBloc, ProductEvent, productVariantOf } from "../../product.bloc";
import { withVariants } from "./withVariants";

/** The heart in the header of a product's page. It shows whether the product is on the wishlist; a tap changes that. */
export function WishlistHeart({ bloc }: { bloc: ProductBloc }) {
  const [isWished] = useBloc(bloc, isWishlisted);
  const Heart = isWished ? WishlistedIcon : WishlistIcon;
  return (
    <button
      type="button"
      aria-label="Wishlist"
      aria-pressed={isWished}
      onClick={() => toggleWishlisted(bloc)}
      className={`flex size-28 shrink-0 items-center justify-center ${isWished ? "text-danger" : "text-icon"} ${barTapArea}`}
    >
      <Heart className="size-22" />
    </button>
  );
}

/** Adds the product, or its selected variant, to the wishlist, or removes it if it is there already. */
export function toggleWishlisted(bloc: ProductBloc) {
  if (!session.isLoggedIn) return void pushNamedRoute("auth");
  void withVariants(bloc, () => {
    const { state, productId } = bloc;
    if (missingChoice(state)) return showSnackBar("Produk varian wajib diisi", { kind: "error" });

    const wish = { productVariantId: productVariantOf(state)?.id ?? null, isWishlisted: !isWishlisted(state) };
    const onChanged = () => void bloc.add(ProductEvent.setWishlisted(wish));
    read(WishlistBloc).add(WishlistEvent.addDeleteWishlist({ productId, ...wish, onChanged }));
  });
}
