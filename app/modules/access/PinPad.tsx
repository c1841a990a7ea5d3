import KeyIcon from "icon:key";
import LockIcon from "icon:lock-key";
import type { ComponentProps } from "react";
import { Spinner } from "@/ui/buttons/Button";
import { DashedBorder } from "@/ui/content/DashedBorder";
import { CodeInput } from "@/ui/fields/CodeInput";
import { type Color, colorOf } from "@/ui/scale";

interface PinPadProps
  extends Pick<
    ComponentProps<typeof CodeInput>,
    "value" | "onChange" | "onComplete" | "result" | "locked" | "showBar" | "onDark"
  > {
  title: string;
  subtitle?: string;
  /** A key where the PIN is changed, a lock everywhere else. */
  badge?: "lock" | "key";
  /** The error of the last try. */
  errorText?: string;
  /** The pad shows a spinner and ignores typing. */
  loading?: boolean;
}

/** Asks for the six digits of a PIN. The field gets the focus at once, to open the keyboard. */
export function PinPad({ title, subtitle, badge = "lock", errorText, loading, locked, ...input }: PinPadProps) {
  const { result, onDark } = input;
  return (
    <div className={`flex flex-col items-center text-center ${onDark ? "text-white" : ""}`}>
      {badge === "lock" ? <LockBadge result={result} /> : <KeyBadge />}
      <h2 className="mt-24 font-semibold text-14">{title}</h2>
      {subtitle && <p className="mt-4 text-12">{subtitle}</p>}
      <div className="mt-24 mb-12">
        <CodeInput label={title} autoFocus {...input} locked={locked || loading} />
      </div>
      {/* at least as high as the spinner, so that nothing below moves when the spinner appears */}
      <div className="flex min-h-18 items-center">
        {loading && <Spinner />}
        {errorText && !loading && (
          <p ref={show} role="alert" className="text-12 text-danger">
            {errorText}
          </p>
        )}
      </div>
    </div>
  );
}

/** Scrolls the error into view: on a small phone, the keyboard may cover it. */
const show = (note: HTMLElement | null) => note?.scrollIntoView({ block: "nearest" });

/** Glows white, or in the colour of the result: right or wrong. */
function LockBadge({ result }: Pick<PinPadProps, "result">) {
  const color: Color = result ? ({ right: "success", wrong: "danger" } as const)[result] : "white";
  return (
    <div
      className="rounded-full bg-black p-8 text-white transition-shadow"
      style={{ boxShadow: `0 0 12px ${colorOf(color)}` }}
    >
      <DashedBorder shape="circle" color={color}>
        <LockIcon className="m-12 size-40" />
      </DashedBorder>
    </div>
  );
}

function KeyBadge() {
  return (
    <div className="rounded-[10px] border border-current p-12">
      <KeyIcon className="size-24" />
    </div>
  );
}
