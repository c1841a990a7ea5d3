import type { ComponentProps } from "react";
import { useBloc } from "@/core/useBloc";
import { TextField } from "@/ui/fields/TextField";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";

interface DetailFieldProps extends Omit<ComponentProps<typeof TextField>, "value" | "onChange"> {
  form: ConsignBloc;
  name: "productName" | "weight" | "stock" | "length" | "width" | "height" | "productDescription" | "email";
}

/** A text field for one of the form's details. It reads its text itself, so that not every letter redraws the form. */
export function DetailField({ form, name, ...field }: DetailFieldProps) {
  const [text] = useBloc(form, ({ details }) => details[name]);
  return (
    <TextField {...field} value={text ?? ""} onChange={(typed) => form.add(ConsignEvent.change({ [name]: typed }))} />
  );
}
