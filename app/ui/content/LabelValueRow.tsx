import ArrowIcon from "icon:caret-right";
import CopyIcon from "icon:copy";
import type { ReactNode } from "react";
import { tapArea } from "../buttons/tapArea";
import { copyWithNotice } from "../popups/copyWithNotice";

type LabelValueRowProps = {
  label: string;
  layout?: keyof typeof looks;
  /** Called when the value is tapped. Draws the value as a link. */
  onPress?: () => void;
  /** Shown below the value. */
  below?: ReactNode;
} & ({ value: ReactNode; copyable?: false } | { value: string; copyable: true; onPress?: never });

const looks = {
  /** The value follows right after the label. */
  inline: { row: "gap-4 px-8 pb-4 text-14", label: "", value: "flex-1" },
  /** The label is on the left, the value on the right. */
  spread: { row: "justify-between gap-12 py-4 text-12", label: "text-ink-300", value: "text-right" },
  /** The labels have a column of their own. */
  column: { row: "gap-8 py-4 text-12", label: "w-90 text-ink-300", value: "flex-1" },
  /** The value is below the label. */
  stacked: { row: "flex-col gap-2 pb-12 text-14", label: "text-12 text-ink-300", value: "" },
};

export function LabelValueRow({ label, layout = "inline", onPress, below, ...rest }: LabelValueRowProps) {
  const look = looks[layout];
  const className = `flex w-full text-left leading-135 ${look.row}`;
  const content = (
    <>
      <span className={`flex shrink-0 items-center gap-4 self-start ${look.label}`}>
        {label}
        {rest.copyable && <CopyIcon className="size-14 text-brand" />}
      </span>
      <span className={`min-w-0 break-words ${look.value}`}>
        {onPress ? <Link onPress={onPress}>{rest.value}</Link> : rest.value}
        {below}
      </span>
    </>
  );
  if (!rest.copyable) return <div className={className}>{content}</div>;
  const copy = () => copyWithNotice(rest.value, `${label} berhasil disalin.`);
  return (
    <button type="button" onClick={copy} className={`${className} ${tapArea}`}>
      {content}
    </button>
  );
}

const Link = ({ onPress, children }: { onPress: () => void; children: ReactNode }) => (
  <button
    type="button"
    onClick={onPress}
    className={`flex items-center gap-2 text-left font-medium text-brand ${tapArea}`}
  >
    {children}
    <ArrowIcon className="size-14" />
  </button>
);
