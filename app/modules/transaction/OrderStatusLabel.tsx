import { type StatusLabel, statusColors } from "./orderStatus";

/** The status of an order as a small label, for example on its card in a list. */
export function OrderStatusChip({ label, tone }: StatusLabel) {
  return <span className={`shrink-0 rounded-2 px-8 py-3 font-medium text-10 ${statusColors[tone].chip}`}>{label}</span>;
}

/**
 * The status of an order with a coloured bar in front, at the top of the order's page. Screen readers announce a new
 * status.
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
