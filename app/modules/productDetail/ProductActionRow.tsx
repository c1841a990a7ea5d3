import DiscussionIcon from "icon:chat-circle-text";
import AddIcon from "icon:plus";
import { useBloc } from "@/core/useBloc";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { CartBloc, CartEvent } from "@/modules/cart/cart.bloc";
import { buyNow, type ProductForSale } from "@/modules/checkout/buyNow";
import { CheckoutBloc } from "@/modules/checkout/checkout.bloc";
import { openProductDiscussion } from "@/modules/discussion/openProductDiscussion";
import { BorderedTapBox } from "@/ui/BorderedTapBox";
import { Button } from "@/ui/Button";
import { kindOf } from "../product/bottomBar";
import type { AdditionalDataModel } from "../product/product.model";

interface ProductActionRowProps {
  product: ProductForSale;
  productVariantId?: number | null;
  /** The buyer's answers to the seller's questions. */
  additionalData?: readonly AdditionalDataModel[];
  enabled: boolean;
  /** Runs in place of buying while the buyer still has to select a variant or answer the seller's questions. */
  askFirst?: (() => void) | null;
  /** Called when the product is in the cart. */
  onAdded?: () => void;
}

/** The buttons for discussion, purchase and cart, for a product's page and for sheets in which the buyer chooses. */
export function ProductActionRow({
  product,
  productVariantId = null,
  additionalData,
  enabled,
  askFirst,
  onAdded,
}: ProductActionRowProps) {
  const productId = product.id;
  const [isBuying] = useBloc(CheckoutBloc, (state) => state.preparing.includes(productId));
  const [isAdding, cart] = useBloc(CartBloc, (state) => state.adding.includes(productId));
  const isAccountItem = kindOf(product) === "accountItem";

  const buy = () => void buyNow({ product, productVariantId, additionalData });
  const add = () => void cart.add(CartEvent.addToCart({ productId, productVariantId, onAdded }));
  return (
    <div className="flex gap-8">
      <BorderedTapBox label="Diskusi" borderColor="line" onPress={() => openProductDiscussion(productId)}>
        <DiscussionIcon className="size-20" />
      </BorderedTapBox>
      <div className="grid flex-1 auto-cols-fr grid-flow-col gap-8">
        <Button
          label="Beli Sekarang"
          variant={isAccountItem ? "outlined" : "filled"}
          enabled={enabled}
          loading={isBuying}
          onPress={() => passesAccessGate(askFirst ?? buy)}
        />
        {!isAccountItem && (
          <Button
            label="Keranjang"
            variant="outlined"
            icon={AddIcon}
            iconSize={16}
            enabled={enabled}
            loading={isAdding}
            onPress={() => passesAccessGate(askFirst ?? add)}
          />
        )}
      </div>
    </div>
  );
}
