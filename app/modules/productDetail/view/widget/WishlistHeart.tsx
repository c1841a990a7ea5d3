import WishlistIcon from "icon:heart";
import WishlistedIcon from "icon:heart-fill";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { WishlistBloc, WishlistEvent } from "@/modules/wishlist/wishlist.bloc";
import { showSnackBar } from "@/ui/snackBar";
import { barTapArea } from "@/ui/tapArea";
import { isWishlisted, missingChoice, type ProductBloc, ProductEvent, productVariantOf } from "../../product.bloc";
import { reloadVariants } from "./reloadVariants";

/** In the header of a product's page: whether it is on the member's wishlist. */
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

/** Puts the product on the wishlist or takes it off; of one with variants the chosen one. */
export function toggleWishlisted(bloc: ProductBloc) {
  const { state, productId } = bloc;
  if (!session.isLoggedIn) return void pushNamedRoute("auth");
  const missing = missingChoice(state);
  if (missing === "variants") return reloadVariants(bloc);
  if (missing === "choice") return showSnackBar("Produk varian wajib diisi", { kind: "error" });

  const wish = { productVariantId: productVariantOf(state)?.id ?? null, isWishlisted: !isWishlisted(state) };
  const onChanged = () => void bloc.add(ProductEvent.setWishlisted(wish));
  read(WishlistBloc).add(WishlistEvent.addDeleteWishlist({ productId, ...wish, onChanged }));
}
