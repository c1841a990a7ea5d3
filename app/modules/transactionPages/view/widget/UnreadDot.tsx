import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { NewsDot } from "@/ui/content/NewsDot";

/** The dot on the corner of a chat button, shown while the chat about the order has unread messages. */
export function UnreadDot({ order: { chatNotify } }: { order: TransactionModel }) {
  if (chatNotify !== 1) return null;
  return <NewsDot label="Ada pesan baru" onCorner />;
}
