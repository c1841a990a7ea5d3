/*
 * Shows the labels of order statuses in the gallery, as chips and as lines, the latter in normal
 * and compact form.
 */
import { Piece } from "@/ui/gallery/GalleryPage";
import { OrderStatusChip, OrderStatusLine } from "./OrderStatusLabel";
import { orderStatusLabel, purchaseStatuses } from "./orderStatus";

/**
 * "Diproses" comes last, so `slice(-4)` below includes it. The labels are also the React keys, so
 * no two states in a list may share one.
 */
const states = [
  ...purchaseStatuses.map((status) => orderStatusLabel(status)),
  { label: "Diproses", tone: "asked" } as const,
];

export default function Orders() {
  return (
    <>
      <Piece name="OrderStatusChip">
        <div className="flex flex-wrap gap-8">
          {states.map((state) => (
            <OrderStatusChip key={state.label} {...state} />
          ))}
        </div>
      </Piece>
      <Piece name="OrderStatusLine">
        {states.slice(-4).map((state) => (
          <OrderStatusLine key={state.label} {...state} />
        ))}
        {states.slice(-4).map((state) => (
          <OrderStatusLine key={state.label} {...state} compact />
        ))}
      </Piece>
    </>
  );
}
