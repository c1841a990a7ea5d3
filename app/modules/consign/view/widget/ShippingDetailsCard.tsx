import InfoIcon from "icon:info";
import { useBloc } from "@/core/useBloc";
import { SectionBand } from "@/ui/DividerLine";
import { InfoCheckbox } from "@/ui/InfoCheckbox";
import { SideStatusCard } from "@/ui/SideStatusCard";
import { TextField } from "@/ui/TextField";
import { tapArea } from "@/ui/tapArea";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { isGameProduct } from "../../consign.model";
import { showDimensionInfo } from "./showDimensionInfo";

interface ShippingDetailsCardProps {
  form: ConsignBloc;
  errors: { readonly weight?: string; readonly stock?: string };
}

/** What a courier has to know. Accounts and items of games are never sent. */
export function ShippingDetailsCard({ form, errors }: ShippingDetailsCardProps) {
  const [details] = useBloc(form, (state) => state.details);
  const field = (name: "weight" | "stock" | "length" | "width" | "height", label: string, unit: string) => (
    <TextField
      label={label}
      hint={label}
      kind="numberOnly"
      value={details[name]}
      onChange={(text) => form.add(ConsignEvent.change({ [name]: text }))}
      errorText={name === "weight" || name === "stock" ? errors[name] : undefined}
      suffix={unit}
    />
  );
  const stock = field("stock", "Stok", "Pcs");
  if (isGameProduct(details.selectedSubCategory)) return <div className="p-16">{stock}</div>;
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
            {field("weight", "Berat", "gram")}
            <span className="text-10 text-grey">1 kg = 1000 gram</span>
          </div>
          {stock}
        </div>
        <button
          type="button"
          onClick={showDimensionInfo}
          className={`flex items-center gap-4 self-start text-12 ${tapArea}`}
        >
          Dimensi Barang
          <InfoIcon className="size-14 text-grey" />
          <span className="text-ink-300">(Opsional)</span>
        </button>
        <div className="grid grid-cols-3 gap-8">
          {field("length", "Panjang", "cm")}
          {field("width", "Lebar", "cm")}
          {field("height", "Tinggi", "cm")}
        </div>
        <div>
          <InfoCheckbox
            label="Packing Kayu"
            infoText={woodPackingInfo}
            value={details.isWoodPackage}
            onChange={(isWoodPackage) => form.add(ConsignEvent.change({ isWoodPackage }))}
          />
          <InfoCheckbox
            label="Asuransi"
            infoText={insuranceInfo}
            value={details.isInsurance}
            onChange={(isInsurance) => form.add(ConsignEvent.change({ isInsurance }))}
          />
        </div>
      </div>
    </>
  );
}

const woodPackingInfo =
  "Khusus barang yang memiliki nilai tinggi & barang yang rawan rusak disarankan menggunakan tambahan packing kayu.\n\nBiaya packing kayu sebesar Rp50.000 dan dibebankan kepada pembeli.";
const insuranceInfo =
  "Khusus barang yang memiliki nilai tinggi & barang yang rawan rusak disarankan menggunakan Asuransi.";
