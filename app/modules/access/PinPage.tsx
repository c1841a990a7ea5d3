import type { ReactNode } from "react";
import { AppTopBar, VisuallyHiddenTitle } from "@/ui/bars/AppTopBar";

interface PinPageProps {
  title?: ReactNode;
  /** Replaces what the back arrow does. */
  onBack?: () => void;
  /** Stays at the bottom while the content scrolls. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A black page for typing a PIN. */
export function PinPage({ title = <VisuallyHiddenTitle />, onBack, footer, children }: PinPageProps) {
  return (
    <div className="flex min-h-0 flex-1 flex-col bg-black pb-[calc(var(--safe-bottom)+var(--keyboard))] text-white">
      <AppTopBar title={title} color="white" background="black" onBack={onBack} />
      <div className="flex min-h-0 flex-1 flex-col items-center gap-24 overflow-y-auto px-16 py-24">{children}</div>
      {footer}
    </div>
  );
}
