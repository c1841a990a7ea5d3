/*
 * Shows a small coloured chip for the way a trading card is sold. A tap opens a bottom sheet that
 * explains both ways, whichever one the chip shows, and the button in its footer closes it.
 */
import CardsIcon from "icon:cards-fill";
import SealIcon from "icon:seal-check-fill";
import { Button } from "@/ui/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import type { PokemonCardTypeEnum } from "../../product.model";

/**
 * The keys are the values of the card type, so a new value needs an entry here; without one, the
 * destructuring in the chip throws.
 */
const types = {
  graded: { label: "Graded Cards", icon: SealIcon, ground: "bg-linear-to-r from-[#b8860b] to-star" },
  raw: { label: "Raw Cards", icon: CardsIcon, ground: "bg-linear-to-r from-brand-dark to-brand" },
};

/** How a trading card is sold. */
export function CardTypeChip({ type }: { type: PokemonCardTypeEnum }) {
  // The icon gets a capitalised name because JSX would take a lower-case tag for an HTML element.
  const { label, icon: TypeIcon, ground } = types[type];
  return (
    <button
      type="button"
      onClick={() => showBottomSheetView((close) => <CardTypeInfo onClose={close} />)}
      className={`flex h-24 w-fit items-center gap-4 rounded-4 px-8 font-medium text-10 text-white leading-none shadow-card active:opacity-80 ${ground}`}
    >
      <TypeIcon className="size-14" />
      {label}
    </button>
  );
}

function CardTypeInfo({ onClose }: { onClose: () => void }) {
  return (
    <SheetFrame footer={<Button label="Ok, Saya Mengerti" fullWidth onPress={onClose} />}>
      <div className="flex flex-col gap-12 text-12 leading-135">
        <h2 className="text-center font-bold text-14">Jenis Kartu Pokemon</h2>
        <p>
          <b className="font-semibold">Graded Cards:</b> Kartu yang sudah dinilai & disegel oleh grading company (misal:
          PSA, BGS, CGC). Biasanya ada casing transparan & label rating (contoh: PSA 10, BGS 9.5).
        </p>
        <p>
          <b className="font-semibold">Raw Cards:</b> Kartu biasa yang belum di-grading, masih loose (tanpa casing).
        </p>
      </div>
    </SheetFrame>
  );
}
