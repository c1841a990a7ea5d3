import MinusIcon from "icon:minus";
import PlusIcon from "icon:plus";
import RemoveIcon from "icon:trash";
import { useEffect, useState } from "react";
import { tapArea } from "../buttons/tapArea";
import type { Icon } from "../icon";

interface QuantityStepperProps {
  value: number;
  min?: number;
  max?: number;
  onMinus: () => void;
  onPlus: () => void;
  /** Called by a bin button, which replaces the minus button at the minimum. */
  onRemove?: () => void;
  /** Ignores taps, for example while the last change is being saved. */
  blocked?: boolean;
  /** Draws one thin border around the buttons and the number, for the rows of a list. */
  compact?: boolean;
}

/** A number between a minus and a plus button. */
export function QuantityStepper({
  value,
  min = 1,
  max = Number.POSITIVE_INFINITY,
  onMinus,
  onPlus,
  onRemove,
  blocked = false,
  compact = false,
}: QuantityStepperProps) {
  const [isReducing, noteMinus] = useWithinSecond();
  const look = compact ? "size-26 *:size-16" : "size-32 rounded-4 border border-current *:size-20";
  return (
    <div className={`relative flex items-center ${compact ? "rounded-4 border border-line" : "gap-8"}`}>
      {value <= min && onRemove && !isReducing ? (
        <StepButton icon={RemoveIcon} label="Hapus" enabled={!blocked} onPress={onRemove} look={look} />
      ) : (
        <StepButton
          icon={MinusIcon}
          label="Kurangi"
          enabled={!blocked && value > min}
          onPress={onMinus}
          // the bin waits until the user has stopped: otherwise, a press too many would remove the product
          onAnyPress={noteMinus}
          look={look}
        />
      )}
      <output aria-label="Jumlah" className="min-w-24 text-center font-medium text-14">
        {value}
      </output>
      <StepButton icon={PlusIcon} label="Tambah" enabled={!blocked && value < max} onPress={onPlus} look={look} />
    </div>
  );
}

/** Returns whether the returned function was called within the last second. */
function useWithinSecond(): [boolean, () => void] {
  const [calls, setCalls] = useState(0);
  useEffect(() => {
    if (!calls) return;
    const timer = setTimeout(() => setCalls(0), 1000);
    return () => clearTimeout(timer);
  }, [calls]);
  return [calls > 0, () => setCalls(calls + 1)];
}

interface StepButtonProps {
  icon: Icon;
  label: string;
  enabled: boolean;
  onPress: () => void;
  /** Called for each press, even if the button is not enabled. */
  onAnyPress?: () => void;
  look: string;
}
function StepButton({ icon: StepIcon, label, enabled, onPress, onAnyPress, look }: StepButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      // not `disabled`, since the button would lose the focus when the value reaches its limit
      aria-disabled={!enabled}
      onClick={() => {
        onAnyPress?.();
        if (enabled) onPress();
      }}
      className={`flex items-center justify-center aria-disabled:cursor-default aria-disabled:text-disabled ${look} ${tapArea}`}
    >
      <StepIcon className="" />
    </button>
  );
}
