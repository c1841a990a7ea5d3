import type { Icon } from "../icon";

/** An action with an icon, as a row in a sheet. */
export function OptionRow({ label, icon: RowIcon, onPress }: { label: string; icon: Icon; onPress: () => void }) {
  return (
    <button type="button" onClick={onPress} className="flex w-full items-center gap-4 py-4 font-medium text-12">
      <span className="flex size-40 items-center justify-center">
        <RowIcon className="size-20" />
      </span>
      {label}
    </button>
  );
}
