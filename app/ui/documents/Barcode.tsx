import { barsOf } from "@/platform/code128";

/** A text as a Code 128 barcode for couriers' scanners. Shows a message if the text can't be encoded. */
export function Barcode({ text, label }: { text: string; label: string }) {
  const bars = barsOf(text);
  if (!bars) {
    return (
      <p
        role="alert"
        className="flex size-full items-center justify-center text-balance text-center text-12 text-ink-300"
      >
        {text ? "Barcode tidak tersedia. Tunjukkan kodenya saja ya." : "Kodenya belum tersedia. Cek lagi nanti ya."}
      </p>
    );
  }
  const lines = [...bars].flatMap((bar, x) => (bar === "1" ? `M${x} 0h1v1h-1z` : []));
  return (
    <svg
      viewBox={`0 0 ${bars.length} 1`}
      preserveAspectRatio="none"
      shapeRendering="crispEdges"
      className="size-full text-black"
    >
      <title>{label}</title>
      <path d={lines.join("")} fill="currentColor" />
    </svg>
  );
}
