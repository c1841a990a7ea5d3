import DiscussionIcon from "icon:chat-circle-text";
import type { ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { openProductDiscussion } from "@/modules/discussion/openProductDiscussion";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import { kindOf } from "@/modules/product/productKind";
import { BorderedTapBox } from "@/ui/buttons/BorderedTapBox";
import { Button } from "@/ui/buttons/Button";
import { buyNow, type ProductForSale } from "./buyNow";
import { CheckoutBloc } from "./checkout.bloc";

export interface PurchaseRowProps {
  product: ProductForSale;
  /** The buyer's answers to the seller's questions. */
  additionalData?: readonly AdditionalDataModel[];
  enabled: boolean;
  /**
   * Calls `goOn` with the chosen variant, or with null for a product without variants. If something is missing, such as
   * the choice of a variant, asks the buyer for it instead. Not needed for game items, which have no variants.
   */
  withChoice?: (goOn: (productVariantId: number | null) => void) => void;
  /** A button beside "Beli Sekarang", such as the button for the cart. */
  children?: ReactNode;
}

/** The buttons that open a product's discussion and start its purchase. */
export function PurchaseRow({
  product,
  additionalData,
  enabled,
  withChoice = (goOn) => goOn(null),
  children,
}: PurchaseRowProps) {
  const [isBuying] = useBloc(CheckoutBloc, (state) => state.preparing.includes(product.id));
  const buy = () => withChoice((productVariantId) => void buyNow({ product, productVariantId, additionalData }));
  return (
    <div className="flex gap-8">
      <BorderedTapBox label="Diskusi" borderColor="line" onPress={() => openProductDiscussion(product.id)}>
        <DiscussionIcon className="size-20" />
      </BorderedTapBox>
      <div className="grid flex-1 auto-cols-fr grid-flow-col gap-8">
        <Button
          label="Beli Sekarang"
          variant={kindOf(product) === "accountItem" ? "outlined" : "filled"}
          enabled={enabled}
          loading={isBuying}
          onPress={() => passesAccessGate(buy)}
        />
        {children}
      </div>
    </div>
  );
}
