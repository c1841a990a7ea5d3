import {
  type AriaAttributes,
  type ChangeEvent,
  type ComponentProps,
  type FocusEvent,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  useId,
  useRef,
} from "react";
import { Spinner } from "../buttons/Button";
import type { Icon } from "../icon";
import { type Color, colorOf } from "../scale";
import { fieldAfter, hideKeyboard, isForWordChoice } from "./keyboard";
import { caretIn, keyboards, readTyped, showTyped, type VLTextFieldType } from "./textFieldKind";
import { useDraft } from "./useDraft";
import { useGrowing } from "./useGrowing";

interface TextFieldProps extends TypingProps {
  look?: "boxed" | "filledLine" | "underlined" | "onPicture";
  /** Shown above the field. In an "underlined" field, it is inside until the field has the focus or a text. */
  label?: string;
  help?: ReactNode;
  errorText?: string;
  /** If false, only a red line shows the error. */
  showErrorText?: boolean;
  icon?: Icon;
  prefix?: ReactNode;
  /** Shown at the end of the field, for example a unit, an icon or a `FieldButton`. */
  suffix?: ReactNode;
  /** Makes the field as high as a button. */
  compact?: boolean;
}

/** The text field for forms. */
export function TextField({
  look = "boxed",
  label,
  help,
  errorText,
  showErrorText = true,
  icon: FieldIcon,
  prefix,
  suffix,
  compact = false,
  ...typing
}: TextFieldProps) {
  const id = useId();
  const note = (showErrorText && errorText) || help;
  const floats = look === "underlined" && Boolean(label);
  const space = floats ? "pt-20 pb-8" : compact ? "h-38" : spaces[look];
  // a field with several lines has its padding outside, so that its text doesn't scroll over the padding
  const isTall = hasLines(typing);
  return (
    <div className="flex flex-col gap-6 text-12 leading-12">
      {label && !floats && (
        <label htmlFor={id} className="font-medium text-grey">
          {label}
        </label>
      )}
      {/* A label, so that a tap anywhere in the box focuses the input. `aria-label` keeps "Rp" out of the input's
          name. */}
      <label
        htmlFor={id}
        className={`flex items-center gap-8 outline-brand tabbing:has-aria-haspopup:focus-within:outline-2 ${boxes[look]} ${errorText ? "border-danger!" : ""}`}
        data-prefix={Boolean(FieldIcon || prefix)}
        data-suffix={Boolean(suffix)}
      >
        {FieldIcon && <FieldIcon className="size-18" />}
        {prefix}
        <span className={`relative flex min-w-0 flex-1 ${isTall ? space : ""}`}>
          <Typing
            {...typing}
            id={id}
            aria-label={label || typing.hint}
            aria-invalid={Boolean(errorText)}
            aria-describedby={note ? `${id}note` : undefined}
            className={`${floats ? "not-focus:placeholder:text-transparent" : ""} ${isTall ? "" : space}`}
          />
          {floats && (
            <span className="pointer-events-none absolute top-4 left-0 font-medium leading-12 transition-all peer-placeholder-shown:not-peer-focus:top-20 peer-placeholder-shown:not-peer-focus:font-normal peer-placeholder-shown:not-peer-focus:text-grey">
              {label}
            </span>
          )}
        </span>
        {suffix}
      </label>
      {note && (
        <p id={`${id}note`} className={`scroll-mb-12 text-10 ${note === errorText ? "text-danger" : "text-grey"}`}>
          {note}
        </p>
      )}
    </div>
  );
}

const boxes = {
  boxed: "rounded-4 border border-transparent bg-surface px-16 data-[prefix=true]:pl-10 data-[suffix=true]:pr-10",
  filledLine:
    "rounded-t-4 border-black/20 border-b bg-surface focus-within:border-black/50 data-[prefix=true]:pl-4 data-[suffix=true]:pr-4",
  underlined: "border-line border-b focus-within:border-ink-200",
  onPicture: "rounded-8 border border-transparent bg-white/20 px-16 text-white",
};
/** The padding above and below the text. */
const spaces = { boxed: "py-16", filledLine: "py-8", underlined: "py-16", onPicture: "py-14" };

type Control = HTMLInputElement | HTMLTextAreaElement;
type NativeProps = Pick<
  ComponentProps<"input">,
  | "autoCapitalize"
  | "autoComplete"
  | "autoCorrect"
  | "autoFocus"
  | "enterKeyHint"
  | "inputMode"
  | "maxLength"
  | "name"
  | "readOnly"
>;

interface TypingProps extends NativeProps {
  value: string;
  onChange?: (value: string) => void;
  /** Sets the keyboard and the accepted characters. The value of an amount ("currency") has only digits. */
  kind?: VLTextFieldType;
  hint?: string;
  /** Called when the field is tapped. With `readOnly`, use it to open a picker. */
  onPress?: () => void;
  /**
   * Called when the keyboard's action key is pressed. Without `onSubmit`, that key leads to the next field, or closes
   * the keyboard after the last field. In a field with several lines, the key starts a new line instead.
   */
  onSubmit?: () => void;
  /** Hides the text. The default for the kind "password". */
  obscure?: boolean;
  enabled?: boolean;
  /** A field with several lines grows with its text, from `minLines` to `maxLines`. It needs no `kind`. */
  minLines?: number;
  maxLines?: number;
  ref?: Ref<Control>;
}

