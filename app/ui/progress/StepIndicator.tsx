/*
 * Draws a numbered row of steps, and derives the look of each one by comparing its number with the
 * current one. Titles serve as React keys, so they must differ.
 */
import DoneIcon from "icon:check-circle-fill";
import { scaleFontSize } from "../scale";

/** The numbered steps of a process. `current` counts from 1. */
export function StepIndicator({ steps, current }: { steps: readonly string[]; current: number }) {
  return (
    <div className="bg-surface px-[16px] py-[12px]">
      <ol className="flex gap-[8px] rounded-4 bg-white px-[14px] py-[10px]">
        {steps.map((title, index) => (
          <Step key={title} title={title} number={index + 1} current={current} />
        ))}
      </ol>
    </div>
  );
}

function Step({ title, number, current }: { title: string; number: number; current: number }) {
  // With current 2 of 3, step 1 has a tick and a coloured bar, step 2 a coloured bar and coloured
  // text, and step 3 a grey bar. A current of 4 would tick all three.
  const isOnGoing = number === current;
  return (
    <li
      aria-current={isOnGoing ? "step" : undefined}
      className={`flex-1 leading-135 ${isOnGoing ? "text-brand-dark" : "text-grey"}`}
    >
      <div className="mb-[7px] flex h-[12px] items-center gap-[4px]">
        {number < current && <DoneIcon className="size-[12px] text-brand-dark" />}
        <div className={`h-[2.3px] flex-1 rounded-full ${number > current ? "bg-line" : "bg-brand-dark"}`} />
      </div>
      <div className="text-16 leading-135">STEP {number}</div>
      <div className="mt-px font-medium" style={{ fontSize: scaleFontSize(11) }}>
        {title}
      </div>
    </li>
  );
}
