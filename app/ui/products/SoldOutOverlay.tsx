/** Darkens the picture below it, and says that the product is sold out. */
export function SoldOutOverlay() {
  return (
    <span className="absolute inset-0 flex items-center justify-center bg-black/50">
      <span className="rounded-full bg-black/70 px-12 py-4 font-semibold text-12 text-white">Sold Out</span>
    </span>
  );
}
