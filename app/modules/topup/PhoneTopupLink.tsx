import RightIcon from "icon:caret-right";
import { pushNamedRoute } from "@/core/navigator";
import { AssetImage } from "@/ui/pictures/AssetImage";

/** Links to the page where phone credit and data packages are sold. */
export const PhoneTopupLink = () => (
  <button
    type="button"
    onClick={() => pushNamedRoute("topup-pulsa-checkout")}
    className="flex w-full items-center gap-12 rounded-8 border border-line bg-white p-8 text-left text-12 active:bg-surface"
  >
    <AssetImage path="image/topup-pulsa.svg" className="size-32" />
    <span className="flex min-w-0 flex-1 flex-col gap-2 leading-135">
      <span className="font-semibold">Pulsa & Paket Data</span>
      <span className="truncate text-10 text-ink-300">Untuk nomor sendiri atau teman</span>
    </span>
    <RightIcon className="size-16" />
  </button>
);
