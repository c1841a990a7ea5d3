import PinIcon from "icon:map-pin-fill";
import { Button } from "../buttons/Button";

interface PinAddressTileProps {
  address: string;
  buttonText: string;
  onPress: () => void;
}

/** For an address without a pin on the map: a text, and a button to set the pin. */
export function PinAddressTile({ address, buttonText, onPress }: PinAddressTileProps) {
  return (
    <div className="flex items-center gap-12 rounded-4 border border-line bg-white px-12 py-8 text-12">
      <span className="flex min-w-0 flex-1 items-center gap-8">
        <PinIcon className="size-32 text-black" />
        <span className="min-w-0 leading-135">
          <span className="block">Pin Alamat</span>
          <span className="line-clamp-2 text-ink-300">{address}</span>
        </span>
      </span>
      <Button label={buttonText} variant="outlined" height={32} onPress={onPress} fullWidth={false} />
    </div>
  );
}
