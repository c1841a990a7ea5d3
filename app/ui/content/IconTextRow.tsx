import type { Icon } from "../icon";

/** A text beside an icon in a white box. No page of the app shows such rows yet, only the page `/kit`. */
export function IconTextRow({ icon: RowIcon, text }: { icon: Icon; text: string }) {
  return (
    <div className="my-4 flex items-center gap-12 bg-white px-12 font-semibold text-12">
      <span className="rounded-8 bg-white p-6 shadow-soft">
        <RowIcon className="size-20" />
      </span>
      {text}
    </div>
  );
}
