/*
 * Folds the list of rules in and out with a CSS transition, while the list itself stays mounted.
 * When folded, it is inert, so neither the keyboard nor a screen reader reaches the hidden rules.
 */
import OpenIcon from "icon:caret-down";
import { useState } from "react";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { rules } from "./rules";

/** The rules above a discussion, which can be folded away. */
export function DiscussionRulesPanel() {
  // Every new mount starts unfolded, as the choice is kept only here. The grid row changes between
  // 1fr and 0fr because a height of auto can't be animated this way; the list needs min-h-0 and
  // hidden overflow to shrink to nothing.
  const [isOpen, setOpen] = useState(true);
  return (
    <SideStatusCard type="warning">
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
        className="flex w-full items-center justify-between py-4 font-medium"
      >
        Peraturan Diskusi
        <OpenIcon className={`size-16 transition-transform duration-300 ${isOpen ? "rotate-180" : ""}`} />
      </button>
      <div
        inert={!isOpen}
        className={`grid transition-[grid-template-rows] duration-300 ${isOpen ? "grid-rows-[1fr] ease-in" : "grid-rows-[0fr] ease-out"}`}
      >
        <ul className="flex min-h-0 flex-col gap-6 overflow-hidden text-10">
          {rules.map(({ text, icon: RuleIcon }) => (
            <li key={text} className="flex items-center gap-8 first:pt-4 last:pb-4">
              <RuleIcon className="size-12" />
              {text}
            </li>
          ))}
        </ul>
      </div>
    </SideStatusCard>
  );
}
