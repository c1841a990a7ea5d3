import MoreIcon from "icon:dots-three";
import { scaleRadius } from "./scale";
import { tapArea } from "./tapArea";

interface MoreButtonProps {
  /** Names what the menu is about, where several stand on a page. */
  of?: string | null;
  /** As high as the buttons beside it. In a bar at the head, or at the end of a line, it has no frame. */
  height?: number | "bar";
  /** The button itself is for menus that open beside it. */
  onPress: (button: HTMLElement) => void;
}

/** The way to everything else that can be done. */
export function MoreButton({ of, height = 40, onPress }: MoreButtonProps) {
  const isFramed = height !== "bar";
  return (
    <button
      type="button"
      aria-label={of ? `Lainnya: ${of}` : "Lainnya"}
      aria-haspopup="dialog"
      onClick={({ currentTarget }) => onPress(currentTarget)}
      className={`flex shrink-0 items-center justify-center ${isFramed ? "rounded-4 border border-brand text-brand" : ""} ${tapArea}`}
      style={isFramed ? { width: scaleRadius(height), height: scaleRadius(height) } : undefined}
    >
      <MoreIcon className={isFramed ? "size-20" : "size-24"} />
    </button>
  );
}
