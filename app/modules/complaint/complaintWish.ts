import type { Amount } from "@/core/money";
import { bool, int, list, type RecordOf, record, text } from "@/core/record";
import { isCertifiedOrder, statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { formatRupiah } from "@/ui/format/numbers";
import { type ComplainedProduct, complainedProducts } from "./complainedGoods";
import type { ComplainedLine } from "./complaint.service";
import { solutions } from "./complaintSolution";

/** What a buyer enters to file a complaint, or to change the requested solution. */
export interface ComplaintWish {
  readonly reason: string;
  /** The id of a `ComplaintTypeModel`. */
  readonly typeId: number | null;
  /**
   * The price reduction for each piece, in digits. In orders from certified stores, each line has its own reduction.
   */
  readonly reduction: string;
  readonly lines: readonly LineChoice[];
}
export interface LineChoice {
  readonly line: TransactionModel;
  readonly isChosen: boolean;
  readonly qty: number;
  readonly reduction: string;
}

export const newWish = (order: TransactionModel): ComplaintWish => ({
  reason: "",
  typeId: null,
  reduction: "",
  lines: (order.productOrders ?? []).map((line) => choiceOf(line)),
});

/**
 * Starts the form for another solution with the lines that the complaint is about, ticked. If these can't be
 * identified, it starts with all lines, unticked. If a product appears in several lines, none of them is ticked: the
 * buyer has to choose the right line.
 */
export function changedWish(order: TransactionModel): ComplaintWish {
  const lines = order.productOrders ?? [];
  const complained = complainedProducts(order);
  const own = lines.filter(({ productId }) => complained.some(({ id }) => id === productId));
  const choices = (own.length ? own : lines).map((line) => {
    const product = complained.find(({ id }) => id === line.productId);
    const isClear = lines.filter(({ productId }) => productId === line.productId).length === 1;
    const isChosen = !!product && isClear;
    return choiceOf(line, isChosen, { qty: product?.qty, priceReduction: product?.priceReduction });
  });
  return { ...newWish(order), lines: choices };
}

function choiceOf(
  line: TransactionModel,
  isChosen = false,
  { qty, priceReduction }: Partial<Omit<ComplainedProduct, "id">> = {},
): LineChoice {
  return { line, isChosen, qty: qty || (line.qty ?? 1), reduction: priceReduction ? String(priceReduction) : "" };
}

const LineTexts = record("LineTexts", {
  id: int({ required: true }),
  isChosen: bool({ or: false }),
  qty: int({ required: true }),
  reduction: text({ or: "" }),
});
/** What the phone keeps of the form until the complaint is filed. */
export const WishTexts = record("WishTexts", {
  reason: text({ or: "" }),
  typeId: int(),
  reduction: text({ or: "" }),
  lines: list(LineTexts, { or: [] }),
  unboxingLink: text({ or: "" }),
});
export type WishTexts = RecordOf<typeof WishTexts>;

export const textsOf = ({ lines, ...wish }: ComplaintWish, unboxingLink = ""): WishTexts =>
  WishTexts({
    ...wish,
    unboxingLink,
    lines: lines.map(({ line, ...choice }) => LineTexts({ ...choice, id: line.id })),
  });

/** Restores a kept form, with the lines that the order has now. */
export function keptWish({ lines, reason, typeId, reduction }: WishTexts, begun: ComplaintWish): ComplaintWish {
  const choices = begun.lines.map((choice) => {
    const kept = lines.find(({ id }) => id === choice.line.id);
    return kept ? { line: choice.line, isChosen: kept.isChosen, qty: kept.qty, reduction: kept.reduction } : choice;
  });
  return { reason, typeId, reduction, lines: choices };
}

/**
 * Where the buyer enters a price reduction: once for the whole complaint, or for each line. Null if the solution needs
 * none.
 */
export function reductionAsked(order: TransactionModel, typeId: number | null): "once" | "perLine" | null {
  if (typeId !== solutions.priceReduction || statusOf(order) === "onDelivery") return null;
  return isCertifiedOrder(order) ? "perLine" : "once";
}

/** Returns the errors in the price reductions. Each key is the id of a line, or "reduction" for the whole complaint. */
export function reductionProblems(
  order: TransactionModel,
  { typeId, lines, reduction }: ComplaintWish,
  rules: ReductionRules,
): Readonly<Record<string, string | undefined>> {
  const asked = reductionAsked(order, typeId);
  const chosen = lines.filter(({ isChosen }) => isChosen);
  const highestFor = ({ line }: LineChoice) => highestReduction({ price: line.amount, fee: order.feePcs });
  if (asked === "once") {
    const highest = Math.min(...(chosen.length ? chosen : lines).map(highestFor));
    return { reduction: reductionProblem(reduction, highest, rules) };
  }
  if (asked !== "perLine") return {};
  return Object.fromEntries(
    chosen.map((choice) => [choice.line.id, reductionProblem(choice.reduction, highestFor(choice), rules)]),
  );
}

/** Returns the errors for an empty reason, no chosen problem or solution, and no ticked line. */
export const missingIn = ({ reason, typeId, lines }: ComplaintWish): Readonly<Record<string, string | undefined>> => ({
  reason: reason.trim() ? undefined : "Alasan masih kosong",
  type: typeId === null ? "Pilih salah satu dulu ya." : undefined,
  lines: lines.some(({ isChosen }) => isChosen) ? undefined : "Pilih barang yang bermasalah dulu ya.",
});

interface ReductionRules {
  readonly emptyText: string;
  readonly lowest?: number;
}

function reductionProblem(digits: string, highest: number, { emptyText, lowest = 0 }: ReductionRules) {
  const amount = Number(digits);
  if (!amount) return emptyText;
  if (amount < lowest) return `Pengurangan Harga minimal ${formatRupiah(lowest)}`;
  if (!isMultipleOf5000(amount)) return "Pengurangan Harga harus kelipatan Rp5.000";
  if (amount > highest) return `Pengurangan harga tidak boleh lebih dari ${formatRupiah(highest)}`;
  return undefined;
}
const isMultipleOf5000 = (amount: number) => amount % 5000 === 0;

/** The highest possible reduction: the price of a piece, less the marketplace's fee. */
const highestReduction = ({ price, fee }: { price: Amount; fee: Amount }) => Math.max(0, (price ?? 0) - (fee ?? 0));

/** Returns the ticked lines, each with the requested reduction. */
export function filedLines(order: TransactionModel, wish: ComplaintWish): readonly ComplainedLine[] {
  const asked = reductionAsked(order, wish.typeId);
  return wish.lines
    .filter(({ isChosen }) => isChosen)
    .map(({ line, qty, reduction }) => ({
      productOrderId: line.id,
      qty,
      priceReduction: (asked && Number(asked === "perLine" ? reduction : wish.reduction)) || null,
    }));
}
