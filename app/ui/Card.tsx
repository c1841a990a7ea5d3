import type { ReactNode } from "react";

interface CardProps {
  /** Names a region of the page. */
  label?: string;
  children: ReactNode;
}

/** One subject of a page on which a purchase is completed. The first one lies on the `DarkTopBar`'s band. */
export const Card = ({ label, children }: CardProps) => (
  <section aria-label={label} className="flex shrink-0 flex-col gap-16 rounded-8 bg-white p-16 shadow-card">
    {children}
  </section>
);
