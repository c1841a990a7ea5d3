/*
 * Shows a short selection of the open tasks in a strip, with a button to the full list when some
 * are left out.
 */
import RightIcon from "icon:caret-right";
import { pushNamedRoute } from "@/core/navigator";
import { Strip } from "@/ui/content/Strip";
import { type NeedResponseModel, namesOf } from "./needResponse.model";
import { ToDoCard } from "./view/widget/ToDoCard";

const most = 6;

/** The first open tasks of the member, side by side. If there are more, the last place links to the whole list. */
export function ToDoStrip({ items }: { items: readonly NeedResponseModel[] }) {
  // The link takes one of the six places. Five tasks give five cards and no link; six give five
  // cards and a link that says 6.
  const shown = items.length < most ? items : items.slice(0, most - 1);
  const names = namesOf(shown);
  // A single task fills the row, as there is nothing beside it to scroll to.
  const width = items.length === 1 ? "w-full" : "w-[calc(288*var(--w))]";
  return (
    <Strip gap={8}>
      {shown.map((item, index) => (
        <div key={names[index]} className={`flex ${width}`}>
          <ToDoCard item={item} />
        </div>
      ))}
      {shown.length < items.length && (
        <button
          type="button"
          onClick={() => pushNamedRoute("need-response")}
          className="flex items-center gap-4 rounded-8 border border-line bg-white px-16 font-medium text-12 text-brand-dark"
        >
          Lihat Semua ({items.length})
          <RightIcon className="size-16" />
        </button>
      )}
    </Strip>
  );
}
