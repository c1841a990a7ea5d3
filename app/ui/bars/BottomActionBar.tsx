import type { ReactNode } from "react";
import { footRef } from "../popups/snackBar";

interface BottomActionBarProps {
  children: ReactNode;
  shadow?: boolean;
  /** Adds space at the sides. Not needed inside an element with side padding, such as a `SheetFrame`. */
  padded?: boolean;
  liftAboveKeyboard?: boolean;
}

/** A white bar at the bottom of a page or sheet, for example with buttons. It leaves the phone's gesture bar free. */
export function BottomActionBar({
  children,
  shadow = true,
  padded = true,
  liftAboveKeyboard = false,
}: BottomActionBarProps) {
  return (
    <div
      ref={footRef}
      className={`relative shrink-0 bg-white pt-12 pb-[calc(12*var(--u)+var(--safe-bottom))] ${shadow ? "shadow-bar" : ""} ${padded ? "px-16" : ""} ${liftAboveKeyboard ? "mb-(--keyboard)" : ""}`}
    >
      {children}
    </div>
  );
}
