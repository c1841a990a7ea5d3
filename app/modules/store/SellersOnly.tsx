import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { EmptyState } from "@/ui/loading/EmptyState";
import { isSeller } from "./ownStore";
import { registerAsSeller } from "./sellerAccess";

/** Shows its children. A member without an open store sees an offer to register as a seller instead. */
export function SellersOnly({ children }: { children: ReactNode }) {
  return useIsLocked() ? <LockedFeature /> : children;
}

/** True if the member has no open store. False for guests, and while the profile is not loaded. */
export function useIsLocked(): boolean {
  const [isLocked] = useBloc(ProfileBloc, (state) => {
    const user = valueIn(state.user);
    return !!user && !isSeller(user);
  });
  return isLocked;
}

export const LockedFeature = () => (
  <EmptyState
    picture="image/img_verified_illustration.svg"
    title="Fitur Terkunci"
    message="Fitur-fitur ini hanya dapat di akses oleh Seller Velunda."
    button={{ label: "Daftar Sebagai Seller", onPress: registerAsSeller }}
  />
);
