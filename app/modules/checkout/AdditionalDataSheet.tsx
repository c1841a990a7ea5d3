import { useState } from "react";
import type { ProductModel } from "@/modules/product/product.model";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { AdditionalDataForm } from "./AdditionalDataForm";
import type { ProductForSale } from "./buyNow";
import { PurchaseRow } from "./PurchaseRow";

type AskingProduct = ProductForSale & Pick<ProductModel, "additionalData">;

/** Asks the buyer of a game item for the data that the seller needs, then offers the purchase. */
export const openAdditionalDataSheet = (product: AskingProduct) =>
  void showBottomSheetView(() => <AdditionalDataSheet product={product} />);

/**
 * Keeps the buyer's answers, which are sent with the order. Spaces at the start and the end are removed, because some
 * keyboards add them.
 */
function AdditionalDataSheet({ product }: { product: AskingProduct }) {
  const [fields, setFields] = useState(product.additionalData);
  const answers = fields.map((field) => field.copyWith({ value: field.value?.trim() }));
  const isAnswered = answers.every(({ value }) => !!value);
  return (
    <SheetFrame footer={<PurchaseRow product={product} additionalData={answers} enabled={isAnswered} />}>
      <AdditionalDataForm fields={fields} onChange={setFields} />
    </SheetFrame>
  );
}
