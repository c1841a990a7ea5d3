import type { ReactNode } from "react";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { LockedFeature, useIsLocked } from "@/modules/store/SellersOnly";
import { SellerBloc, SellerEvent } from "@/modules/store/seller.bloc";
import type { StoreSellerModel } from "@/modules/store/store.model";
import { LoadedView } from "@/ui/LoadedView";
import { Skeleton } from "@/ui/Skeleton";
import { useRenewal } from "@/ui/useRenewal";

/** What stands in the form outlives a session that ends in the middle of it. */
class StoreOfForm extends SellerBloc {
  static override readonly lifetime = "member";
}

/**
 * Opens a setting with what the server knows now of the member's store, and keeps it true. Whoever has no store sees the
 * way to one.
 */
export function OwnStore({ children }: { children: (store: StoreSellerModel, renew: () => void) => ReactNode }) {
  const [store, bloc] = useBloc(
    usePageBloc(() => new StoreOfForm()),
    (state) => state.storeSeller,
  );
  const renew = () => void bloc.add(SellerEvent.getStoreSeller());
  useRenewal(renew);
  // right after the registration, the store can be known before the profile
  const isLocked = useIsLocked();
  if (store.status === "failed" && isLocked) return <LockedFeature />;
  return (
    <LoadedView of={store} retry={renew} skeleton={<Skeleton preset="storeForm" />}>
      {(known) => children(known, renew)}
    </LoadedView>
  );
}
