import type { AdditionalDataModel } from "@/modules/product/product.model";
import { TextField } from "@/ui/fields/TextField";

interface AdditionalDataFormProps {
  /** The seller's questions with the buyer's answers. */
  fields: readonly AdditionalDataModel[];
  onChange: (fields: readonly AdditionalDataModel[]) => void;
}

/** Asks the buyer of a game item for what the seller has to know, such as the account that receives the item. */
export function AdditionalDataForm({ fields, onChange }: AdditionalDataFormProps) {
  return (
    <div className="flex flex-col gap-12">
      <h2 className="font-medium text-14 leading-135">Informasi Tambahan</h2>
      {fields.map((field, index) => (
        <TextField
          key={index}
          label={field.label ?? ""}
          hint={field.placeholder ?? ""}
          inputMode={field.type === "text" ? "text" : "numeric"}
          compact
          // the name of a game account must stay exactly as typed
          autoCapitalize="none"
          autoCorrect="off"
          value={field.value ?? ""}
          onChange={(value) => onChange(fields.with(index, field.copyWith({ value })))}
        />
      ))}
    </div>
  );
}
