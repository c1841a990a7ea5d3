/*
 * Draws one entry of the seller menu as a single large button with an icon, a title, an optional
 * line and optional content below. `isLocked` decides three things together: the tap handler, the
 * colors, and whether a lock or the count with an arrow stands at the right.
 */
import ArrowIcon from "icon:caret-right";
import LockIcon from "icon:lock-key";
import type { ReactNode } from "react";
import { showLockedFeature } from "@/modules/store/sellerAccess";
import { CountBadge } from "@/ui/content/CountBadge";
import type { Icon } from "@/ui/icon";

interface ConsignMenuTileProps {
  icon: Icon;
  title: string;
  /** Shown below the title. */
  line?: string;
  /**
   * Counts as 0 if it is left out, and is not shown on a locked tile.
   */
  count?: number;
  isLocked: boolean;
  onPress: () => void;
  /** More details about the page that the tile opens. */
  children?: ReactNode;
}

/** Opens one of the seller's pages. A locked tile calls `showLockedFeature` instead. */
export function ConsignMenuTile({
  icon: TileIcon,
  title,
  line,
  count = 0,
  isLocked,
  onPress,
  children,
}: ConsignMenuTileProps) {
  // The button is not disabled while locked, because the tap must still reach `showLockedFeature`.
  return (
    <button
      type="button"
      onClick={isLocked ? showLockedFeature : onPress}
      className={`flex w-full flex-col gap-10 rounded-8 border border-line p-12 text-left transition-opacity active:opacity-70 ${isLocked ? "bg-surface text-grey-mid" : "bg-white"}`}
    >
      <span className="flex min-h-32 w-full items-center gap-12">
        <TileIcon className="size-22" />
        <span className="flex min-w-0 flex-1 flex-col gap-2">
          <span className="font-medium text-12">{title}</span>
          {line && <span className="truncate text-10 text-grey-mid">{line}</span>}
        </span>
        {isLocked ? (
          <LockIcon className="size-16" />
        ) : (
          <>
            <CountBadge count={count} large />
            <ArrowIcon className="size-16" />
          </>
        )}
      </span>
      {children}
    </button>
  );
}
