/*
 * Calculates the fee and the seller's proceeds while rendering, from the typed price and the fee
 * bands. The bands come from this page's own bloc once the button has loaded them, or else from
 * the product form that opened the page. Each keystroke goes to the local text and, if there is a
 * form, into its price as well, so the form needs no result when the page closes.
 */
import { useState } from "react";
import { isLoading, valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { Button } from "@/ui/buttons/Button";
import { PriceRows } from "@/ui/content/PriceBreakdown";
import { TextField } from "@/ui/fields/TextField";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { ConsignEvent } from "../consign.bloc";
import { calculateFee, type FeeQuestion, unknownFee } from "../consignFee";
import { FeeCheckBloc, FeeCheckEvent } from "../feeCheck.bloc";
import { feeQuestionOf } from "../feeOfForm";
import { formBeneath } from "./openFromForm";

/** Shows the fee and the proceeds for any price. If a product form opened the page, the form gets the price, too. */
export default function FeeCheckPage() {
  // Without a form, the page still works: the price stays local, and the fee is based on
  // `anyProduct`.
  const form = formBeneath(usePage());
  const [rangeFee, bloc] = useBloc(
    usePageBloc(() => new FeeCheckBloc()),
    (state) => state.rangeFee,
  );
  // Success needs no action here: the loaded bands reach the fee through `rangeFee`.
  useFormResult(rangeFee, () => {});
  // `||` turns a price of 0 into an empty field, so that the hint shows instead of "0". The form's
  // price is read only once; afterwards the text leads and the form follows.
  const [digits, setDigits] = useState(() => String(form?.state.details.price || ""));
  const type = (typed: string) => {
    setDigits(typed);
    form?.add(ConsignEvent.change({ price: Number(typed) }));
  };

  // An empty field gives 0, which disables the button and leaves the fee undefined.
  const price = Number(digits);
  // Once the fee bands are loaded, the fee follows each digit. A product form has already loaded them.
  const fees = valueIn(rangeFee) ?? (form && valueIn(form.state.rangeFee));
  // Undefined means that there are no bands or no price yet; null means that the bands give no fee
  // for this price, and only null can lead to the error text. `price` and `fees` stand last so
  // that they win over values from the form's question.
  const fee =
    fees && price > 0 ? calculateFee({ ...(form ? feeQuestionOf(form.state) : anyProduct), price, fees }) : undefined;
  return (
    <>
      <AppTopBar title="Cek Harga Fee" />
      <div className={`${pageBody} gap-16 p-16`}>
        <TextField
          label="Masukkan Harga Barang"
          hint="Masukkan Harga Produk"
          kind="currency"
          prefix="Rp."
          value={digits}
          onChange={type}
          errorText={rangeFee && fee === null ? unknownFee : undefined}
        />
        <Button
          label="Cek Harga Fee"
          enabled={price > 0}
          loading={isLoading(rangeFee)}
          onPress={() => bloc.add(FeeCheckEvent.loadFeeBands())}
        />
        <div className="flex flex-col gap-8 text-12">
          <PriceRows
            rows={[
              { label: "Harga Barang", amount: price },
              { label: "Fee Velunda", amount: fee ? fee.fee : "-" },
            ]}
          />
          <div className="h-px w-120 self-end bg-ink" />
          <div className="font-medium text-14">
            <PriceRows rows={[{ label: "Cair ke Kamu", amount: fee ? fee.forYou : "-" }]} />
          </div>
        </div>
      </div>
    </>
  );
}

/**
 * Stands in for the form's answers when no form opened the page: the fee then depends on no
 * sub-category, voucher or saved product.
 */
const anyProduct: Omit<FeeQuestion, "price" | "fees"> = {
  subCategory: null,
  voucher: null,
  product: null,
  saleType: "regular",
};
