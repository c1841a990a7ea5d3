/*
 * Puts the pin field and the region picker on a gallery page, where both can be tried by hand. The
 * choices are held in local state and are gone when the page unmounts.
 */
import { useState } from "react";
import { pickRegion } from "@/modules/region/pickRegion";
import type { Coordinates } from "@/platform/location";
import { Button } from "@/ui/buttons/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { PinField } from "./PinField";

export default function Maps() {
  const [pin, setPin] = useState<Coordinates | null>(null);
  const [region, setRegion] = useState("Belum dipilih");
  // Leaving the picker without a choice keeps the region shown before.
  const choose = async () => {
    const chosen = await pickRegion();
    if (chosen) setRegion(`${chosen.village.name}, ${chosen.district.name}`);
  };
  return (
    <>
      <Piece name="PinField">
        <PinField pin={pin} onChange={setPin} emptyText="Kamu belum pin alamat (opsional)" />
      </Piece>
      <Piece name="pickRegion">
        <p className="text-12">{region}</p>
        <Button label="Pilih wilayah" onPress={choose} />
      </Piece>
    </>
  );
}
