/*
 * Draws the part of the consign form that collects stock, weight, dimensions and two delivery
 * extras. The number inputs hand the form and a field name on to `DetailField`, while the
 * checkboxes send `ConsignEvent.change` and get their new value back through `useBloc`. Error
 * texts come from the parent, so nothing is validated here. A game product ends early with the
 * stock field alone.
 */
import InfoIcon from "icon:info";
import type { ComponentProps } from "react";
import { useBloc } from "@/core/useBloc";
import { tapArea } from "@/ui/buttons/tapArea";
import { SectionBand } from "@/ui/content/DividerLine";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { InfoCheckbox } from "@/ui/fields/InfoCheckbox";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { isGameProduct } from "../../consign.model";
import { DetailField } from "./DetailField";
import { showDimensionInfoSheet } from "./DimensionInfoSheet";

interface ShippingDetailsCardProps {
  form: ConsignBloc;
  /**
   * A missing text means that there is no error to show. Length, width and height have no entry,
   * in keeping with the "(Opsional)" mark on the dimensions.
   */
  errors: { readonly weight?: string; readonly stock?: string };
}

/** Asks for the stock and, if the product will be shipped, for what the courier has to know. */
export function ShippingDetailsCard({ form, errors }: ShippingDetailsCardProps) {
  // `isGame` is derived from the chosen sub-category rather than stored, so choosing another
  // sub-category can switch the card between its two layouts.
  const [{ isGame, isWoodPackage, isInsurance }] = useBloc(form, ({ details }) => ({
    isGame: isGameProduct(details.selectedSubCategory),
    isWoodPackage: details.isWoodPackage,
    isInsurance: details.isInsurance,
  }));
  // Built before the branch because both layouts contain it: alone for a game, beside the weight
  // otherwise.
  const stock = <NumberField form={form} name="stock" label="Stok" unit="Pcs" errorText={errors.stock} />;
  // This layout has no place for `errors.weight`, so a weight error for a game would not be seen
  // on this card.
  if (isGame) return <div className="p-16">{stock}</div>;
  return (
    <>
      <SectionBand />
      <div className="flex flex-col gap-16 px-16 pt-16 pb-32">
        <SideStatusCard type="warning">
          Harap isi berat barang & dimensi yang benar. Apabila ada kelebihan berat barang atau dimensi saat paket
          diserahkan ke kurir, akan ada resiko penolakan dari pihak kurir. Disarankan untuk melebihkan sedikit guna
          menghindari resiko diatas.
        </SideStatusCard>
        <div className="grid grid-cols-2 gap-12">
          <div className="flex flex-col gap-6">
            <NumberField form={form} name="weight" label="Berat" unit="gram" errorText={errors.weight} />
            <span className="text-10 text-grey">1 kg = 1000 gram</span>
          </div>
          {stock}
        </div>
        <button
          type="button"
          onClick={showDimensionInfoSheet}
          className={`flex items-center gap-4 self-start text-12 ${tapArea}`}
        >
          Dimensi Barang
          <InfoIcon className="size-14 text-grey" />
          <span className="text-ink-300">(Opsional)</span>
        </button>
        <div className="grid grid-cols-3 gap-8">
          <NumberField form={form} name="length" label="Panjang" unit="cm" />
          <NumberField form={form} name="width" label="Lebar" unit="cm" />
          <NumberField form={form} name="height" label="Tinggi" unit="cm" />
        </div>
        <div>
          <InfoCheckbox
            label="Packing Kayu"
            infoText={woodPackingInfo}
            value={isWoodPackage}
            onChange={(value) => form.add(ConsignEvent.change({ isWoodPackage: value }))}
          />
          <InfoCheckbox
            label="Asuransi"
            infoText={insuranceInfo}
            value={isInsurance}
            onChange={(value) => form.add(ConsignEvent.change({ isInsurance: value }))}
          />
        </div>
      </div>
    </>
  );
}

/**
 * The form, name and error types are taken from `DetailField`, so a field name that it doesn't
 * accept is a type error here too.
 */
type NumberFieldProps = Pick<ComponentProps<typeof DetailField>, "form" | "name" | "errorText"> & {
  label: string;
  unit: string;
};
/**
 * The label doubles as the hint, and `unit` becomes the suffix: "Berat" with "gram" gives a field
 * labelled and hinted "Berat" that ends in "gram".
 */
const NumberField = ({ label, unit, ...field }: NumberFieldProps) => (
  <DetailField {...field} label={label} hint={label} kind="numberOnly" suffix={unit} />
);

/**
 * The amount is plain text and isn't computed from a fee, so it has to be edited by hand when the
 * price of wood packing changes.
 */
const woodPackingInfo =
  "Khusus barang yang memiliki nilai tinggi & barang yang rawan rusak disarankan menggunakan tambahan packing kayu.\n\nBiaya packing kayu sebesar Rp50.000 dan dibebankan kepada pembeli.";
const insuranceInfo =
  "Khusus barang yang memiliki nilai tinggi & barang yang rawan rusak disarankan menggunakan Asuransi.";
