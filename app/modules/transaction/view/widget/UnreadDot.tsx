import { NewsDot } from "@/ui/NewsDot";
import type { TransactionModel } from "../../transaction.model";

/** The dot on the corner of a chat button, shown while the chat about the order has unread messages. */
export function UnreadDot({ order: { chatNotify } }: { order: TransactionModel }) {
  if (chatNotify !== 1) return null;
  return <NewsDot label="Ada pesan baru" onCorner />;
}
