import { formatRupiah } from "@/ui/format/numbers";
import { movementOf, type UserWithdrawModel } from "../../withdraw.model";

/**
 * Shows the amount of a movement: "+ Rp50.000" for income, and a red amount with a minus for money that left the
 * wallet.
 */
export function MovementAmount({ of: movement }: { of: UserWithdrawModel }) {
  const { amount, isIncome } = movementOf(movement);
  return (
    <span className={`shrink-0 font-medium ${isIncome ? "" : "text-alert"}`}>
      {isIncome ? "+ " : "- "}
      {formatRupiah(amount)}
    </span>
  );
}

export function MovementStatus({ of: movement }: { of: UserWithdrawModel }) {
  const { isDone } = movementOf(movement);
  return (
    <span
      className={`self-start rounded-4 px-8 py-2 text-10 leading-135 ${isDone ? "bg-[#72ff936b] text-[#077135]" : "bg-[#ffd9726b] text-[#e38509]"}`}
    >
      {isDone ? "Berhasil" : "Proses"}
    </span>
  );
}
