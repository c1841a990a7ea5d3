import CloseIcon from "icon:x";
import { type PointerEvent, type ReactNode, useRef } from "react";
import { type Opened, pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { BottomActionBar } from "../bars/BottomActionBar";

interface SheetOptions {
  /** A tap on the dimmed area closes the sheet. */
  dismissible?: boolean;
  /** Dragging the sheet down closes it. */
  draggable?: boolean;
  routeName?: string;
  /** The largest part of the screen's height that the sheet may take, for example "56.25%". */
  maxHeight?: string;
}

/** Opens a bottom sheet, from a page or from a bloc. Resolves with the value that the sheet is closed with. */
export function showBottomSheetView<T = unknown>(
  content: (close: (result?: T) => void) => ReactNode,
  { routeName = "modal-bottom-sheet", ...options }: SheetOptions = {},
): Opened<T> {
  return pushSheet<T>(routeName, () => <Sheet<T> content={content} {...options} />);
}

function Sheet<T>({
  content,
  dismissible = true,
  draggable = true,
  maxHeight = "100%",
}: SheetOptions & { content: (close: (result?: T) => void) => ReactNode }) {
  const page = usePage();
  const drag = useDragDown();
  return (
    <>
      <button
        type="button"
        aria-label="Tutup"
        tabIndex={-1}
        disabled={!dismissible}
        onClick={() => page.back()}
        className="absolute inset-0 lights-up cursor-default bg-black/50"
      />
      <div
        ref={nameAfterHeading}
        className="relative mt-auto moves-up flex flex-col pb-(--keyboard)"
        style={{ maxHeight: `calc(${maxHeight} - var(--safe-top))` }}
        {...(draggable && drag)}
      >
        {content((result) => page.close(result))}
      </div>
    </>
  );
}

/** Names the sheet after its heading. Otherwise, screen readers would announce the title of the page below. */
function nameAfterHeading(sheet: HTMLElement | null) {
  const heading = sheet?.querySelector("h2")?.textContent;
  if (heading) sheet?.closest("[role=dialog]")?.setAttribute("aria-label", heading);
}

/** Lets the user drag the sheet down by its header. The sheet closes if it was dragged far enough. */
function useDragDown() {
  const page = usePage();
  const start = useRef<number>(undefined);
  const move = (event: PointerEvent<HTMLElement>, distance: number) => {
    event.currentTarget.style.transform = distance > 0 ? `translateY(${distance}px)` : "";
  };
  const cancel = (event: PointerEvent<HTMLElement>) => {
    start.current = undefined;
    move(event, 0);
  };
  return {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      // otherwise, a second finger anywhere on the sheet would also move the sheet, and could close it
      if (!event.isPrimary) return cancel(event);
      const { target } = event;
      if (!(target instanceof Element) || !target.closest("[data-sheet-head]") || target.closest("button")) return;
      start.current = event.clientY;
      event.currentTarget.setPointerCapture(event.pointerId);
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      if (start.current !== undefined) move(event, event.clientY - start.current);
    },
    onPointerUp(event: PointerEvent<HTMLElement>) {
      if (start.current === undefined) return;
      const distance = event.clientY - start.current;
      start.current = undefined;
      if (distance > Math.min(120, event.currentTarget.offsetHeight / 3)) page.back();
      if (page.isOpen) move(event, 0);
    },
    onPointerCancel: cancel,
  };
}

interface SheetFrameProps {
  children: ReactNode;
  title?: ReactNode;
  showClose?: boolean;
  /** Shown at the end of the title row. */
  action?: ReactNode;
  /** Buttons that stay at the bottom while the content scrolls. */
  footer?: ReactNode;
  /** Set this to false for content that reaches the edges of the sheet. */
  sidePadding?: boolean;
  align?: "start" | "center";
}

/** The white box of a bottom sheet, with a handle, the title, the content and the buttons. */
export function SheetFrame({
  children,
  title,
  showClose = false,
  action,
  footer,
  sidePadding = true,
  align = "start",
}: SheetFrameProps) {
  const page = usePage();
  return (
    <div
      // names the sheet again, since this frame may be mounted later than the sheet, when its content has loaded
      ref={nameAfterHeading}
      className={`flex min-h-0 flex-col rounded-t-8 bg-white py-8 ${sidePadding ? "px-16" : ""}`}
    >
      <div data-sheet-head className="shrink-0 touch-none">
        <div className="mx-auto mb-16 h-[4px] w-[32px] rounded-full bg-line" />
        {(title || showClose) && (
          <div className="flex items-center gap-8 pb-12">
            {showClose && (
              <button type="button" aria-label="Tutup" onClick={() => page.back()} className="-m-10 p-10">
                <CloseIcon className="size-20" />
              </button>
            )}
            {title && <h2 className="min-w-0 flex-1 font-semibold text-14 leading-135">{title}</h2>}
            {action}
          </div>
        )}
      </div>
      <div
        // leaves space for the focus ring of the elements inside
        className={`-m-4 flex min-h-0 flex-col overflow-y-auto p-4 overscroll-contain ${align === "center" ? "items-center" : ""}`}
      >
        {children}
      </div>
      {footer ? (
        <div className="shrink-0 pt-8">
          <BottomActionBar shadow={false} padded={false}>
            {footer}
          </BottomActionBar>
        </div>
      ) : (
        <div className="h-(--safe-bottom) shrink-0" />
      )}
    </div>
  );
}
