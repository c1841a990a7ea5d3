/** Marks what has not been seen yet; on the corner of a button it belongs to what that opens. */
export const NewsDot = ({ label, onCorner = false }: { label?: string; onCorner?: boolean }) => (
  <span
    role="img"
    aria-label={label}
    aria-hidden={!label}
    className={`size-6 shrink-0 rounded-full stands-out bg-alert ${onCorner ? "absolute top-0 right-0" : ""}`}
  />
);
