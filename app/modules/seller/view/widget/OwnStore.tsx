import type { ReactNode } from "react";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { LockedFeature, useIsLocked } from "@/modules/store/SellersOnly";
import { SellerBloc, SellerEvent } from "@/modules/store/seller.bloc";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";

/** Keeps the form's input when the session expires and the same member signs in again. */
class StoreOfForm extends SellerBloc {
  static override readonly lifetime = "member";
}

/** Loads the member's store for a settings page, and keeps it up to date. Without a store, offers to register. */
export function OwnStore({ children }: { children: (store: StoreSellerModel, renew: () => void) => ReactNode }) {
  const [store, bloc] = useBloc(
    usePageBloc(() => new StoreOfForm()),
    (state) => state.storeSeller,
  );
  const renew = () => void bloc.add(SellerEvent.getStoreSeller());
  useRenewal(renew);
  // right after the registration, the store may be loaded before the profile
  const isLocked = useIsLocked();
  if (store.status === "failed" && isLocked) return <LockedFeature />;
  return (
    <LoadedView of={store} retry={renew} skeleton={<Skeleton preset="storeForm" />}>
      {(known) => children(known, renew)}
    </LoadedView>
  );
}
