import { type OrderStatus, orderStatusFromCode } from "@/modules/transaction/orderStatus";
import type { OrderHistoryModel, OrderStatusModel } from "@/modules/transaction/tracking.model";

/** One of the four stages of an order. */
export interface OrderStage {
  readonly title: string;
  /** Whether the order has reached this stage. False for a stage that a cancelled order has skipped. */
  readonly isReached: boolean;
  /** Whether the order is in this stage now. */
  readonly isCurrent: boolean;
  /** The events of this stage, newest first. */
  readonly history: readonly OrderHistoryModel[];
}

/**
 * Returns all stages of an order, from first to last. A cancelled order is in the last stage, and has skipped all
 * earlier stages without events.
 */
export function orderStages({ status, history }: OrderStatusModel): readonly OrderStage[] {
  // the server may send no status; then the last event decides
  const now = orderStatusFromCode(status ?? history.at(-1)?.status ?? null);
  const reached = stageReachedBy[now];
  return stages.map(({ title, statuses }, index) => {
    const events = history.filter((event) => statuses.includes(orderStatusFromCode(event.status))).reverse();
    const isLast = index === stages.length - 1;
    const isSkipped = now === "declined" && !isLast && !events.length;
    return {
      title: now === "declined" && isLast ? "Batal" : title,
      isReached: index < reached && !isSkipped,
      isCurrent: index === reached - 1,
      history: events,
    };
  });
}

const stages: readonly { title: string; statuses: readonly OrderStatus[] }[] = [
  { title: "Menunggu Dikirim", statuses: ["waitPayment", "waitConfirmation", "waitDelivery"] },
  { title: "Pengiriman", statuses: ["onDelivery"] },
  { title: "Sampai", statuses: ["delivered", "complained"] },
  { title: "Selesai", statuses: ["complete", "declined"] },
];

/** The number of the stage that an order with this status has reached; 0 before the first stage. */
const stageReachedBy: Readonly<Record<OrderStatus, number>> = {
  waitPayment: 0,
  waitConfirmation: 0,
  waitDelivery: 1,
  onDelivery: 2,
  delivered: 3,
  complained: 3,
  complete: 4,
  declined: 4,
};
