/*
 * Builds the rows of the category picker: a name with the tags that apply to it. Categories and
 * sub-categories share the row and the beta tag, but word their discounts differently: a category
 * shows a plain percentage, while a sub-category leaves the wording to `feeDiscountLabel`, which
 * also takes `isType` into account.
 */
import DiscountIcon from "icon:seal-percent-fill";
import type { ReactNode } from "react";
import { numberToText } from "@/ui/format/numbers";
import { betaCategoryId, type CategoryModel, isGameProduct, type SubCategoryModel } from "../../consign.model";
import { feeDiscountLabel } from "../../consignFee";
import { PickerRow } from "./PickerRow";

interface CategoryRowProps<T> {
  category: T;
  onPress: () => void;
}

/**
 * `discount` is a flag and not an amount: only 1 shows the tag, and the number comes from
 * `discountRate`. A missing rate is shown as 0.
 */
export const CategoryRow = ({ category, onPress }: CategoryRowProps<CategoryModel>) => (
  <PickerRow label={category.name} onPress={onPress}>
    <BetaTag categoryId={category.id} />
    {category.discount === 1 && <Tag>{numberToText(category.discountRate ?? 0)}% Off</Tag>}
  </PickerRow>
);

/**
 * Only the sub-categories can appear as selected, because choosing one completes the choice; a
 * category merely leads on to the next list.
 */
export const SubCategoryRow = ({
  category,
  isSelected,
  onPress,
}: CategoryRowProps<SubCategoryModel> & { isSelected: boolean }) => (
  <PickerRow label={category.name} selected={isSelected} onPress={onPress}>
    <BetaTag categoryId={category.id} />
    <FeeTag category={category} />
  </PickerRow>
);

/** Marks the categories that are still in beta. */
export const BetaTag = ({ categoryId: id }: { categoryId: number }) =>
  (id === betaCategoryId || isGameProduct({ id })) && <Tag>BETA</Tag>;

/** Shows the fee discount of a sub-category, if any. */
export const FeeTag = ({ category: { discount, discountRate, isType } }: { category: SubCategoryModel }) =>
  discount === 1 && (
    <Tag>
      <DiscountIcon className="size-12" />
      {feeDiscountLabel(discountRate, isType)}
    </Tag>
  );

/**
 * `shrink-0` keeps the tag whole when a long name competes for the width of the row.
 */
const Tag = ({ children }: { children: ReactNode }) => (
  <span className="flex shrink-0 items-center gap-3 rounded-4 bg-danger px-6 py-2 font-semibold text-10 text-white leading-12">
    {children}
  </span>
);
