import { useBloc } from "@/core/useBloc";
import { AdditionalDataForm } from "@/modules/product/AdditionalDataForm";
import { ProductActionRow } from "@/modules/product/ProductActionRow";
import type { ProductModel } from "@/modules/product/product.model";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { additionalDataOf, CheckoutBloc, CheckoutEvent } from "./checkout.bloc";

/** Asks what the seller of a game's item must know, before it is bought. */
export const openAdditionalDataSheet = (product: ProductModel) =>
  void showBottomSheetView(() => <AdditionalDataSheet product={product} />);

function AdditionalDataSheet({ product }: { product: ProductModel }) {
  const [isAnswered, checkout] = useBloc(CheckoutBloc, (state) =>
    additionalDataOf(state, product).every(({ value }) => !!value),
  );
  const answer = (index: number, value: string) => {
    const given = additionalDataOf(checkout.state, product);
    const additionalData = given.map((entry, place) => (place === index ? entry.copyWith({ value }) : entry));
    checkout.add(CheckoutEvent.setAdditionalData({ productId: product.id, additionalData }));
  };
  return (
    <SheetFrame footer={<ProductActionRow product={product} enabled={isAnswered} />}>
      <AdditionalDataForm fields={product.additionalData} onEdit={answer} />
    </SheetFrame>
  );
}
