import type { Icon } from "@/ui/icon";

interface SquareButtonProps {
  label: string;
  icon: Icon;
  onPress: () => void;
  dark?: boolean;
}

/** Stands beside the large buttons of the bidding. */
export function SquareButton({ label, icon: ButtonIcon, onPress, dark = false }: SquareButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      onClick={onPress}
      className={`flex size-54 shrink-0 items-center justify-center rounded-8 active:opacity-70 ${dark ? "bg-black text-white" : "border border-line bg-white"}`}
    >
      <ButtonIcon className={dark ? "size-16" : "size-24"} />
    </button>
  );
}
