import { isNative } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

/**
 * Calls the listener with the new height of the on-screen keyboard. The keyboard covers the app without resizing it.
 */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  return isNative ? followPhone(listener) : followViewport(listener);
}

/** The keyboard plugin sends these events to the window. On Android, our own `MainActivity` also sends them. */
function followPhone(listener: (height: number) => void): () => void {
  const show = (event: Event) => {
    if ("keyboardHeight" in event) listener(Number(event.keyboardHeight));
  };
  const hide = () => listener(0);
  addEventListener("keyboardWillShow", show);
  addEventListener("keyboardWillHide", hide);
  return () => {
    removeEventListener("keyboardWillShow", show);
    removeEventListener("keyboardWillHide", hide);
  };
}

/** In browsers, the keyboard makes the visible part of the page smaller. */
function followViewport(listener: (height: number) => void): () => void {
  const viewport = window.visualViewport;
  const measure = () => {
    if (viewport?.scale === 1) listener(Math.max(0, Math.round(innerHeight - viewport.height - viewport.offsetTop)));
  };
  viewport?.addEventListener("resize", measure);
  simulatedDevice.keyboardListeners.add(listener);
  return () => {
    viewport?.removeEventListener("resize", measure);
    simulatedDevice.keyboardListeners.delete(listener);
  };
}
