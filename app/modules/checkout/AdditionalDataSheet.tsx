import { useState } from "react";
import { AdditionalDataForm } from "@/modules/product/AdditionalDataForm";
import type { ProductModel } from "@/modules/product/product.model";
import { ProductActionRow } from "@/modules/productDetail/ProductActionRow";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import type { ProductForSale } from "./buyNow";

type AskingProduct = ProductForSale & Pick<ProductModel, "additionalData">;

/** Asks what the seller of a game's item must know, before it is bought. */
export const openAdditionalDataSheet = (product: AskingProduct) =>
  void showBottomSheetView(() => <AdditionalDataSheet product={product} />);

/**
 * What counts is what the form shows: the answers are those of this sheet and go with its purchase, without the blanks
 * at their ends that keyboards leave there.
 */
function AdditionalDataSheet({ product }: { product: AskingProduct }) {
  const [fields, setFields] = useState(product.additionalData);
  const answers = fields.map((field) => field.copyWith({ value: field.value?.trim() }));
  const isAnswered = answers.every(({ value }) => !!value);
  return (
    <SheetFrame footer={<ProductActionRow product={product} additionalData={answers} enabled={isAnswered} />}>
      <AdditionalDataForm fields={fields} onChange={setFields} />
    </SheetFrame>
  );
}
