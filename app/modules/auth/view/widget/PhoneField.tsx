/*
 * Gives `TextField` the fixed look of a phone number. The "+62" is only a prefix on the screen, so
 * the owner has to add it wherever the full number is needed.
 */
import PhoneIcon from "icon:device-mobile";
import InfoIcon from "icon:info";
import { FieldButton, TextField } from "@/ui/fields/TextField";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";

interface PhoneFieldProps {
  label: string;
  /** The digits after "+62". */
  value: string;
  onChange: (phoneNumber: string) => void;
  errorText?: string;
}

export function PhoneField(field: PhoneFieldProps) {
  // The owner's props are spread first, so the fixed ones after them can't be overridden.
  return (
    <TextField
      {...field}
      hint="8xxx"
      kind="numberOnly"
      autoComplete="tel-national"
      icon={PhoneIcon}
      prefix="+62"
      suffix={<FieldButton icon={InfoIcon} label="Info pendaftaran seller" onPress={explain} />}
    />
  );
}

function explain() {
  showMessageSheet({
    title: "Perhatian",
    message: "Nomor HP digunakan untuk pendaftaran sebagai seller.",
    buttonText: "Ok, Mantap",
    align: "start",
  });
}
