import type { TransactionModel } from "../transaction/transaction.model";

/** What a buyer can want, by the numbers of the server. Any other number is what is wrong with a parcel on its way. */
export const solutions = { fullRefund: 1, priceReduction: 2, exchange: 8 } as const;

type Complained = Pick<TransactionModel, "complainAction" | "complainActionChange" | "recomplainApprovedAt">;

/** The solution that counts now: what the buyer has changed his mind to, until the seller has agreed to something. */
export const effectiveComplainAction = (order: Complained): number | null =>
  order.recomplainApprovedAt === null ? pendingSolution(order) : order.complainAction;

/** What the buyer wanted last. */
export const pendingSolution = ({ complainAction, complainActionChange }: Complained) =>
  complainActionChange ?? complainAction;

/** The solution as three places want to know it; 0 where they have nothing to say. */
interface SolutionCodes {
  /** What "Selesaikan Komplain" would agree to. */
  readonly accepted: number;
  /** Which facts the complaint's own page shows. */
  readonly detailSolutionCode: number;
  /** Which facts the order's page shows. */
  readonly statusDetailSolutionCode: number;
}

export function solutionCodes({
  complainAction: action,
  complainActionChange: change,
  recomplainApprovedAt,
}: Complained): SolutionCodes {
  const isApproved = recomplainApprovedAt !== null;
  if (action === 1 || action === 2) {
    const known = `${action} ${isApproved ? "approved" : "open"} ${change ?? "-"}`;
    return (action === 1 && isApproved ? everywhere(1) : codes[known]) ?? everywhere(0);
  }
  const code = change === null ? (action ?? 0) : change === 2 ? 2 : change === 1 && isApproved ? 1 : 0;
  return { accepted: code, detailSolutionCode: code, statusDetailSolutionCode: 0 };
}

const everywhere = (code: number): SolutionCodes => ({
  accepted: code,
  detailSolutionCode: code,
  statusDetailSolutionCode: code,
});

/** The first wish, whether the seller has agreed, and the changed wish. */
const codes: Readonly<Record<string, SolutionCodes | undefined>> = {
  "1 open -": everywhere(1),
  "1 open 2": everywhere(2),
  "2 open -": everywhere(2),
  "2 open 2": everywhere(2),
  "2 open 1": { accepted: 0, detailSolutionCode: 2, statusDetailSolutionCode: 2 },
  "2 approved 2": { accepted: 0, detailSolutionCode: 2, statusDetailSolutionCode: 0 },
};
