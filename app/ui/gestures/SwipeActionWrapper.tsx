import { type PointerEvent, type ReactNode, useRef, useState } from "react";

interface SwipeActionWrapperProps {
  children: ReactNode;
  onSwiped: () => void;
  disabled?: boolean;
}

/** Calls `onSwiped` when the content is swiped sideways, for example to reply to a chat message. */
export function SwipeActionWrapper({ children, onSwiped, disabled = false }: SwipeActionWrapperProps) {
  const start = useRef<number>(undefined);
  const [offset, setOffset] = useState(0);
  const isDragged = offset !== 0;

  const release = () => {
    start.current = undefined;
    setOffset(0);
  };
  const follow = (event: PointerEvent<HTMLElement>) => {
    if (start.current === undefined) return;
    const distance = event.clientX - start.current;
    if (!isDragged && Math.abs(distance) <= slack) return;
    // Captured only after the finger has moved, since buttons inside would otherwise get no taps. From then on, the
    // content gets no more events: the movement must already have cancelled the long press of a chat message.
    event.currentTarget.setPointerCapture(event.pointerId);
    setOffset(distance);
  };

  return (
    <div
      className="touch-pan-y touch-pinch-zoom overflow-hidden"
      onPointerDown={({ isPrimary, clientX }) => {
        // a second finger is for zooming
        start.current = isPrimary && !disabled ? clientX : undefined;
      }}
      onPointerMove={follow}
      onPointerUp={({ clientX }) => {
        if (start.current !== undefined && Math.abs(clientX - start.current) > farEnough) onSwiped();
        release();
      }}
      onPointerCancel={release}
    >
      <div
        className={isDragged ? "select-none" : "transition-transform duration-200 ease-out"}
        style={{ transform: isDragged ? `translateX(${offset}px)` : undefined }}
      >
        {children}
      </div>
    </div>
  );
}

/** How far a finger may move during a tap, and how far it must move for a swipe, in pixels. */
const slack = 8;
const farEnough = 16;
