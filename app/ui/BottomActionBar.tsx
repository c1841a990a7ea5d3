import type { ReactNode } from "react";
import { footRef } from "./snackBar";

interface BottomActionBarProps {
  children: ReactNode;
  shadow?: boolean;
  /** Keeps clear of the phone's gesture bar. */
  clearBottomInset?: boolean;
  liftAboveKeyboard?: boolean;
  /** Space at the sides; a sheet's frame has its own. */
  padded?: boolean;
}

/** White bar at the foot of a page or sheet. */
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
