import { SelectableChip } from "@/ui/SelectableChip";
import { SideStatusCard } from "@/ui/SideStatusCard";
import { TextField } from "@/ui/TextField";
import type { ComplaintTypeModel } from "../../complaint.model";

interface SolutionChipsProps {
  types: readonly ComplaintTypeModel[];
  selected: number | null;
  enabled: boolean;
  onSelect: (typeId: number) => void;
}
export const SolutionChips = ({ types, selected, enabled, onSelect }: SolutionChipsProps) => (
  <div className="flex flex-wrap gap-8">
    {types.map(({ id, name }) => (
      <SelectableChip
        key={id}
        label={name ?? ""}
        selected={selected === id}
        onPress={enabled ? () => onSelect(id) : undefined}
      />
    ))}
  </div>
);

interface ReductionFieldProps {
  label: string;
  value: string;
  errorText?: string;
  enabled: boolean;
  onChange: (digits: string) => void;
}
/** One reduction for each piece that is complained of. */
export const ReductionField = (field: ReductionFieldProps) => (
  <div className="flex flex-col gap-8">
    <TextField kind="currency" prefix="Rp" {...field} />
    <ReductionNote />
  </div>
);

export const ReductionNote = () => (
  <SideStatusCard type="custom" backgroundColor="#f3f7fc" sideColor="#a9c4e6">
    <p className="text-10">
      Pengurangan harga diisi sesuai dengan harga barang per satuan. Jika komplain barang lebih dari satu maka pengisian
      pengurangan harga akan dikalikan sesuai dengan jumlah barang yang di komplain.
    </p>
  </SideStatusCard>
);
