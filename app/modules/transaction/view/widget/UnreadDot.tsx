import { NewsDot } from "@/ui/NewsDot";
import type { TransactionModel } from "../../transaction.model";

/** On the corner of whatever leads to the talk about an order, while something there has not been read. */
export function UnreadDot({ order: { chatNotify } }: { order: TransactionModel }) {
  if (chatNotify !== 1) return null;
  return <NewsDot label="Ada pesan baru" onCorner />;
}
