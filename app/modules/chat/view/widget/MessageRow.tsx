/*
 * Lays out one message of the chat and turns gestures on it into calls to its owner. The owner
 * holds the open state of the menu: a long press, a double tap and the keyboard button all request
 * a change through onMenu, and the result comes back as isMenuOpen. The content and the quote
 * arrive already drawn, so this code deals only with their placement and with the actions around
 * them.
 */
import MenuIcon from "icon:dots-three";
import { type ReactNode, useRef } from "react";
import { copyText } from "@/platform/clipboard";
import { SwipeActionWrapper } from "@/ui/gestures/SwipeActionWrapper";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import type { ChatMessage, ChatSender } from "../../chatMessage";
import { MessageMenu } from "./MessageMenu";
import { useMenuGestures } from "./useMenuGestures";

interface MessageRowProps {
  message: ChatMessage;
  /**
   * If false, the name is still present for screen readers, just not visible.
   */
  isNamed: boolean;
  isMenuOpen: boolean;
  isHighlighted: boolean;
  isDeleting: boolean;
  /** Missing where the member can't reply by swiping. */
  onSwiped?: () => void;
  /**
   * Separate from onSwiped, so the menu can offer a reply even where swiping is disabled.
   */
  onReply?: () => void;
  onDelete?: () => void;
  onMenu: (isOpen: boolean) => void;
  /** Scrolls to the message that the quote leads to. Missing without a quote. */
  onQuote?: () => void;
  /** The quoted message, already drawn. */
  quote: ReactNode;
  children: ReactNode;
}

/** One message: its sender, its quote, its content and its menu. */
export function MessageRow({ message, isMenuOpen, onMenu, ...row }: MessageRowProps) {
  const menuButton = useRef<HTMLButtonElement>(null);
  // The menu callback toggles, so a long press on a message with an open menu closes it. Passing
  // onQuote as the tap action makes the whole message lead to the quoted one. The hook ignores
  // taps on buttons, so a tap on the quote itself, which is a button, doesn't trigger the jump
  // twice.
  const gestures = useMenuGestures(() => onMenu(!isMenuOpen), row.onQuote);
  const { isOwn, kind, sender, text } = message;
  // Wraps an action so that the menu closes before it runs. A missing action stays undefined
  // instead of becoming a function, and that is how MessageMenu knows to leave the entry out.
  const closing = (action?: () => void) =>
    action &&
    (() => {
      onMenu(false);
      action();
    });
  // A copyName of "Toko" and the text "Halo" give "Toko:", an empty line and "Halo". A failed copy
  // is dropped silently, without an unhandled rejection.
  const copy = () => void copyText(`${sender.copyName}:\n\n${text}`).catch(() => {});
  return (
    <div
      data-menu={isMenuOpen || undefined}
      className={`transition-colors duration-500 ${row.isHighlighted ? "bg-[#dcebf9]" : ""} ${row.isDeleting ? "opacity-50" : ""}`}
    >
      <SwipeActionWrapper disabled={!row.onSwiped} onSwiped={() => row.onSwiped?.()}>
        <div
          // without `touch-callout: none`, iPhones open their own menu for a picture after a long press
          className={`relative flex select-none flex-col gap-4 px-16 py-4 [-webkit-touch-callout:none] ${isOwn ? "items-end" : "items-start"}`}
          {...gestures}
        >
          {row.isNamed ? (
            <SenderLine sender={sender} />
          ) : (
            <span className="sr-only">{isOwn ? "Kamu" : sender.name}</span>
          )}
          {row.quote && (
            <>
              <span className="font-medium text-10 text-grey">Replied to {message.repliedTo}</span>
              <button
                type="button"
                aria-label="Lihat pesan yang dibalas"
                onClick={row.onQuote}
                className="max-w-full text-left"
              >
                <span className="pointer-events-none block">{row.quote}</span>
              </button>
            </>
          )}
          {row.children}
          {/* for users who can't long-press a message */}
          <button
            ref={menuButton}
            type="button"
            aria-label="Menu pesan"
            aria-haspopup="menu"
            aria-expanded={isMenuOpen}
            onClick={() => onMenu(!isMenuOpen)}
            className={`pointer-events-none absolute top-4 rounded-full bg-white p-4 text-ink-400 opacity-0 shadow-card focus-visible:pointer-events-auto focus-visible:opacity-100 ${isOwn ? "left-16" : "right-16"}`}
          >
            <MenuIcon className="size-20" />
          </button>
          {isMenuOpen && (
            <MessageMenu
              onEscape={() => {
                // Closing removes the menu and with it any focused entry, so focus goes back to
                // the button. That button stays mounted while the menu is closed, and it becomes
                // visible again through its focus style.
                onMenu(false);
                menuButton.current?.focus();
              }}
              onReply={closing(row.onReply)}
              onDelete={closing(row.onDelete)}
              onCopy={kind === "text" ? closing(copy) : undefined}
            />
          )}
        </div>
      </SwipeActionWrapper>
    </div>
  );
}

/** Staff messages carry Velunda's own icon. */
function SenderLine({ sender: { name, picture, role } }: { sender: ChatSender }) {
  // Only the exact role "Admin" gets the bundled icon, and its picture is then ignored. The role
  // label is drawn for everyone.
  const isStaff = role === "Admin";
  return (
    <p className="flex max-w-full items-center gap-8 py-4 text-12">
      {isStaff ? (
        <AssetImage path="icon/icon.svg" width={24} className="rounded-full" />
      ) : (
        <NetworkAvatar url={picture} size={24} />
      )}
      <span className="truncate font-medium">{name}</span>
      <span className="shrink-0 rounded-8 bg-brand px-8 py-2 text-10 text-white">{role}</span>
    </p>
  );
}
