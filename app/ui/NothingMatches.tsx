import { EmptyState } from "./EmptyState";

/** Stands in place of a list that only its filter has emptied. */
export const NothingMatches = ({ onReset }: { onReset: () => void }) => (
  <EmptyState
    title="Tidak Ada yang Cocok"
    message="Kurangi filternya atau tekan Reset ya."
    button={{ label: "Reset", variant: "outlined", onPress: onReset }}
  />
);
