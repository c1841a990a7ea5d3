import { AssetImage } from "../pictures/AssetImage";
import { RegisteredIcon } from "./RegisteredMark";

interface StoreNameProps {
  name: string | null;
  isCertified: boolean;
  /** The seller's identity was checked. */
  isVerified: boolean;
  /** The marketplace's own store. */
  isOfficial?: boolean;
}

/** The name of a store, with its badge for certified, official or verified stores. */
export function StoreName({ name, isCertified, isVerified, isOfficial = false }: StoreNameProps) {
  return (
    <span className="flex min-w-0 items-center gap-4 font-semibold text-12">
      {isCertified && <AssetImage path="image/verified-store.svg" height={14} label="Toko tersertifikasi" />}
      <span className="truncate">{name ?? "-"}</span>
      {isOfficial && <AssetImage path="image/verified-profile.svg" height={14} label="Akun resmi" />}
      {!isCertified && !isOfficial && isVerified && <RegisteredIcon />}
    </span>
  );
}
