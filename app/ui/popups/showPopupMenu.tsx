/*
 * Opens a menu as a sheet on the page stack, placed from the button's position on the screen. The
 * position is measured once, at opening, and the menu doesn't follow the button if the layout
 * changes later. A tap outside goes back, while a tap on an entry closes the menu and then runs
 * its action.
 */
import { type Opened, pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import type { Icon } from "../icon";

interface MenuEntry {
  /**
   * Also the React key of the row, so labels must differ within one menu.
   */
  label: string;
  icon: Icon;
  /** Called after the menu has closed. */
  onPress: () => void;
}

/** Opens a small menu below the button. */
export function showPopupMenu(button: Element, entries: readonly MenuEntry[]): Opened<unknown> {
  const { top, height, right } = button.getBoundingClientRect();
  // The top is 24px below the button's middle, and `right` is the distance from the window's right
  // edge. A button with top 100, height 40 and right edge 350 in a 360px wide window gives top 144
  // and right 10.
  const place = { top: top + height / 2 + 24, right: innerWidth - right };
  return pushSheet("popup-menu", () => <PopupMenu place={place} entries={entries} />, "Lainnya");
}

function PopupMenu({ place, entries }: { place: { top: number; right: number }; entries: readonly MenuEntry[] }) {
  const page = usePage();
  const choose = ({ onPress }: MenuEntry) => {
    // Closing comes first, so that a sheet or page opened by the action isn't stacked on the menu.
    page.close();
    onPress();
  };
  return (
    <>
      <button
        type="button"
        aria-label="Tutup"
        tabIndex={-1}
        onClick={() => page.back()}
        className="absolute inset-0 cursor-default"
      />
      <div
        className="fixed min-w-[160px] lights-up rounded-4 bg-white py-[8px] shadow-card"
        // near the bottom of the screen, the menu moves up, so that all entries can be reached
        style={{ top: `min(${place.top}px, 100dvh - ${entries.length * 48 + 24}px)`, right: place.right }}
      >
        {entries.map((entry) => (
          <button
            key={entry.label}
            type="button"
            onClick={() => choose(entry)}
            className="flex h-[48px] w-full ring-inside items-center gap-[13px] px-16 text-14 active:bg-surface"
          >
            <entry.icon className="size-24" />
            {entry.label}
          </button>
        ))}
      </div>
    </>
  );
}
