import { isNative, unsubscribe } from "./runtime";

/** The height of the on-screen keyboard whenever it changes. It lies over the app, whose own size stays. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  return isNative ? followPlugin(listener) : followViewport(listener);
}

function followPlugin(listener: (height: number) => void): () => void {
  const plugin = import("@capacitor/keyboard");
  const stops = [
    plugin.then(({ Keyboard }) =>
      Keyboard.addListener("keyboardWillShow", ({ keyboardHeight }) => listener(keyboardHeight)),
    ),
    plugin.then(({ Keyboard }) => Keyboard.addListener("keyboardWillHide", () => listener(0))),
  ].map(unsubscribe);
  return () => {
    for (const stop of stops) stop();
  };
}

/** In browsers the visible part of the page gets smaller. */
function followViewport(listener: (height: number) => void): () => void {
  const viewport = window.visualViewport;
  const measure = () => {
    if (viewport?.scale === 1) listener(Math.max(0, Math.round(innerHeight - viewport.height - viewport.offsetTop)));
  };
  viewport?.addEventListener("resize", measure);
  return () => viewport?.removeEventListener("resize", measure);
}
