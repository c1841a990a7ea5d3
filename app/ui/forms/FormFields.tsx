import type { ComponentProps } from "react";
import { isLoading, type Loaded } from "@/core/loaded";

interface FormFieldsProps extends ComponentProps<"div"> {
  /** The request that sends the form. */
  saving: Loaded<unknown> | null;
}

/** Wraps the fields of a form. They can't be changed while the form is being sent, so that they show what was sent. */
export const FormFields = ({ saving, ...native }: FormFieldsProps) => <div inert={isLoading(saving)} {...native} />;
