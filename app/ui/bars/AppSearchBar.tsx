import type { ComponentProps, ReactNode } from "react";
import { usePage } from "@/core/page";
import { SearchField } from "../fields/SearchField";
import { type Color, colorOf } from "../scale";
import { BackButton, VisuallyHiddenTitle } from "./AppTopBar";
import { lineWhenScrolled } from "./lineWhenScrolled";
import { WhiteStatusBarText } from "./WhiteStatusBarText";

interface AppSearchBarProps {
  field: ComponentProps<typeof SearchField>;
  showBack?: boolean;
  /** Called when the back arrow is tapped, instead of going back. */
  onBack?: () => void;
  actions?: ReactNode;
  /** The colour of the back arrow. */
  color?: Color;
  background?: Color;
  elevated?: boolean;
}

/** The header of pages that have a search field in place of a title. */
export function AppSearchBar({
  field,
  showBack = false,
  onBack,
  actions,
  color = "ink",
  background = "white",
  elevated = false,
}: AppSearchBarProps) {
  const page = usePage();
  return (
    <header
      ref={lineWhenScrolled}
      className={`relative z-10 shrink-0 pt-(--safe-top) transition-colors duration-100 ${elevated ? "shadow-[0_6px_6px_2px_#0000000d]" : ""}`}
      style={{ color: colorOf(color), background: colorOf(background) }}
    >
      {color === "white" && <WhiteStatusBarText />}
      <h1>
        <VisuallyHiddenTitle />
      </h1>
      <div className={`flex h-60 items-center gap-8 pr-16 ${showBack ? "" : "pl-16"}`}>
        {showBack && <BackButton onPress={onBack ?? (() => page.back())} />}
        <SearchField {...field} />
        {actions}
      </div>
    </header>
  );
}
