import { Spinner } from "@/ui/buttons/Button";
import type { Icon } from "@/ui/icon";

interface SquareButtonProps {
  label: string;
  icon: Icon;
  onPress: () => void;
  dark?: boolean;
  /** Shows a spinner in place of the icon. */
  loading?: boolean;
}

/** A small icon button, which stands beside the large buttons of the bidding. */
export function SquareButton({ label, icon: ButtonIcon, onPress, dark = false, loading = false }: SquareButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      onClick={onPress}
      className={`flex size-54 shrink-0 items-center justify-center rounded-8 active:opacity-70 ${dark ? "bg-black text-white" : "border border-line bg-white"}`}
    >
      {loading ? <Spinner /> : <ButtonIcon className="size-24" />}
    </button>
  );
}
