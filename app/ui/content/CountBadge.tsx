import { useId } from "react";
import { barTapArea } from "../buttons/tapArea";
import type { Icon } from "../icon";
import { scaleRadius } from "../scale";

/** A count, for example of unread messages. Shows nothing below 1, and "99+" from 100 on. */
export function CountBadge({ count, large = false }: { count: number; large?: boolean }) {
  if (count < 1) return null;
  return (
    <span
      className={`inline-flex shrink-0 items-center justify-center rounded-4 bg-alert font-medium text-white ${large ? "h-20 min-w-18 px-4 text-10" : "h-14 min-w-14 px-2 text-8"}`}
    >
      {count > 99 ? "99+" : count}
    </span>
  );
}

interface CountBadgeIconProps {
  icon: Icon;
  label: string;
  onPress: () => void;
  count?: number;
  iconSize?: number;
  /** Draws the icon in white, for dark bars. */
  light?: boolean;
}

/** An icon button for the header of a page. A count above 0 is shown at its corner. */
export function CountBadgeIcon({
  icon: ButtonIcon,
  label,
  onPress,
  count = 0,
  iconSize = 22,
  light = false,
}: CountBadgeIconProps) {
  const id = useId();
  return (
    <button
      type="button"
      aria-label={label}
      aria-describedby={id}
      onClick={onPress}
      className={`flex size-28 shrink-0 items-center justify-center transition-opacity active:opacity-60 ${light ? "text-white" : "text-icon"} ${barTapArea}`}
    >
      <span className="flex" style={{ width: scaleRadius(iconSize), height: scaleRadius(iconSize) }}>
        <ButtonIcon className="size-full" />
      </span>
      <span id={id} className="absolute top-[2px] right-[2px] flex origin-top-right scale-90">
        <CountBadge count={count} />
      </span>
    </button>
  );
}
