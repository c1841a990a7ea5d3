/*
 * Shows the form's price with the ways to change it, and previews what is left after the fee. The
 * price itself is typed on the keypad page, which writes it to the form, and this block redraws
 * from there. Ticking the checkbox for an unknown price disables the keypad button and hides both
 * amount and fee, but the change event leaves the stored price alone. The link to the fee list
 * appears for regular sales only.
 */
import { useId } from "react";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { DividerLine } from "@/ui/content/DividerLine";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { InfoCheckbox } from "@/ui/fields/InfoCheckbox";
import { formatRupiah } from "@/ui/format/numbers";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { feeOf } from "../../feeOfForm";
import { openFromForm } from "../openFromForm";
import { FeeTag } from "./CategoryRows";
import { openPriceKeypad } from "./PriceKeypadPage";
import { proceedsLabel } from "./ProceedsConfirmSheet";

/** Asks for the price, and shows the fee and the amount that the seller receives. */
export function PriceBlock({ form, error }: { form: ConsignBloc; error?: string }) {
  // A missing, empty or zero price is falsy and shows as "Rp -", just like an unset one.
  const [{ price, isUnsetPrice, hasFee }] = useBloc(form, ({ details, saleTypeEnum }) => ({
    price: details.price,
    isUnsetPrice: details.isUnsetPrice,
    hasFee: saleTypeEnum === "regular",
  }));
  // Links the error text to the button that fixes it. The id is handed over only together with an
  // error, because the paragraph that carries it exists only then.
  const problemId = useId();
  return (
    <div className="flex flex-col gap-12 p-16">
      <div
        className={`rounded-8 border px-12 pt-12 pb-4 shadow-card ${error ? "border-danger" : "border-transparent"}`}
      >
        <div className="flex items-center justify-between pb-12">
          <div className="flex flex-col gap-4">
            <span className="text-12 text-ink-300">Harga</span>
            <span className="font-medium text-14">{price && !isUnsetPrice ? formatRupiah(price) : "Rp -"}</span>
          </div>
          <Button
            label="Atur Harga"
            variant="outlined"
            height={32}
            enabled={!isUnsetPrice}
            onPress={() => openPriceKeypad(form)}
            problemId={error ? problemId : null}
            fullWidth={false}
          />
        </div>
        <DividerLine />
        <InfoCheckbox
          label="Saya tidak tau harga"
          infoText="Aktifkan checkbox ini jika kamu tidak tau harga yang ingin dimasukkan."
          value={isUnsetPrice}
          onChange={(value) => form.add(ConsignEvent.change({ isUnsetPrice: value }))}
        />
      </div>
      {error && (
        <p id={problemId} className="text-10 text-danger">
          {error}
        </p>
      )}
      <FeePreview form={form} />
      {hasFee && (
        <button type="button" onClick={() => openFromForm(form, "cek-harga-fee")} className="text-left">
          <SideStatusCard type="success">
            Cek harga fee, <span className="font-semibold text-brand">klik disini</span>.
          </SideStatusCard>
        </button>
      )}
    </div>
  );
}

function FeePreview({ form }: { form: ConsignBloc }) {
  // An unset price skips the calculation, since an earlier price may still be in the details and
  // would produce a fee that no longer applies.
  const [{ fee, category }] = useBloc(form, (state) => ({
    fee: state.details.isUnsetPrice ? null : feeOf(state),
    category: state.details.selectedSubCategory,
  }));
  // Hides the preview if there is no fee or the fee is zero, if nothing would be left for the
  // seller, or if no category is chosen, which the tag and the label need.
  if (!fee?.fee || fee.forYou <= 0 || !category) return null;
  // With a `discount` of 1, a fee of 50,000 and a final fee of 40,000, the first amount is struck
  // through and the second follows it. With another `discount`, only the 40,000 is shown.
  return (
    <div>
      <div className="flex items-center justify-between gap-12 py-4 text-12 leading-135">
        <span className="flex items-center gap-8 text-ink-300">
          Fee Penjualan
          <FeeTag category={category} />
        </span>
        <span className="flex gap-6">
          {category.discount === 1 && <s className="text-grey">{formatRupiah(fee.fee)}</s>}
          {formatRupiah(fee.finalFee)}
        </span>
      </div>
      <LabelValueRow
        layout="spread"
        label={proceedsLabel(category)}
        value={<span className="font-medium text-success-dark">{formatRupiah(fee.forYou)}</span>}
      />
    </div>
  );
}
