/*
 * Draws one data package as a box with two buttons side by side, one to select it and one to open
 * its description. The selection belongs to the parent, which passes `selected` and is told of a
 * tap through `onPress`. Whether the description is open is known only to the tile.
 */
import DownIcon from "icon:caret-down";
import { useState } from "react";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { canBeBought } from "../../nominals";
import type { VoucherTopupProductModel } from "../../topup.model";
import { ChosenCorner } from "./NominalTile";
import { TopupPrice } from "./TopupPrice";

interface DataPackageTileProps {
  product: VoucherTopupProductModel;
  selected: boolean;
  onPress: () => void;
}

/** A data package. A tap selects it, if it can be bought. A button beside it shows or hides its description. */
export function DataPackageTile({ product, selected, onPress }: DataPackageTileProps) {
  // Each tile has its own state, so several descriptions can be open at once.
  const [descriptionExpanded, setExpanded] = useState(false);
  const { name, description } = product;
  // If false, both buttons are disabled and the whole box is faded.
  const isAvailable = canBeBought(product);
  const press = () => {
    hideKeyboard();
    onPress();
  };
  // The box is a `div` because a button must not contain another button. The phone page finds the
  // selected tile by `aria-pressed` on the first one.
  return (
    <div
      className={`relative flex rounded-8 border ${selected ? "border-brand" : "border-line"} ${isAvailable ? "" : "opacity-50"}`}
    >
      <button
        type="button"
        aria-pressed={selected}
        disabled={!isAvailable}
        onClick={press}
        className="flex min-w-0 flex-1 flex-col gap-8 p-12 text-left text-12 leading-135"
      >
        <span className="font-medium">{name}</span>
        <TopupPrice product={product} inLine />
        {descriptionExpanded && <span className="text-ink-300">{description}</span>}
      </button>
      {description && (
        <button
          type="button"
          aria-label={`Isi ${name}`}
          aria-expanded={descriptionExpanded}
          disabled={!isAvailable}
          onClick={() => setExpanded(!descriptionExpanded)}
          className="flex w-44 shrink-0 items-center justify-center"
        >
          <DownIcon className={`size-16 transition-transform ${descriptionExpanded ? "rotate-180" : ""}`} />
        </button>
      )}
      {selected && <ChosenCorner />}
    </div>
  );
}
