import type { CSSProperties } from "react";
import type { Icon } from "../icon";
import { type Color, colorOf, scaleRadius } from "../scale";

export interface ButtonProps {
  label: string;
  onPress: () => void;
  /** "light" is white, with a dark label by default. */
  variant?: "filled" | "outlined" | "light";
  enabled?: boolean;
  /** Shows a spinner instead of the label, and ignores taps. */
  loading?: boolean;
  fullWidth?: boolean;
  height?: number;
  icon?: Icon;
  iconSize?: number;
  /**
   * The seconds until the button can be pressed, shown after the label. Screen readers don't get them: they would read
   * the button out again every second.
   */
  secondsLeft?: number;
  /** The colour of a filled button's background, or of an outlined button's border and label. */
  color?: Color;
  textColor?: Color;
  /** For a button that acts as a form field: the id of the field's error message, or null if the field is valid. */
  problemId?: string | null;
}

export function Button({
  label,
  onPress,
  variant = "filled",
  enabled = true,
  loading = false,
  fullWidth = true,
  height = 40,
  icon: ButtonIcon,
  iconSize = 20,
  secondsLeft = 0,
  color = "brand",
  textColor,
  problemId,
}: ButtonProps) {
  const isActive = enabled && !loading && !secondsLeft;
  return (
    <button
      type="button"
      // a button that is only busy is not disabled, so that it keeps the focus
      disabled={!isActive && !loading}
      aria-disabled={loading || undefined}
      aria-busy={loading || undefined}
      aria-invalid={problemId === undefined ? undefined : problemId !== null}
      aria-describedby={problemId ?? undefined}
      onClick={loading ? undefined : onPress}
      className={`flex items-center justify-center rounded-4 px-12 font-semibold forced-colors:border text-12 leading-12 transition-opacity active:opacity-70 aria-disabled:cursor-default aria-disabled:opacity-100 ${fullWidth ? "w-full gap-12" : "gap-4"}`}
      style={{ height: scaleRadius(height), ...colors({ variant, isActive, color, textColor }) }}
    >
      {loading ? (
        <Spinner label={label} />
      ) : (
        <Label label={label} icon={ButtonIcon} iconSize={iconSize} secondsLeft={secondsLeft} />
      )}
    </button>
  );
}

interface Look {
  variant: NonNullable<ButtonProps["variant"]>;
  isActive: boolean;
  color: Color;
  textColor?: Color;
}
function colors({ variant, isActive, color, textColor }: Look): CSSProperties {
  if (variant === "outlined") {
    const line = colorOf(isActive ? color : "disabled");
    return { background: "white", border: `1px solid ${line}`, color: textColor ? colorOf(textColor) : line };
  }
  if (variant === "light") return { background: "white", color: colorOf(isActive ? (textColor ?? "ink") : "disabled") };
  return { background: colorOf(isActive ? color : "disabled"), color: colorOf(textColor ?? "white") };
}

type LabelProps = Pick<ButtonProps, "label" | "icon"> & { iconSize: number; secondsLeft: number };
function Label({ label, icon: ButtonIcon, iconSize, secondsLeft }: LabelProps) {
  return (
    <>
      {ButtonIcon && (
        <span className="flex" style={{ "--icon": scaleRadius(iconSize) } as CSSProperties}>
          <ButtonIcon className="size-(--icon)" />
        </span>
      )}
      <span className="truncate">
        {label}
        {secondsLeft > 0 && <span aria-hidden> ({secondsLeft})</span>}
      </span>
    </>
  );
}

export function Spinner({ label = "Memuat" }: { label?: string }) {
  return (
    <span
      role="status"
      aria-label={label}
      className="block size-18 shrink-0 animate-spin rounded-full border-2 border-current border-t-transparent"
    />
  );
}

/** Two buttons of equal width side by side, for example at the bottom of a confirmation sheet. */
export function ButtonPair({ left, right, gap = 12 }: { left: ButtonProps; right: ButtonProps; gap?: number }) {
  return (
    <div className="grid grid-cols-2" style={{ gap: scaleRadius(gap) }}>
      <Button variant="outlined" {...left} />
      <Button {...right} />
    </div>
  );
}
