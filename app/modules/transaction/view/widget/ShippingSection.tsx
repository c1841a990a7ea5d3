/*
 * Shows the courier and, once there is one, the receipt number with a way to copy it.
 */
import { LabelValueRow } from "@/ui/LabelValueRow";
import type { OrderBloc } from "../../order.bloc";
import type { TransactionModel } from "../../transaction.model";

/** Who carries the goods, from whom, to whom, and where they are. */
export function ShippingSection({ order }: { bloc: OrderBloc; order: TransactionModel }) {
  // `senderCourierName` wins over `courierName`, and a dash stands in when both are null. Without
  // a receipt number its row is left out.
  const { senderCourierName, courierName, receiptNumber } = order;
  return (
    <section className="flex flex-col gap-4 p-16">
      <h2 className="font-semibold text-14">Detail Pengiriman</h2>
      <LabelValueRow layout="column" label="Kurir" value={senderCourierName ?? courierName ?? "-"} />
      {receiptNumber && <LabelValueRow layout="column" label="Nomor Resi" value={receiptNumber} copyable />}
    </section>
  );
}
