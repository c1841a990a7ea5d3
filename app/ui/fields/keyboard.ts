import { onKeyboardHeight } from "@/platform/keyboard";

let height = 0;

/**
 * Keeps the height of the on-screen keyboard in the CSS variable `--keyboard`, for elements that must stay above the
 * keyboard. Also keeps the focused field visible.
 */
export function watchKeyboard() {
  onKeyboardHeight((newHeight) => {
    height = newHeight;
    const { style } = document.documentElement;
    style.setProperty("--keyboard", `${height}px`);
    // the open keyboard also covers the gesture bar, so no extra space is needed for it
    style.setProperty("--safe-bottom", height > 0 ? "0px" : null);
    showFieldInUse();
  });
  // A tap moves the focus before its click. The delay keeps the form in its place until then: otherwise, the click would
  // miss what the user has tapped.
  document.addEventListener("focusin", () => setTimeout(showFieldInUse));
}

/** Closes the on-screen keyboard, by taking the focus away from the text field. */
export function hideKeyboard() {
  const { activeElement: used } = document;
  if (used instanceof HTMLElement && used.matches(typedInto)) used.blur();
}

/**
 * For a press of the Enter key: returns whether it only chooses a word that the keyboard suggests. `isComposing` can't
 * tell: on Android it is true for nearly every key.
 */
export const isForWordChoice = ({ keyCode }: Pick<KeyboardEvent, "keyCode">) => keyCode === 229;

/** Returns the next field on the same page or sheet. */
export function fieldAfter(field: HTMLElement): HTMLElement | undefined {
  const fields = field.closest("[data-route]")?.querySelectorAll<HTMLElement>(filledIn) ?? [];
  const shown = [...fields].filter((one) => one.offsetParent);
  return shown[shown.indexOf(field) + 1];
}

const typedInto = "textarea:enabled, input:enabled:not([type=checkbox], [type=radio], [type=file])";
/**
 * The fields that Enter leads to: those of `typedInto`, and buttons that act as a field, such as the choice of a
 * category. These buttons have `aria-invalid`.
 */
const filledIn = `${typedInto}, button[aria-invalid]:enabled`;

/**
 * Scrolls the focused field above the keyboard. `--covered` adds as much space to the form as the keyboard covers, so
 * that the form can be scrolled down to its last line.
 */
function showFieldInUse() {
  const field = document.activeElement;
  const form = height > 0 && field?.matches(typedInto) ? scrollerAround(field) : null;
  if (form !== lifted) lifted?.style.removeProperty("--covered");
  lifted = form;
  if (!field || !form) return;
  const keyboard = innerHeight - height;
  const foot = form.getBoundingClientRect().bottom;
  form.style.setProperty("--covered", `${Math.max(0, foot - keyboard)}px`);
  // there may be buttons between the form and the keyboard
  const edge = Math.min(keyboard, foot);
  const box = field.closest("label") ?? field;
  // 32 px more, for the note below the field
  form.scrollTop += Math.max(0, box.getBoundingClientRect().bottom + 32 - edge);
}

let lifted: HTMLElement | null = null;

function scrollerAround(element: Element): HTMLElement | null {
  const parent = element.parentElement;
  if (!parent) return null;
  return ["auto", "scroll"].includes(getComputedStyle(parent).overflowY) ? parent : scrollerAround(parent);
}
