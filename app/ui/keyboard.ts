import { onKeyboardHeight } from "@/platform/keyboard";

let height = 0;

/** Keeps the height of the on-screen keyboard in `--keyboard`, for what must stay above it, and the field in use in sight. */
export function watchKeyboard() {
  onKeyboardHeight((newHeight) => {
    height = newHeight;
    const { style } = document.documentElement;
    style.setProperty("--keyboard", `${height}px`);
    // it covers the system's own strip at the foot of the screen, too
    style.setProperty("--safe-bottom", height > 0 ? "0px" : null);
    showFieldInUse();
  });
  document.addEventListener("focusin", showFieldInUse);
}

/** Leaves the field in use, which takes the on-screen keyboard away. */
export function hideKeyboard() {
  const { activeElement: used } = document;
  if (used instanceof HTMLElement && used.matches(typedInto)) used.blur();
}

/** A key that only chooses among the words which a keyboard offers. Android has a word under way at nearly every key. */
export const isForWordChoice = ({ keyCode }: Pick<KeyboardEvent, "keyCode">) => keyCode === 229;

/** The field after this one on the same page or sheet. */
export function fieldAfter(field: HTMLElement): HTMLElement | undefined {
  const fields = field.closest("[data-route]")?.querySelectorAll<HTMLElement>(filledIn) ?? [];
  const shown = [...fields].filter((one) => one.offsetParent);
  return shown[shown.indexOf(field) + 1];
}

const typedInto = "textarea:enabled, input:enabled:not([type=checkbox], [type=radio], [type=file])";
/** Also by a button, which stands for a field when it can tell that something is wrong there. */
const filledIn = `${typedInto}, button[aria-invalid]:enabled`;

/** What the keyboard hides of the form can be scrolled up from under it, down to the last line. */
function showFieldInUse() {
  const field = document.activeElement;
  const form = height > 0 && field?.matches(typedInto) ? scrollerAround(field) : null;
  if (form !== lifted) lifted?.style.removeProperty("--covered");
  lifted = form;
  if (!field || !form) return;
  const keyboard = innerHeight - height;
  const foot = form.getBoundingClientRect().bottom;
  form.style.setProperty("--covered", `${Math.max(0, foot - keyboard)}px`);
  // buttons may stand between the two
  const edge = Math.min(keyboard, foot);
  const box = field.closest("label") ?? field;
  // a little more, for the note beneath it
  form.scrollTop += Math.max(0, box.getBoundingClientRect().bottom + 32 - edge);
}

let lifted: HTMLElement | null = null;

function scrollerAround(element: Element): HTMLElement | null {
  const parent = element.parentElement;
  if (!parent) return null;
  return ["auto", "scroll"].includes(getComputedStyle(parent).overflowY) ? parent : scrollerAround(parent);
}