/** Only the `<input>` or `<textarea>`, without label and box. */
function Typing({
  value,
  onChange,
  kind = "defaultType",
  hint,
  onPress,
  onSubmit,
  obscure = kind === "password",
  enabled = true,
  minLines = 1,
  maxLines = minLines,
  ref,
  className,
  ...native
}: TypingProps & AriaAttributes & { id: string; className: string }) {
  const [draft, setDraft] = useDraft(value);
  const isTall = hasLines({ kind, maxLines });
  const own = useRef<Control>(null);
  useGrowing(own, draft);
  const openPicker = native.readOnly ? onPress : undefined;

  const change = ({ currentTarget: control }: ChangeEvent<Control>) => {
    const typed = readTyped(kind, control.value);
    const shown = showTyped(kind, typed);
    if (shown !== control.value) {
      // set here and not by React, which would move the caret to the end
      const caret = caretIn(kind, shown, control.value, control.selectionStart ?? control.value.length);
      control.value = shown;
      // browsers refuse to set the caret in a field for an e-mail address
      if (control.type !== "email") control.setSelectionRange(caret, caret);
    }
    setDraft(typed);
    if (typed !== draft) onChange?.(typed);
  };
  const pressKey = (event: KeyboardEvent<Control>) => {
    if (isForWordChoice(event)) return;
    if (openPicker && (event.key === "Enter" || event.key === " ")) {
      event.preventDefault();
      openPicker();
    } else if (event.key === "Enter" && !isTall) {
      if (onSubmit) return onSubmit();
      event.preventDefault();
      goToField(fieldAfter(event.currentTarget));
    }
  };
  const labelKey = ({ currentTarget: control }: FocusEvent<Control>) => {
    if (native.enterKeyHint || onSubmit || isTall) return;
    control.enterKeyHint = fieldAfter(control) ? "next" : "done";
  };

  const keyboard = { ...keyboards[kind], ...native };
  /** Also true while the user looks at a password. */
  const isSecret = obscure || kind === "password";
  const control = {
    ...keyboard,
    // browsers ignore "off" for hidden texts: they offer the member's own password, and offer to save the typed text
    autoComplete: isSecret && keyboard.autoComplete === "off" ? "one-time-code" : keyboard.autoComplete,
    spellCheck: keyboard.autoCorrect === "off" ? false : undefined,
    value: showTyped(kind, draft),
    placeholder: hint || " ",
    disabled: !enabled,
    onChange: change,
    onFocus: labelKey,
    "aria-haspopup": openPicker && ("dialog" as const),
    onKeyDown: pressKey,
    onClick: onPress,
    onBlur: () => setDraft(value),
    ref: (element: Control | null) => {
      own.current = element;
      if (typeof ref === "function") return ref(element);
      if (ref) ref.current = element;
    },
    className: `peer box-content min-w-0 flex-1 leading-12 placeholder:text-grey disabled:text-grey ${className}`,
  };
  if (isTall) {
    return (
      <textarea
        {...control}
        rows={minLines}
        style={{ minHeight: `${minLines}lh`, maxHeight: `${maxLines}lh` }}
        className={`field-sizing-content resize-none ${control.className}`}
      />
    );
  }
  return <input {...control} {...(obscure && { type: "password" })} />;
}

const hasLines = ({ kind, minLines = 1, maxLines = minLines }: Pick<TypingProps, "kind" | "minLines" | "maxLines">) =>
  kind === "multiLine" || maxLines > 1;

/** Moves the focus to a field. A picker also opens, since no keyboard would show the user where the focus is. */
function goToField(field: HTMLElement | undefined) {
  if (!field) return hideKeyboard();
  field.focus();
  if (field instanceof HTMLButtonElement || (field instanceof HTMLInputElement && field.readOnly)) field.click();
}

interface FieldButtonProps {
  icon: Icon;
  label: string;
  onPress: () => void;
  color?: Color;
  enabled?: boolean;
  /** Shows a spinner instead of the icon, and ignores taps. */
  loading?: boolean;
}

/** An icon button inside a field, for example to show a password. A tap on the button doesn't close the keyboard. */
export function FieldButton({
  icon: ButtonIcon,
  label,
  onPress,
  color = "grey",
  enabled = true,
  loading = false,
}: FieldButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      disabled={!enabled}
      // not `disabled` while loading, so that the button keeps the focus
      aria-disabled={loading || undefined}
      onMouseDown={(event) => event.preventDefault()}
      onClick={loading ? undefined : onPress}
      className="-my-10 -mr-10 p-10 first:mr-0 first:-ml-6 first:pr-4 disabled:opacity-50 aria-disabled:opacity-50"
      style={{ color: colorOf(color) }}
    >
      {loading ? <Spinner /> : <ButtonIcon className="size-20" />}
    </button>
  );
}
