/*
 * Adds a cart button to the shared purchase row, for goods only. A tap passes the access gate,
 * then the caller's `withChoice`, which supplies the variant id, and only then is the event sent
 * to the cart's bloc.
 */
import AddIcon from "icon:plus";
import { useBloc } from "@/core/useBloc";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { CartBloc, CartEvent } from "@/modules/cart/cart.bloc";
import { PurchaseRow, type PurchaseRowProps } from "@/modules/checkout/PurchaseRow";
import { kindOf } from "@/modules/product/productKind";
import { Button } from "@/ui/buttons/Button";

interface ProductActionRowProps extends Required<Pick<PurchaseRowProps, "product" | "enabled" | "withChoice">> {
  /** Called when the product is in the cart. */
  onAdded?: () => void;
}

/** The buttons for discussion, purchase and cart. Game accounts and game items can't be put into the cart. */
export function ProductActionRow({ onAdded, ...purchase }: ProductActionRowProps) {
  // `onAdded` has been split off above, so the purchase row doesn't receive it; it travels with
  // the cart event instead.
  const { product, enabled, withChoice } = purchase;
  const productId = product.id;
  // The cart tracks running additions by product id, so the button shows its spinner whichever
  // variant is being added.
  const [isAdding, cart] = useBloc(CartBloc, (state) => state.adding.includes(productId));
  const add = () =>
    withChoice((productVariantId) => void cart.add(CartEvent.addToCart({ productId, productVariantId, onAdded })));
  return (
    <PurchaseRow {...purchase}>
      {kindOf(product) === "goods" && (
        <Button
          label="Keranjang"
          variant="outlined"
          icon={AddIcon}
          iconSize={16}
          enabled={enabled}
          loading={isAdding}
          onPress={() => passesAccessGate(add)}
          fullWidth={false}
        />
      )}
    </PurchaseRow>
  );
}
