import { isNative } from "./runtime";
import { steering } from "./steering";

/** The height of the on-screen keyboard whenever it changes. It lies over the app, whose own size stays. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  return isNative ? followPhone(listener) : followViewport(listener);
}

/** The plugin tells the window, and so does our own activity on old versions of Android. */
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

/** In browsers the visible part of the page gets smaller. */
function followViewport(listener: (height: number) => void): () => void {
  const viewport = window.visualViewport;
  const measure = () => {
    if (viewport?.scale === 1) listener(Math.max(0, Math.round(innerHeight - viewport.height - viewport.offsetTop)));
  };
  viewport?.addEventListener("resize", measure);
  steering.keyboardListeners.add(listener);
  return () => {
    viewport?.removeEventListener("resize", measure);
    steering.keyboardListeners.delete(listener);
  };
}
