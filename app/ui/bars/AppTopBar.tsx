import BackIcon from "icon:arrow-left";
import type { ReactNode } from "react";
import { usePage } from "@/core/page";
import { type Color, colorOf } from "../scale";
import { lineWhenScrolled } from "./lineWhenScrolled";
import { WhiteStatusBarText } from "./WhiteStatusBarText";

interface AppTopBarProps {
  title?: ReactNode;
  showBack?: boolean;
  /** Called when the back arrow is tapped, instead of going back. */
  onBack?: () => void;
  actions?: ReactNode;
  /** Shown below the title, for example a row of tabs. */
  bottom?: ReactNode;
  /** The colour of the title and the back arrow. */
  color?: Color;
  background?: Color;
  elevated?: boolean;
}

/** The top bar of most pages. */
export function AppTopBar({
  title,
  showBack = true,
  onBack,
  actions,
  bottom,
  color = "ink",
  background = "white",
  elevated = false,
}: AppTopBarProps) {
  const page = usePage();
  return (
    <header
      ref={lineWhenScrolled}
      className={`relative z-10 shrink-0 pt-(--safe-top) ${elevated ? "shadow-[0_2px_6px_#0003]" : ""} ${
        color === "white" ? "[--color-line:#fff3]" : "" // the usual grey line would glare on a dark bar
      }`}
      style={{ color: colorOf(color), background: colorOf(background) }}
    >
      {color === "white" && <WhiteStatusBarText />}
      <div className="flex h-56 items-center pr-16">
        {showBack ? <BackButton onPress={onBack ?? (() => page.back())} /> : <div className="w-16 shrink-0" />}
        {title ? (
          <h1 className="min-w-0 flex-1 truncate font-semibold text-14">{title}</h1>
        ) : (
          <div className="flex-1" />
        )}
        {actions}
      </div>
      {bottom}
    </header>
  );
}

/** The page's title for screen readers, for top bars that show no title. */
export const VisuallyHiddenTitle = () => <span className="sr-only">{usePage().place.title}</span>;

export function BackButton({ onPress }: { onPress: () => void }) {
  return (
    <button type="button" aria-label="Kembali" data-back onClick={onPress} className="shrink-0 ring-inside p-16">
      <BackIcon className="size-24" />
    </button>
  );
}
