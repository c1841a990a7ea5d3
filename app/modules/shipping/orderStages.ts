import { type OrderStatus, orderStatusFromCode } from "../transaction/orderStatus";
import type { OrderHistoryModel, OrderStatusModel } from "../transaction/tracking.model";

/** One of the four parts of an order's way. */
export interface OrderStage {
  readonly title: string;
  /** The order has come so far, or further. */
  readonly isReached: boolean;
  /** It has come so far and no further. */
  readonly isCurrent: boolean;
  /** What has happened there, the newest first. */
  readonly history: readonly OrderHistoryModel[];
}

/** The way of an order, from the first stage to the last. One that was called off ends early, and skips the rest. */
export function orderStages({ status, history }: OrderStatusModel): readonly OrderStage[] {
  // the server may leave it out; what has happened last tells it, too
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

/** How many stages the order has reached. */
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
