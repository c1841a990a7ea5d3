import type { ReactNode } from "react";
import { AppTopBar } from "@/ui/AppTopBar";

/** The white pages that let a member who has forgotten his PIN make a new one. */
export function ForgotPinPage({ intro, children }: { intro: string; children: ReactNode }) {
  return (
    <>
      <AppTopBar />
      <div className="flex min-h-0 flex-1 flex-col gap-24 overflow-y-auto px-16 pb-24">
        <div className="flex flex-col gap-8">
          <h2 className="font-semibold text-18">Lupa PIN</h2>
          <p className="text-12 text-grey">{intro}</p>
        </div>
        {children}
      </div>
    </>
  );
}
