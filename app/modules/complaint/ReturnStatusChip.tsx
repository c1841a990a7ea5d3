import type { ReactNode } from "react";

/** Where a return stands, in a word. */
export const ReturnStatusChip = ({ isDone, children }: { isDone: boolean; children: ReactNode }) => (
  <span
    className={`-my-2 inline-block rounded-8 px-6 py-4 font-medium text-10 ${isDone ? "bg-done/10 text-done" : "bg-amber/15 text-alert"}`}
  >
    {children}
  </span>
);
