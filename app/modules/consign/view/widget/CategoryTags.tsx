/*
 * Provides the small red tags that tell what is special about a category. Each tag checks its own
 * condition and renders nothing if it doesn't apply, so callers can place it without a check. For
 * both discounts, the flag `discount` must be 1; the rate alone shows nothing.
 */
import DiscountIcon from "icon:seal-percent-fill";
import type { ReactNode } from "react";
import { numberToText } from "@/ui/format/numbers";
import { betaCategoryId, type CategoryModel, isGameProduct, type SubCategoryModel } from "../../consign.model";
import { feeDiscountLabel } from "../../consignFee";

/** Marks categories that are still being tried out. */
export const BetaTag = ({ categoryId: id }: { categoryId: number }) =>
  (id === betaCategoryId || isGameProduct({ id })) && <Tag>BETA</Tag>;

/** What a category takes off the fee. */
export const DiscountTag = ({ category: { discount, discountRate } }: { category: CategoryModel }) =>
  discount === 1 && <Tag>{numberToText(discountRate ?? 0)}% Off</Tag>;

/** What the seller pays in it. */
export const FeeTag = ({ category: { discount, discountRate, isType } }: { category: SubCategoryModel }) =>
  discount === 1 && (
    <Tag>
      <DiscountIcon className="size-12" />
      {feeDiscountLabel(discountRate, isType)}
    </Tag>
  );

/**
 * The shared look of the tags. The gap matters only where an icon precedes the text.
 */
const Tag = ({ children }: { children: ReactNode }) => (
  <span className="flex shrink-0 items-center gap-3 rounded-4 bg-danger px-6 py-2 font-semibold text-10 text-white leading-12">
    {children}
  </span>
);
