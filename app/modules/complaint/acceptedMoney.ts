import { type Amount, sumOf, times } from "@/core/money";
import { isPickupCourierOrder } from "@/modules/transaction/courierKind";
import { isCertifiedOrder } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { complainedGoods } from "./complainedGoods";
import { solutionName, solutions } from "./complaintSolution";

interface AcceptedMoney {
  readonly goods: MoneyRow;
  readonly deductions: readonly MoneyRow[];
  readonly total: Amount;
  /** Shipping, packing and insurance, as far as the seller pays for them. */
  readonly otherCosts: Amount;
  /** As calculated by the server. */
  readonly received: Amount;
}
interface MoneyRow {
  readonly label: string;
  readonly amount: Amount;
  /** The amount is added, not deducted. */
  readonly isBonus?: boolean;
}

/** Calculates what is left for a seller who refunds the buyer fully or in part. */
export function acceptedMoney(order: TransactionModel, { isRefund }: { isRefund: boolean }): AcceptedMoney {
  const { feePcs, isSnatch, amountSnatch, isAuction, priceMarkup } = order;
  const lines = linesOf(order, isRefund);
  const complained = complainedIn(order);
  const pieces = count(lines);
  const returned = count(complained);
  const goods = sumOf(...lines.map(({ price, qty }) => times(price, qty)));
  const reduction = sumOf(...complained.map(({ price, reduction, qty }) => times(isRefund ? price : reduction, qty)));

  const fee = times(feePcs, isRefund ? pieces - returned : pieces);
  const snatch = !isRefund && isSnatch === 1 && amountSnatch !== null ? snatchSellerShare(order) : null;
  const bonus = isRefund ? 0 : isAuction ? (priceMarkup ?? 0) : (snatch ?? 0);
  const isForwarded = isPickupCourierOrder(order);
  const solution = isRefund ? solutions.fullRefund : solutions.priceReduction;
  return {
    goods: { label: `Total Harga (${pieces} barang)`, amount: goods },
    deductions: [
      ...(snatch === null ? [] : [{ label: "Tikung Barang", amount: snatch, isBonus: true }]),
      { label: isRefund ? "Consign Fee" : `Fee Velunda (${pieces} barang)`, amount: fee },
      { label: `${solutionName(solution)} (${returned} barang)`, amount: reduction },
    ],
    total: sumOf(goods, negative(fee), negative(reduction), bonus),
    // the marketplace pays the couriers who pick up the parcel from the seller
    otherCosts: sumOf(
      isForwarded ? 0 : (order.shippingFee ?? 0),
      isForwarded ? 0 : (order.woodPackingFee ?? 0),
      order.insuranceToko ?? 0,
    ),
    received: order.totalReturnSeller,
  };
}

interface Line {
  readonly price: Amount;
  readonly qty: number;
}

/** Goods from an auction count with their starting price, unless they go back. */
function linesOf({ productOrders, isAuction, startPrice }: TransactionModel, isRefund: boolean): readonly Line[] {
  const firstPrice = isAuction && !isRefund ? startPrice : null;
  return (productOrders ?? []).map(({ amount, qty }) => ({ price: firstPrice ?? amount, qty: qty ?? 1 }));
}

/** If the goods can't be identified, the complaint counts as being about the first line of the order. */
function complainedIn(order: TransactionModel) {
  const { complainQty, complainQtyChange, fund, fundChange } = order;
  const reductionOfAll = fundChange ?? fund;
  const goods = complainedGoods(order).map(({ line, qty, priceReduction }) => {
    // the reduction of a single product counts only in orders from certified stores, and 0 means that there is none
    const own = isCertifiedOrder(order) ? priceReduction : null;
    return { price: line.amount, qty, reduction: own || reductionOfAll };
  });
  if (goods.length) return goods;
  return (order.productOrders ?? []).slice(0, 1).map(({ amount: price }) => {
    return { price, qty: complainQtyChange ?? complainQty ?? 1, reduction: reductionOfAll };
  });
}

/**
 * Returns the seller's share of what the bids have added to the price. The second number of `ratioMarkup` is the
 * seller's part: with "1/3", the seller gets three quarters. Without a ratio, the seller gets half.
 */
export function snatchSellerShare({ amountSnatch, ratioMarkup }: TransactionModel): number {
  const [, rest, seller] = (/^(\d+)\/(\d+)$/.exec(ratioMarkup ?? "") ?? []).map(Number);
  const isRatio = rest !== undefined && seller !== undefined && rest + seller > 0;
  return Math.round((amountSnatch ?? 0) * (isRatio ? seller / (rest + seller) : 1 / 2));
}

const count = (lines: readonly { readonly qty: number }[]) => lines.reduce((sum, { qty }) => sum + qty, 0);
const negative = (amount: Amount): Amount => (amount === null ? null : -amount);
