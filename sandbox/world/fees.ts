/**
 * The fee that sellers see before they submit a product: a fixed amount for low prices, a percentage for all others.
 * The sandbox charges `consignFee` instead.
 */
export const feeBands = [
  { min: 1, max: 99_999, fee: 5_000, type: "fixed" },
  { min: 100_000, max: 999_999, fee: 5, type: "percentage" },
  { min: 1_000_000, max: 9_999_999, fee: 4, type: "percentage" },
  { min: 10_000_000, max: 1_000_000_000, fee: 3, type: "percentage" },
];

/** Categories with a lower fee, and one category with a percentage of its own. */
export const categoryFees = new Map([
  [50, { is_discount: 1, is_type: "percentage", discount_rate: 20 }],
  [41, { is_discount: 1, is_type: "nominal", discount_rate: 5_000 }],
  [55, { is_discount: 0, is_type: "percentage", discount_rate: 7 }],
]);

export interface FeeVoucher {
  code: string;
  rate: number;
  discount_type: "percentage" | "nominal" | "flat";
  title: string;
  stock: number;
  /** The voucher is not listed: sellers have to know its code. */
  isSecret?: true;
}

export const feeVouchers: FeeVoucher[] = [
  { code: "FEE50", rate: 50, discount_type: "percentage", title: "Potongan 50% Fee", stock: 3 },
  { code: "FLAT2500", rate: 2_500, discount_type: "flat", title: "Fee Cuma Rp2.500", stock: 1 },
  { code: "GRATIS", rate: 100, discount_type: "percentage", title: "Bebas Fee", stock: 1, isSecret: true },
  { code: "HABIS", rate: 10, discount_type: "percentage", title: "Potongan 10% Fee", stock: 0, isSecret: true },
];
