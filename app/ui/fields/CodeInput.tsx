import { type ChangeEvent, type ComponentProps, type SyntheticEvent, useRef } from "react";
import { usePage } from "@/core/page";
import { codeLength, typeCode } from "./codeEntry";
import { useDraft } from "./useDraft";

interface CodeInputProps extends Pick<ComponentProps<"input">, "autoFocus" | "ref"> {
  /** The field's name for screen readers, for example "Kode PIN". */
  label: string;
  value: string;
  onChange: (code: string) => void;
  /**
   * Called one frame after the sixth digit, unless the page was closed meanwhile. During that frame, typing is ignored.
   */
  onComplete?: (code: string) => void;
  /** Called when the user changes a complete code. */
  onEditAfterComplete?: () => void;
  /** "dots" hides a PIN; "box" and "underline" show the digits of a code that was sent to the user. */
  look?: "dots" | "box" | "underline";
  /** Marks the place of each digit with a bar. Dots appear above the bars as digits are typed. */
  showBar?: boolean;
  onDark?: boolean;
  result?: "right" | "wrong";
  /** Ignores typing. */
  locked?: boolean;
}

/** A field for six digits. An invisible `<input>` lies over the drawn digits, so that pasting and SMS codes work. */
export function CodeInput({
  label,
  value,
  onChange,
  onComplete,
  onEditAfterComplete,
  look = "dots",
  showBar = false,
  onDark = false,
  result,
  locked = false,
  ...native
}: CodeInputProps) {
  const page = usePage();
  const isCompleting = useRef(false);
  const [code, setCode] = useDraft(value);
  const type = ({ currentTarget: input }: ChangeEvent<HTMLInputElement>) => {
    const next = typeCode(code, input.value);
    if (locked || isCompleting.current || next === code) return;
    setCode(next);
    if (code.length === codeLength) onEditAfterComplete?.();
    onChange(next);
    if (next.length < codeLength || !onComplete) return;
    isCompleting.current = true;
    // wait for the next frame, so that the last digit is drawn first
    requestAnimationFrame(() => {
      isCompleting.current = false;
      if (page.isOpen) onComplete(next);
    });
  };
  const digits = Array.from({ length: codeLength }, (_, index) => code[index] ?? "");
  return (
    <div
      className={`group relative flex rounded-4 outline-brand outline-offset-4 tabbing:focus-within:outline-2 ${rows[look]}`}
    >
      {digits.map((digit, index) =>
        look === "dots" ? (
          <Dot key={index} isFilled={digit !== ""} showBar={showBar} onDark={onDark} result={result} />
        ) : (
          <Digit key={index} digit={digit} look={look} isNext={index === code.length} isWrong={result === "wrong"} />
        ),
      )}
      <input
        {...native}
        value={code}
        onChange={type}
        onSelect={keepCaretAtEnd}
        aria-label={label}
        aria-invalid={result === "wrong"}
        // a password field, so that screen readers don't read a PIN aloud
        type={look === "dots" ? "password" : "text"}
        inputMode="numeric"
        // also for a PIN: with any other value, even "off", browsers offer to save it
        autoComplete="one-time-code"
        // browsers colour a field that the phone has filled in, which would cover the drawn digits
        className="absolute inset-0 cursor-pointer text-transparent forced-color-adjust-none caret-transparent selection:bg-transparent autofill:opacity-0"
      />
    </div>
  );
}

const rows = {
  dots: "min-h-40 items-center justify-center gap-8",
  box: "justify-between",
  underline: "gap-16",
};

/** Keeps the invisible caret after the last digit. A selection stays as it is, so that pasting replaces it. */
function keepCaretAtEnd({ currentTarget: input }: SyntheticEvent<HTMLInputElement>) {
  const { selectionStart, selectionEnd, value } = input;
  if (selectionStart === selectionEnd && selectionEnd !== value.length)
    input.setSelectionRange(value.length, value.length);
}

interface DotProps extends Pick<CodeInputProps, "showBar" | "onDark" | "result"> {
  isFilled: boolean;
}
function Dot({ isFilled, showBar, onDark, result }: DotProps) {
  const filled = result ? marks[result] : onDark ? "bg-line" : "bg-ink";
  const empty = onDark ? (showBar ? "bg-white" : "bg-ink-400") : "bg-grey";
  const color = isFilled ? filled : empty;
  return (
    <span className="flex h-30 w-24 flex-col items-center justify-center">
      {(isFilled || !showBar) && (
        <span
          className={`my-auto size-8 rounded-full transition-colors ${color} ${isFilled ? "stands-out" : "forced-colors:border"}`}
        />
      )}
      {showBar && <span className={`mt-auto h-1 w-full stands-out ${color}`} />}
    </span>
  );
}
const marks = { right: "bg-success", wrong: "bg-danger" };

interface DigitProps {
  digit: string;
  look: "box" | "underline";
  isNext: boolean;
  isWrong: boolean;
}
function Digit({ digit, look, isNext, isWrong }: DigitProps) {
  const line = isWrong ? "border-danger" : digit ? "border-ink" : "border-line";
  return (
    <span
      className={`flex h-42 items-center justify-center font-semibold text-18 ${line} ${
        look === "box" ? "w-42 rounded-4 border" : "flex-1 border-b"
      } ${isNext ? "group-focus-within:border-brand" : ""}`}
    >
      {digit}
    </span>
  );
}
