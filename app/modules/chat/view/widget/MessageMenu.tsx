/*
 * Draws the actions for one message as a column of buttons, leaving out each action whose callback
 * is missing. It has no open state of its own: the caller mounts it to open it, and onEscape asks
 * the caller to close it.
 */
import ReplyIcon from "icon:arrow-bend-up-left";
import CopyIcon from "icon:copy";
import DeleteIcon from "icon:trash";
import { useEffect, useEffectEvent, useRef } from "react";
import type { Icon } from "@/ui/icon";

interface MessageMenuProps {
  onReply?: () => void;
  onDelete?: () => void;
  onCopy?: () => void;
  onEscape: () => void;
}

/** The menu of a message, which opens below that message. */
export function MessageMenu({ onReply, onDelete, onCopy, onEscape }: MessageMenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  // Runs once after mounting. With "nearest" the list moves only as far as needed, and not at all
  // if the menu is already in view.
  useEffect(() => void menu.current?.scrollIntoView({ block: "nearest" }), []);
  // An effect event sees the latest onEscape, so the listener below can be registered once and
  // still never call an outdated callback.
  const closeAlone = useEffectEvent((event: KeyboardEvent) => {
    if (event.key !== "Escape") return;
    event.preventDefault();
    onEscape();
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => closeAlone(event);
    // The capture phase lets this run before key handlers deeper in the page. Removal has to pass
    // the same function and the same flag, or the listener would stay behind.
    addEventListener("keydown", listen, true);
    return () => removeEventListener("keydown", listen, true);
  }, []);
  const entries: readonly [label: string, icon: Icon, onPress: (() => void) | undefined][] = [
    ["Reply", ReplyIcon, onReply],
    ["Hapus", DeleteIcon, onDelete],
    ["Copy", CopyIcon, onCopy],
  ];
  // This return must stay below the hooks, which React needs to run in the same order on every
  // render.
  if (!onReply && !onDelete && !onCopy) return null;
  return (
    <div
      ref={menu}
      role="menu"
      className="my-8 w-220 animate-appear divide-y divide-line rounded-8 bg-white px-16 py-4 shadow-card"
    >
      {entries.map(
        ([label, EntryIcon, onPress]) =>
          onPress && (
            <button
              key={label}
              type="button"
              role="menuitem"
              onClick={onPress}
              className="flex h-44 w-full items-center gap-12 text-12"
            >
              <EntryIcon className="size-16 text-ink-400" />
              {label}
            </button>
          ),
      )}
    </div>
  );
}
