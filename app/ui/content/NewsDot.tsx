/** A small dot, for example to mark news. On the corner of a button, the dot refers to what the button opens. */
export const NewsDot = ({ label, onCorner = false }: { label?: string; onCorner?: boolean }) => (
  <span
    role="img"
    aria-label={label}
    aria-hidden={!label}
    className={`size-6 shrink-0 rounded-full stands-out bg-alert ${onCorner ? "absolute top-0 right-0" : ""}`}
  />
);
