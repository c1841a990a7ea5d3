/*
 * Draws a number between two buttons and keeps no count itself: a tap only calls the owner's
 * callback, and the number changes once a new value comes in. The limits and the block are applied
 * on each drawing by disabling buttons, so the callbacks get no further check here.
 */
import MinusIcon from "icon:minus";
import PlusIcon from "icon:plus";
import RemoveIcon from "icon:trash";
import type { Icon } from "./icon";
import { tapArea } from "./tapArea";

interface QuantityStepperProps {
  value: number;
  min?: number;
  /**
   * A value above it isn't lowered; only the plus is disabled.
   */
  max?: number;
  onMinus: () => void;
  onPlus: () => void;
  /** A bin takes the place of the minus at the minimum. */
  onRemove?: () => void;
  /** Takes no taps, as while the last one is being saved. */
  blocked?: boolean;
}

/** Minus, number, plus. */
export function QuantityStepper({
  value,
  min = 1,
  max = Number.POSITIVE_INFINITY,
  onMinus,
  onPlus,
  onRemove,
  blocked = false,
}: QuantityStepperProps) {
  // With min 1 and value 1, the left button is the bin if onRemove is given, and otherwise a
  // disabled minus; at 2 it is a minus, enabled unless blocked.
  return (
    <div className="flex items-center gap-8">
      {value <= min && onRemove ? (
        <StepButton icon={RemoveIcon} label="Hapus" enabled={!blocked} onPress={onRemove} />
      ) : (
        <StepButton icon={MinusIcon} label="Kurangi" enabled={!blocked && value > min} onPress={onMinus} />
      )}
      <output aria-label="Jumlah" className="min-w-24 text-center font-medium text-14">
        {value}
      </output>
      <StepButton icon={PlusIcon} label="Tambah" enabled={!blocked && value < max} onPress={onPlus} />
    </div>
  );
}

interface StepButtonProps {
  icon: Icon;
  label: string;
  enabled: boolean;
  onPress: () => void;
}
function StepButton({ icon: StepIcon, label, enabled, onPress }: StepButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      disabled={!enabled}
      onClick={onPress}
      className={`flex size-32 items-center justify-center rounded-4 border border-current disabled:text-disabled ${tapArea}`}
    >
      <StepIcon className="size-20" />
    </button>
  );
}
