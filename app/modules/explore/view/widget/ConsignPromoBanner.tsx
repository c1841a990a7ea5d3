import CloseIcon from "icon:x";
import { useState } from "react";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { isJsonObject } from "@/core/record";
import { useBloc } from "@/core/useBloc";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { openConsignForm, openNewProduct } from "@/modules/consign/openConsignForm";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { AppBloc } from "@/services/app.bloc";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";

/**
 * Advertises a discount for sellers, which the marketplace can switch on remotely. Once closed, the banner stays hidden
 * until the home page is mounted again, for example at the next start of the app.
 */
export function ConsignPromoBanner() {
  const [discount] = useBloc(AppBloc, (state) => state.consignDiscount);
  const url = pictureOf(discount);
  const isAwaited = discount === null;
  const [isClosed, setClosed] = useState(false);
  // at the first start, a placeholder reserves the space; a banner that appears later slides in, once
  const [isInPlace, setInPlace] = useState(url !== null || isAwaited);
  if (isAwaited) return <WaitingBanner />;
  if (!url || isClosed) return null;
  return (
    <div
      onTransitionEnd={() => setInPlace(true)}
      className={`relative h-56 overflow-hidden bg-white ${isInPlace ? "" : "transition-[height] duration-300 starting:h-0"}`}
    >
      <button type="button" onClick={() => passesAccessGate(sell)} className="block size-full ring-inside">
        <NetworkImageView url={url} label="Promo titip jual" className="size-full" />
      </button>
      <button
        type="button"
        aria-label="Tutup promo"
        onClick={() => setClosed(true)}
        className="absolute top-0 right-0 px-8 pt-4 pb-20 text-white"
      >
        <CloseIcon className="size-16" />
      </button>
    </div>
  );
}

const WaitingBanner = () => (
  <SkeletonShimmer>
    <SkeletonBox className="h-56" />
  </SkeletonShimmer>
);

function sell() {
  const member = valueIn(read(ProfileBloc).state.user);
  if (member) openConsignForm(member);
  else openNewProduct();
}

/** Returns the address of the banner's picture. The remote switch may hold any JSON, so its type is checked. */
function pictureOf(discount: unknown): string | null {
  if (!isJsonObject(discount) || discount.show === false) return null;
  return typeof discount.url === "string" ? discount.url : null;
}
