import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { isSeller } from "@/modules/store/ownStore";
import { SellerBloc, SellerEvent } from "@/modules/store/seller.bloc";
import { registerAsSeller } from "@/modules/store/sellerAccess";
import type { StoreSellerModel } from "@/modules/store/store.model";
import { EmptyState } from "@/ui/EmptyState";
import { LoadedView } from "@/ui/LoadedView";
import { Skeleton } from "@/ui/Skeleton";

/**
 * Opens a setting with what the server knows now of the member's store, so that no late answer replaces what he changes.
 * Whoever has no store sees the way to one.
 */
export function OwnStore({ children }: { children: (store: StoreSellerModel) => ReactNode }) {
  const [store, bloc] = useBloc(
    usePageBloc(() => new SellerBloc()),
    (state) => state.storeSeller,
  );
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user));
  if (store.status === "failed" && user && !isSeller(user)) return <LockedFeature />;
  return (
    <LoadedView
      of={store}
      retry={() => bloc.add(SellerEvent.getStoreSeller())}
      skeleton={<Skeleton preset="storeForm" />}
    >
      {children}
    </LoadedView>
  );
}

const LockedFeature = () => (
  <EmptyState
    picture="image/img_verified_illustration.svg"
    title="Fitur Terkunci"
    message="Fitur-fitur ini hanya dapat di akses oleh Seller Velunda."
    button={{ label: "Daftar Sebagai Seller", onPress: registerAsSeller }}
  />
);
