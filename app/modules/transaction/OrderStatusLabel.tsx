import { type StatusLabel, statusColors } from "./orderStatus";

/** An order's state in a word, as the cards of the lists and the chats show it. */
export function OrderStatusChip({ label, tone }: StatusLabel) {
  return <span className={`shrink-0 rounded-2 px-8 py-3 font-medium text-10 ${statusColors[tone].chip}`}>{label}</span>;
}

/**
 * The same behind a coloured bar, which heads an order's own page; `compact` stands in the talk about it. It is read out when
 * the order moves on.
 */
export function OrderStatusLine({ label, tone, compact = false }: StatusLabel & { compact?: boolean }) {
  return (
    <span
      aria-live="polite"
      className={`flex items-center ${compact ? "gap-4 text-12" : "gap-12 font-semibold text-14"}`}
    >
      <span className={`w-4 shrink-0 ${compact ? "h-16" : "h-32"} ${statusColors[tone].bar}`} />
      {label}
    </span>
  );
}
