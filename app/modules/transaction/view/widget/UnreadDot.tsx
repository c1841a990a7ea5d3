import type { TransactionModel } from "../../transaction.model";

/** On the corner of whatever leads to the talk about an order, while something there has not been read. */
export function UnreadDot({ order: { chatNotify } }: { order: TransactionModel }) {
  if (chatNotify !== 1) return null;
  return (
    <span role="img" aria-label="Ada pesan baru" className="absolute top-0 right-0 size-8 rounded-full bg-alert" />
  );
}
