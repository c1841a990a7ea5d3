import { type PointerEvent, useRef } from "react";

/** A long press or a double tap, anywhere on a message. The tap that ends a long press does nothing else. */
export function useMenuGestures(onMenu: () => void) {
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
    onContextMenu: (event: { preventDefault: () => void }) => event.preventDefault(),
    onDoubleClick: onMenu,
  };
}
