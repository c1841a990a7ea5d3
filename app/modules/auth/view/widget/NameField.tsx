import UserIcon from "icon:user";
import type { ComponentProps } from "react";
import { TextField } from "@/ui/fields/TextField";
import { containsEmoji } from "@/ui/format/texts";

export function NameField(field: Pick<ComponentProps<typeof TextField>, "hint" | "value" | "onChange" | "errorText">) {
  return <TextField {...field} label="Nama Lengkap" kind="name" autoComplete="name" icon={UserIcon} />;
}

/** Returns the error of a full name. `missing` is the message for an empty name. */
export function nameError(name: string, missing: string): string | undefined {
  if (!name.trim()) return missing;
  return containsEmoji(name) ? "Nama Lengkap tidak boleh mengandung emoji." : undefined;
}
