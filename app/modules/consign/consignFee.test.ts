/*
 * Checks the fee calculation from the price to the amount the seller receives. Each case changes a
 * few inputs of a regular sale at 1,000,000 rupiah, whose 5% fee is 50,000. A category rule
 * changes that fee first, a promotion or voucher then works on the result, and the sale type
 * decides last whether the seller pays it.
 */
import { expect, test } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import { FeeModel, type SaleTypeEnum, SubCategoryModel } from "./consign.model";
import { calculateFee, feeDiscountLabel } from "./consignFee";
import { VoucherModel } from "./voucher.model";

/**
 * Both limits belong to a band. The gap from 50,000 to 499,999 is needed by the test for a price
 * without a fee.
 */
const fees = [
  FeeModel({ min: 1, max: 49_999, fee: 2_500.9, type: "fixed" }),
  FeeModel({ min: 500_000, max: 2_000_000, fee: 5, type: "percentage" }),
];
const category = (discount: number, isType: string | null, discountRate: number) =>
  SubCategoryModel({ discount, isType, discountRate });
const voucher = (discountType: string, rate: number) => VoucherModel({ discountType, rate });
/**
 * Without `isVoucher: 1`, the product's promotion would be ignored and the voucher would count.
 */
const promoted = (rateDiscountType: string, rateDiscountFee: number) =>
  ProductModel({ isVoucher: 1, rateDiscountType, rateDiscountFee });

interface Case {
  price?: number;
  subCategory?: SubCategoryModel;
  voucher?: VoucherModel;
  product?: ProductModel;
  saleType?: SaleTypeEnum;
}
const ask = (given: Case) =>
  calculateFee({
    price: 1_000_000,
    fees,
    subCategory: null,
    voucher: null,
    product: null,
    saleType: "regular",
    ...given,
  });

/**
 * Lowers the standard fee by a fifth: 50,000 - 10,000 = 40,000. A 10% voucher then takes 4,000,
 * not 5,000, and leaves 36,000.
 */
const less20 = category(1, "percentage", 20);
// Fields left out of an expected object are not checked. The rounding case gives 500,010 * 5 / 100
// = 25,000.5, hence 25,001, whereas the fixed fee of 2,500.9 is cut to 2,500. For a flat voucher,
// `discount` holds the new fee itself.
test.each<[string, Case, object]>([
  ["as a percentage of the price", {}, { fee: 50_000, finalFee: 50_000, discount: 0, forYou: 950_000 }],
  ["for the lowest price of a fee band", { price: 500_000 }, { fee: 25_000 }],
  ["for the highest price of a fee band", { price: 2_000_000 }, { fee: 100_000 }],
  ["and rounds up half a rupiah", { price: 500_010 }, { fee: 25_001 }],
  ["as a fixed amount without fractions of a rupiah", { price: 49_999 }, { fee: 2_500, forYou: 47_499 }],
  [
    "with a category's discount in percent",
    { subCategory: less20 },
    { fee: 50_000, finalFee: 40_000, forYou: 960_000 },
  ],
  ["with a category's discount in rupiah", { subCategory: category(1, "nominal", 5_000.4) }, { finalFee: 45_000 }],
  [
    "with a category's discount that is higher than the fee",
    { subCategory: category(1, "nominal", 60_000) },
    { finalFee: -10_000, forYou: 1_010_000 },
  ],
  ["as the fixed fee of a category", { subCategory: category(1, null, 7_000) }, { finalFee: 7_000 }],
  [
    "as a category's own percentage of the price",
    { subCategory: category(0, "percentage", 3) },
    { fee: 50_000, finalFee: 30_000 },
  ],
  ["from the price alone if the category has no fee rule", { subCategory: category(0, null, 3) }, { finalFee: 50_000 }],
  [
    "with a voucher on top of a category's discount",
    { subCategory: less20, voucher: voucher("percentage", 10) },
    { discount: 4_000, finalFee: 36_000, forYou: 964_000 },
  ],
  ["as the flat fee of a voucher", { voucher: voucher("flat", 10_000) }, { discount: 10_000, finalFee: 10_000 }],
  ["with a voucher for a discount in rupiah", { voucher: voucher("nominal", 10_000) }, { finalFee: 40_000 }],
  [
    "with the product's own promotion instead of a voucher",
    { voucher: voucher("percentage", 10), product: promoted("percentage", 50) },
    { discount: 25_000, finalFee: 25_000 },
  ],
  ["as the flat fee of the product's own promotion", { product: promoted("flat", 9_000) }, { finalFee: 9_000 }],
  [
    "as 0 for an outright sale",
    { saleType: "outright", subCategory: less20, voucher: voucher("percentage", 10) },
    { fee: 50_000, discount: 4_000, finalFee: 0, forYou: 1_000_000 },
  ],
])("calculates the fee %s", (_, given, expected) => expect(ask(given)).toMatchObject(expected));

test("returns no fee for a price outside all fee bands", () => expect(ask({ price: 100_000 })).toBeNull());

// Thousands are cut, not rounded: 2,500 becomes 2K. The type is case-sensitive, so "Percentage"
// falls through to the rupiah label, which rounds 4,999.5 up. A null rate counts as 0.
test.each([
  [10, "percentage", "Fee 10%!"],
  [2.5, "percentage", "Fee 2.5%!"],
  [2500, "flat", "Fee 2K!"],
  [4999.5, "Percentage", "Rp5.000"],
  [null, null, "Rp0"],
])("labels a fee discount of %s with type %s as %s", (rate, type, label) =>
  expect(feeDiscountLabel(rate, type)).toBe(label),
);
