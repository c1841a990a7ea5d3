/*
 * Draws the wallet's balance and its switch as one row. The tile keeps no state: it reports the
 * opposite of `isOn`, and the switch moves only when the parent passes the new value back.
 */
import WalletIcon from "icon:wallet";
import { useId } from "react";
import type { Amount } from "@/core/money";
import { PicturedInput } from "@/ui/fields/PicturedInput";
import { ToggleSwitch } from "@/ui/fields/ToggleSwitch";
import { formatRupiah } from "@/ui/format/numbers";

interface WalletBalanceTileProps {
  balance: Amount;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

/**
 * Shows the wallet's balance, with a switch to pay from the wallet. The switch is disabled if the balance is 0 or
 * unknown.
 */
export function WalletBalanceTile({ balance, isOn, onChange }: WalletBalanceTileProps) {
  // Ties the label to its own checkbox, so a tap on the icon or the balance also flips the switch.
  // The id differs for each tile on the page.
  const id = useId();
  return (
    <label htmlFor={id} className="flex min-h-40 items-center gap-12 text-14">
      <span className="flex size-32 items-center justify-center text-brand">
        <WalletIcon className="size-24" />
      </span>
      <span className={`flex-1 ${isOn ? "" : "text-grey-mid"}`}>{formatRupiah(balance)}</span>
      <PicturedInput
        id={id}
        type="checkbox"
        role="switch"
        aria-label="Pakai Saldo Velunda"
        checked={isOn}
        disabled={!balance}
        onChange={() => onChange(!isOn)}
      >
        <ToggleSwitch on={isOn} />
      </PicturedInput>
    </label>
  );
}
