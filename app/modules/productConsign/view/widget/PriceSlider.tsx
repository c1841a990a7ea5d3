import { type CSSProperties, type KeyboardEvent, useEffect, useEffectEvent, useRef } from "react";
import { formatRupiah } from "@/ui/format/numbers";
import { draggedPrice, type PriceRange, releasedPrice } from "../../offerPrice";

interface PriceSliderProps {
  range: PriceRange & { readonly max: number };
  step: number;
  value: number;
  /** While it moves. */
  onDrag: (price: number) => void;
  /** Where it is let go. */
  onChoose: (price: number) => void;
}

/** Chooses a price between two others. */
export function PriceSlider({ range, step, value, onDrag, onChoose }: PriceSliderProps) {
  const slider = useRef<HTMLInputElement>(null);
  // React tells of every movement, the browser itself of the end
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
        onKeyDown={pressKey}
        className="slider h-40 w-full touch-pan-y touch-pinch-zoom"
        style={{ "--filled": (value - range.min) / (range.max - range.min || 1) } as CSSProperties}
      />
    </div>
  );
}

const directions: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };
