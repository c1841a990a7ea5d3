/*
 * Draws a heading, a fixed illustration and a list of rules, each with its icon. The caller
 * supplies the title and the rules.
 */
import type { Icon } from "../icon";
import { AssetImage } from "../pictures/AssetImage";

export interface Rule {
  /**
   * Also the key of the list item, so no two rules of one list may have the same text.
   */
  readonly text: string;
  /**
   * The component itself, not an element: `Rules` renders it and sets its size.
   */
  readonly icon: Icon;
}

/** The rules of a chat or a discussion, for a bottom sheet. */
export const Rules = ({ title, rules }: { title: string; rules: readonly Rule[] }) => (
  <>
    <h2 className="font-semibold text-14 text-black leading-135">{title}</h2>
    <AssetImage path="image/img_illustration_cancel.svg" height={100} className="my-12 self-center" />
    <ul className="flex flex-col gap-12 pb-12 text-12 leading-135">
      {rules.map(({ text, icon: RuleIcon }) => (
        <li key={text} className="flex items-center gap-12 rounded-4 bg-surface p-8">
          <RuleIcon className="size-20 shrink-0" />
          {text}
        </li>
      ))}
    </ul>
  </>
);
