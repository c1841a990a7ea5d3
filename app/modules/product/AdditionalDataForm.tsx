import { useState } from "react";
import { TextField } from "@/ui/TextField";
import type { AdditionalDataModel } from "./product.model";

interface AdditionalDataFormProps {
  /** The seller's questions, with the answers that the fields begin with. */
  fields: readonly AdditionalDataModel[];
  onEdit: (index: number, value: string) => void;
}

/** What the seller of a game's item must know, such as where it shall go. */
export function AdditionalDataForm({ fields, onEdit }: AdditionalDataFormProps) {
  return (
    <div className="flex flex-col gap-12">
      <h2 className="font-medium text-14 leading-135">Informasi Tambahan</h2>
      {fields.map((field, index) => (
        <Answer key={index} field={field} onEdit={(value) => onEdit(index, value)} />
      ))}
    </div>
  );
}

function Answer({ field, onEdit }: { field: AdditionalDataModel; onEdit: (value: string) => void }) {
  const [answer, setAnswer] = useState(field.value ?? "");
  const edit = (value: string) => {
    setAnswer(value);
    onEdit(value);
  };
  return (
    <TextField
      label={field.label ?? ""}
      hint={field.placeholder ?? ""}
      kind={field.type === "text" ? "defaultType" : "numberOnly"}
      compact
      value={answer}
      onChange={edit}
    />
  );
}
