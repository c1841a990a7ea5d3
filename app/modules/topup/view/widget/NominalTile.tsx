/*
 * Draws one product as a button with its name, description and price, and a check mark in the
 * corner when it is selected. The tile holds no state: the parent decides `selected` and acts on
 * `onPress`. `DataPackageTile` uses the same check mark.
 */
import CheckIcon from "icon:check-bold";
import FireIcon from "icon:fire-fill";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { canBeBought } from "../../nominals";
import type { VoucherTopupProductModel } from "../../topup.model";
import { TopupPrice } from "./TopupPrice";

interface NominalTileProps {
  product: VoucherTopupProductModel;
  selected: boolean;
  onPress: () => void;
  /** The number of decimals to which the discount's percentage is rounded. */
  decimals?: number;
}

/** A product, such as an amount of credit. A tap selects it, if it can be bought. */
export function NominalTile({ product, selected, onPress, decimals }: NominalTileProps) {
  // `isPopular` is compared with 1 throughout, so another value, such as 0, counts as not popular.
  const { name, description, isPopular } = product;
  const isAvailable = canBeBought(product);
  // Used only while the tile is selected; otherwise the border has the neutral colour.
  const accent = isPopular === 1 ? "border-alert" : "border-brand";
  // A disabled button gets no click, so this runs only for a product that can be bought. The
  // keyboard may still be open from a text field on the same page.
  const press = () => {
    hideKeyboard();
    onPress();
  };
  // The phone page searches for `aria-pressed` to scroll to the selected tile. `relative` is
  // needed because the "Populer" label and the check mark are placed against the edges of the
  // button.
  return (
    <button
      type="button"
      aria-pressed={selected}
      disabled={!isAvailable}
      onClick={press}
      className={`relative flex size-full min-h-72 flex-col justify-between gap-8 rounded-8 border px-12 py-10 text-left text-12 leading-135 disabled:opacity-50 ${selected ? accent : "border-line"}`}
    >
      {isPopular === 1 && (
        <span
          className={`-top-9 -left-4 absolute flex items-center gap-4 rounded-8 px-6 py-3 font-semibold text-8 text-white leading-none ${isAvailable ? "bg-alert" : "bg-grey"}`}
        >
          <FireIcon className="size-8" />
          Populer
        </span>
      )}
      <span className="flex max-w-full flex-col gap-4 break-words">
        <span className="pr-12 font-medium">{name}</span>
        {description && <span className="line-clamp-2 text-10 text-grey-mid">{description}</span>}
      </span>
      <TopupPrice product={product} decimals={decimals} />
      {selected && <ChosenCorner isPopular={isPopular === 1} />}
    </button>
  );
}

/** The check mark in the corner of a selected tile. */
export const ChosenCorner = ({ isPopular = false }: { isPopular?: boolean }) => (
  <span
    className={`-top-px -right-px absolute flex size-20 items-center justify-center rounded-tr-8 rounded-bl-8 text-white ${isPopular ? "bg-alert" : "bg-brand"}`}
  >
    <CheckIcon className="size-12" />
  </span>
);
