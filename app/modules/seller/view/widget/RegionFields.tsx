/*
 * Shows province, city, district and village as read-only fields, followed by the postal code of
 * the village. The fields are built from one table of levels, which says what each shows, when it
 * is enabled and which higher levels are handed to `pickRegion`. The parent holds the region and
 * gets a new one through `onChange`.
 */
import OpenIcon from "icon:caret-down";
import { pickRegion } from "@/modules/region/pickRegion";
import { cityDisplayName, type KnownRegion, type Region } from "@/modules/region/region.model";
import { TextField } from "@/ui/fields/TextField";

interface RegionFieldsProps {
  region: Partial<Region>;
  onChange: (region: Region) => void;
  /** Shown at the first missing level. */
  errorText?: string;
}

/** A field for each level of the region. A tap starts the choice at that level; the levels below are chosen again. */
export function RegionFields({ region, onChange, errorText }: RegionFieldsProps) {
  const { province, city, district, village } = region;
  const choose = async (known: KnownRegion) => {
    const chosen = await pickRegion(known);
    // Without a result the parent is not called, and the old region stays.
    if (chosen) onChange(chosen);
  };
  // `known` lists only the levels above the tapped one. A tap on "Kecamatan" passes the province
  // and city but not the old district or village, which may not fit the new choice. A level opens
  // once the one directly above it is set.
  const levels = [
    { label: "Provinsi", value: province?.name, known: {}, isOpen: true },
    { label: "Kota/Kabupaten", value: city && cityDisplayName(city), known: { province }, isOpen: !!province },
    { label: "Kecamatan", value: district?.name, known: { province, city }, isOpen: !!city },
    { label: "Kelurahan/Desa", value: village?.name, known: { province, city, district }, isOpen: !!district },
  ];
  // If only the province and city are set, this is "Kecamatan", and the error appears there alone.
  // With all four set it is undefined and no field shows an error.
  const missing = levels.find(({ value }) => !value);
  // The postal code is empty until a village is chosen, and "-" if that village has none.
  return (
    <>
      {levels.map(({ label, value, known, isOpen }) => (
        <TextField
          key={label}
          label={label}
          value={value ?? ""}
          readOnly
          enabled={isOpen}
          errorText={label === missing?.label ? errorText : undefined}
          onPress={() => choose(known)}
          suffix={<OpenIcon className="size-16" />}
        />
      ))}
      <TextField label="Kode POS" value={village ? village.postalCode || "-" : ""} readOnly />
    </>
  );
}
