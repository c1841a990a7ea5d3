import CheckIcon from "icon:check-bold";
import DoneIcon from "icon:check-circle-fill";
import type { Icon } from "../icon";

export interface StepProgressItem {
  title: string;
  /** The user or the order is at this step. The step can already be done. */
  current: boolean;
  done: boolean;
}

/** A white card with a bar for each step of a form. */
export function StepProgressCard({ items }: { items: readonly StepProgressItem[] }) {
  return (
    <ol className="mx-[16px] my-[12px] flex gap-[12px] rounded-4 bg-white p-[12px]">
      {items.map(({ title, current, done }, index) => (
        <li key={title} aria-current={current ? "step" : undefined} className="min-w-0 flex-1">
          <div className="flex h-16 items-center gap-4">
            {done && <DoneIcon className="size-16" />}
            <div className={`h-2 flex-1 rounded-2 transition-colors ${current || done ? "bg-ink" : "bg-line"}`} />
          </div>
          <div className="mt-8 text-10">STEP {index + 1}</div>
          <div className="font-medium text-12">{title}</div>
        </li>
      ))}
    </ol>
  );
}

/** The stages of an order as icons, above a line that is blue between the stages that the order has reached. */
export function StageProgressCard({ items }: { items: readonly (StepProgressItem & { icon: Icon })[] }) {
  const isReached = (index: number) => Boolean(items[index]?.current || items[index]?.done);
  // A cancelled order may have skipped stages before its last stage. Therefore, a line is blue only if both its ends
  // are reached.
  const line = (index: number) => `h-2 flex-1 ${isReached(index) && isReached(index - 1) ? "bg-brand" : "bg-line"}`;
  return (
    <ol className="mx-[16px] mt-[16px] mb-[12px] flex rounded-4 bg-white">
      {items.map(({ title, icon: StageIcon, current }, index) => (
        <li
          key={title}
          aria-current={current ? "step" : undefined}
          className="flex min-w-0 flex-1 flex-col items-center"
        >
          <span className={`rounded-8 bg-surface p-10 ${isReached(index) ? "text-brand" : "text-disabled"}`}>
            <StageIcon className="size-20" />
          </span>
          <div className="mt-16 mb-4 flex items-center gap-2 self-stretch">
            <div className={index === 0 ? "flex-1" : line(index)} />
            <Dot isReached={isReached(index)} isCurrent={current} />
            <div className={index === items.length - 1 ? "flex-1" : line(index + 1)} />
          </div>
          <span className="text-center font-medium text-10">{title}</span>
        </li>
      ))}
    </ol>
  );
}

function Dot({ isReached, isCurrent }: { isReached: boolean; isCurrent: boolean }) {
  const look = isCurrent
    ? "border-brand bg-brand text-white"
    : isReached
      ? "border-brand text-brand"
      : "border-line text-line";
  return (
    <span className={`flex size-20 items-center justify-center rounded-full border-2 ${look}`}>
      {isReached && <CheckIcon className="size-10" />}
    </span>
  );
}
