import { type CSSProperties, type KeyboardEvent, useEffect, useEffectEvent, useRef } from "react";
import { formatRupiah } from "@/ui/format/numbers";
import { draggedPrice, type PriceRange, releasedPrice } from "../../offerPrice";

interface PriceSliderProps {
  range: PriceRange & { readonly max: number };
  step: number;
  value: number;
  /** Called while the slider is dragged, and with null if the finger scrolls the page instead. */
  onDrag: (price: number | null) => void;
  /** Called when the slider is released, and after an arrow key. */
  onChoose: (price: number) => void;
}

/** A slider that chooses a price from the range. */
export function PriceSlider({ range, step, value, onDrag, onChoose }: PriceSliderProps) {
  const slider = useRef<HTMLInputElement>(null);
  // React's `onChange` fires on every movement, the browser's own `change` event only on release
  const choose = useEffectEvent(() => onChoose(releasedPrice(value, range, step)));
  useEffect(() => {
    const input = slider.current;
    input?.addEventListener("change", choose);
    return () => input?.removeEventListener("change", choose);
  }, []);

  const pressKey = (event: KeyboardEvent) => {
    const direction = directions[event.key];
    if (!direction) return;
    event.preventDefault();
    const next = draggedPrice(value + direction * step, range, step);
    onChoose(releasedPrice(next, range, step));
  };
  return (
    <div className="flex flex-col">
      <p className="flex justify-between text-12 text-grey-mid">
        <span>{formatRupiah(range.min)}</span>
        <span>{formatRupiah(range.max)}</span>
      </p>
      <input
        ref={slider}
        type="range"
        aria-label="Harga"
        aria-valuetext={formatRupiah(value)}
        min={range.min}
        max={range.max}
        value={value}
        onChange={({ currentTarget }) => onDrag(draggedPrice(Number(currentTarget.value), range, step))}
        onPointerCancel={() => onDrag(null)}
        onKeyDown={pressKey}
        className="slider h-40 w-full touch-pan-y touch-pinch-zoom"
        style={{ "--filled": (value - range.min) / (range.max - range.min || 1) } as CSSProperties}
      />
    </div>
  );
}

const directions: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };
