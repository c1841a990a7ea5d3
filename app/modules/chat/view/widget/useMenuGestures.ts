import { type PointerEvent, useRef } from "react";

/**
 * Calls `onMenu` after a long press or a double tap on a message. The tap that ends a long press does nothing else. A
 * single tap calls `onTap` after waiting for a possible second tap. Taps on buttons don't call `onTap`.
 */
export function useMenuGestures(onMenu: () => void, onTap?: () => void) {
  const tap = useRef<ReturnType<typeof setTimeout>>(undefined);
  const press = useRef<{ timer: ReturnType<typeof setTimeout>; x: number; y: number }>(undefined);
  const wasLong = useRef(false);
  const cancel = () => clearTimeout(press.current?.timer);
  return {
    onPointerDown({ clientX: x, clientY: y, isPrimary }: PointerEvent) {
      cancel();
      wasLong.current = false;
      if (!isPrimary) return;
      const timer = setTimeout(() => {
        wasLong.current = true;
        onMenu();
      }, 500);
      press.current = { timer, x, y };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      const { x = clientX, y = clientY } = press.current ?? {};
      if (Math.hypot(clientX - x, clientY - y) > 8) cancel();
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onClickCapture(event: { stopPropagation: () => void; preventDefault: () => void }) {
      if (!wasLong.current) return;
      wasLong.current = false;
      event.stopPropagation();
      event.preventDefault();
    },
    onClick({ target }: { target: EventTarget }) {
      clearTimeout(tap.current);
      if (onTap && !(target instanceof Element && target.closest("button"))) tap.current = setTimeout(onTap, 300);
    },
    onContextMenu: (event: { preventDefault: () => void }) => event.preventDefault(),
    onDoubleClick() {
      clearTimeout(tap.current);
      onMenu();
    },
  };
}
