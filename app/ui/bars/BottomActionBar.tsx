import type { ReactNode } from "react";
import { footRef } from "../popups/snackBar";

interface BottomActionBarProps {
  children: ReactNode;
  shadow?: boolean;
  /** Adds space for the phone's gesture bar. */
  clearBottomInset?: boolean;
  liftAboveKeyboard?: boolean;
  /** Adds space at the sides. Not needed inside an element with side padding, such as a `SheetFrame`. */
  padded?: boolean;
}

/** A white bar at the bottom of a page or sheet, for example with buttons. */
export function BottomActionBar({
  children,
  shadow = false,
  clearBottomInset = false,
  liftAboveKeyboard = false,
  padded = false,
}: BottomActionBarProps) {
  return (
    <div
      ref={footRef}
      className={`relative shrink-0 bg-white py-12 ${shadow ? "shadow-bar" : ""} ${padded ? "px-16" : ""}`}
      style={{
        paddingBottom: clearBottomInset ? "calc(12 * var(--u) + var(--safe-bottom))" : undefined,
        marginBottom: liftAboveKeyboard ? "var(--keyboard)" : undefined,
      }}
    >
      {children}
    </div>
  );
}
