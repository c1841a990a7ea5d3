import { EmptyState } from "./EmptyState";

/** Shown when the filter of a list matches no items. */
export const NothingMatches = ({ onReset }: { onReset: () => void }) => (
  <EmptyState
    title="Tidak Ada yang Cocok"
    message="Kurangi filternya atau tekan Reset ya."
    button={{ label: "Reset", variant: "outlined", onPress: onReset }}
  />
);
