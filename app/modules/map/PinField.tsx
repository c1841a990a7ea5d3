import PinIcon from "icon:map-pin-fill";
import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { lazyScreen } from "@/core/lazyScreen";
import { usePage } from "@/core/page";
import type { Coordinates } from "@/platform/location";
import { PinAddressTile } from "@/ui/fields/PinAddressTile";
import { showSnackBar } from "@/ui/popups/snackBar";
import { choosePin } from "./choosePin";
import { ensureLocationPermission } from "./ensureLocationPermission";
import { getAddressFromLatLng } from "./getAddressFromLatLng";
import { writePinPoint } from "./pinPoint";

const MapView = lazyScreen(() => import("./view/MapView"));

interface PinFieldProps {
  pin: Coordinates | null;
  onChange: (pin: Coordinates) => void;
  /** The text of the field while there is no pin. */
  emptyText: string;
}

/**
 * The pin in a form: a small map, and the address at the pin. A tap opens the large map if the app may read the
 * phone's position. The pin is deleted when the address moves to another district (`pinAfterMove`). A snack bar tells
 * the user, because the field may be out of sight.
 */
export function PinField({ pin, onChange, emptyText }: PinFieldProps) {
  const page = usePage();
  const choose = async () => {
    if (!(await ensureLocationPermission()) || !page.isOnTop) return;
    const chosen = await choosePin(pin);
    if (chosen) onChange(chosen);
  };
  const tellThatItIsGone = useEffectEvent(() =>
    showSnackBar("Kecamatannya berubah, jadi pin alamatnya dihapus.", {
      action: { label: "Pin Lagi", onPress: choose },
    }),
  );
  const last = useRef(pin);
  useEffect(() => {
    if (last.current && !pin) tellThatItIsGone();
    last.current = pin;
  }, [pin]);

  if (!pin) return <PinAddressTile address={emptyText} buttonText="Pilih Lokasi" onPress={choose} />;
  return (
    <div className="flex flex-col gap-8">
      <Preview pin={pin} onPress={choose} />
      <AddressText key={writePinPoint(pin)} pin={pin} />
    </div>
  );
}

function Preview({ pin, onPress }: { pin: Coordinates; onPress: () => void }) {
  const spot = useMemo(() => ({ center: pin, zoom: 17 }), [pin]);
  return (
    <div className="relative h-123 overflow-hidden rounded-4">
      <MapView spot={spot} />
      <button
        type="button"
        onClick={onPress}
        className="absolute inset-0 flex flex-col items-center justify-center gap-4 bg-white/40"
      >
        <PinIcon className="size-32" />
        <span className="rounded-4 bg-white px-12 py-6 font-medium text-12 shadow-card">Atur Pin</span>
      </button>
    </div>
  );
}

function AddressText({ pin }: { pin: Coordinates }) {
  const [text, setText] = useState<string>();
  useEffect(() => {
    let isCurrent = true;
    getAddressFromLatLng(pin.latitude, pin.longitude).then((found) => isCurrent && setText(found));
    return () => {
      isCurrent = false;
    };
  }, [pin]);
  if (text === "") return null;
  const [place, ...around] = text?.split(", ") ?? [];
  return (
    <p className="min-h-[2lh] text-12 leading-135">
      <span className="block font-medium">{place}</span>
      {around.join(", ")}
    </p>
  );
}
