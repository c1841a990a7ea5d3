/*
 * Holds the digits that the seller types and passes them on as a number when the sheet's button is
 * pressed. The caller supplies the rule for a valid price and does the sending, and it reports
 * progress back through `button.loading`.
 */
import { useState } from "react";
import type { ProductModel } from "@/modules/product/product.model";
import { TextField } from "@/ui/fields/TextField";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { ProductSheet } from "./ProductSheet";

interface EditPriceSheetProps {
  title: string;
  product: ProductModel;
  line: string;
  extraLine?: string;
  fieldLabel: string;
  hint: string;
  button: { label: string; loading: boolean; enabled?: boolean };
  /** Returns why the typed price is invalid, or undefined. `digits` contains digits only. */
  problemOf: (digits: string) => string | undefined;
  onSend: (price: number) => void;
}

/** Asks the seller to type a new price. */
export function EditPriceSheet({ fieldLabel, hint, button, problemOf, onSend, ...sheet }: EditPriceSheetProps) {
  const [digits, setDigits] = useState("");
  const { form, errors, isReady } = useFormCheck({ price: problemOf(digits) });
  // `Number("")` is 0, so `problemOf` has to report empty text wherever 0 is no valid price.
  const send = () => isReady() && onSend(Number(digits));
  return (
    <ProductSheet {...sheet} button={{ ...button, onPress: send }}>
      <div ref={form}>
        <TextField
          label={fieldLabel}
          kind="currency"
          prefix="Rp"
          hint={hint}
          value={digits}
          onChange={setDigits}
          errorText={errors.price}
        />
      </div>
    </ProductSheet>
  );
}
