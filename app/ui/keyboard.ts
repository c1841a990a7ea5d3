import { onKeyboardHeight } from "@/platform/keyboard";

/** Keeps the height of the on-screen keyboard in `--keyboard`, for what must stay above it. */
export function watchKeyboard() {
  onKeyboardHeight((height) => document.documentElement.style.setProperty("--keyboard", `${height}px`));
}

/** Leaves the field in use, which takes the on-screen keyboard away. */
export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}
