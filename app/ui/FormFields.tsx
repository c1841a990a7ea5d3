import type { ComponentProps } from "react";
import { isLoading, type Loaded } from "@/core/loaded";

interface FormFieldsProps extends ComponentProps<"div"> {
  /** What the form has sent, as `useFormEnd` gets it. */
  saving: Loaded<unknown> | null;
}

/** Around the fields of a form. They rest while what stands there is saved: what one sees is what is sent. */
export const FormFields = ({ saving, ...native }: FormFieldsProps) => <div inert={isLoading(saving)} {...native} />;
