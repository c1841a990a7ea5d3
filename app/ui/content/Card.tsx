import type { ReactNode } from "react";

interface CardProps {
  /** The section's name for screen readers. */
  label?: string;
  children: ReactNode;
}

/** A white card, for pages with a `DarkTopBar`. */
export const Card = ({ label, children }: CardProps) => (
  <section aria-label={label} className="flex shrink-0 flex-col gap-16 rounded-8 bg-white p-16 shadow-card">
    {children}
  </section>
);
