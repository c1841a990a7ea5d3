import type { ReactNode } from "react";
import { pageBody } from "@/ui/pages/pageBody";
import { footRef } from "@/ui/popups/snackBar";

/** The footer stays at the bottom while the content scrolls. */
export const StepFrame = ({ children, footer }: { children: ReactNode; footer: ReactNode }) => (
  <>
    <div id="verification-step" className={`${pageBody} gap-20 px-16 py-16 text-12 leading-135`}>
      {children}
    </div>
    <div ref={footRef} className="shrink-0 px-16 pt-12 pb-[calc(16*var(--u)+var(--safe-bottom))]">
      {footer}
    </div>
  </>
);

/** A translucent box on the dark background of the verification page. */
export const GlassBox = ({ children }: { children: ReactNode }) => (
  <div className="flex flex-col gap-8 rounded-8 bg-white/15 p-12">{children}</div>
);
