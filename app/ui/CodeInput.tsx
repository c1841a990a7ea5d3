import { type ChangeEvent, type ComponentProps, type SyntheticEvent, useRef } from "react";
import { usePage } from "@/core/page";
import { codeLength, typeCode } from "./codeEntry";
import { useDraft } from "./useDraft";

interface CodeInputProps extends Pick<ComponentProps<"input">, "autoFocus" | "ref"> {
  /** Names the field for those who don't see it: "Kode PIN". */
  label: string;
  value: string;
  onChange: (code: string) => void;
  /** The sixth digit itself sends the code. From then on the field takes no other, and a page that was left sends none. */
  onComplete?: (code: string) => void;
  /** Runs when a complete code is changed. */
  onEditAfterComplete?: () => void;
  /** "dots" hide a PIN; "box" and "underline" show a code that was sent. */
  look?: "dots" | "box" | "underline";
  /** Dots appear as they are typed, over bars that tell their places. */
  showBar?: boolean;
  onDark?: boolean;
  result?: "right" | "wrong";
  /** Takes no digits. */
  locked?: boolean;
}

/** Six digits in one field: a real input lies unseen over its picture, so that typing, pasting and SMS codes all work. */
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
    // the last digit is seen before anything happens to it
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
        // so that no screen reader says a PIN aloud
        type={look === "dots" ? "password" : "text"}
        inputMode="numeric"
        // also for a PIN: anything else, "off" too, has browsers offer to save it
        autoComplete="one-time-code"
        className="absolute inset-0 cursor-pointer text-transparent forced-color-adjust-none caret-transparent selection:bg-transparent"
      />
    </div>
  );
}

const rows = {
  dots: "min-h-40 items-center justify-center gap-8",
  box: "justify-between",
  underline: "gap-16",
};

/** The unseen caret must not stand among the digits. A selection stays, so that "paste" replaces it. */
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
