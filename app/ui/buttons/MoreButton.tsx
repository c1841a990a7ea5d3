import MoreIcon from "icon:dots-three";
import { scaleRadius } from "../scale";
import { tapArea } from "./tapArea";

interface MoreButtonProps {
  /** What the menu is about, for screen readers. Needed if a page has several of these buttons. */
  of?: string | null;
  /** The height in design units. "bar" draws no border, for headers and the end of a line. */
  height?: number | "bar";
  /** Gets the button element, so that a menu can open beside it. */
  onPress: (button: HTMLElement) => void;
}

/** A button with three dots that opens a menu of further actions. */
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
