import type { ReactNode } from "react";

interface IconLabelTileProps {
  icon: ReactNode;
  label: string;
  onPress: () => void;
}

/** A white card with an icon and a label. Several of them in a row get equal widths. */
export function IconLabelTile({ icon, label, onPress }: IconLabelTileProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className="flex min-w-0 flex-1 items-center justify-center gap-16 rounded-8 bg-white px-12 py-16 text-12 text-ink shadow-card"
    >
      {icon}
      {label}
    </button>
  );
}
