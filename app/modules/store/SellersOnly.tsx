import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { EmptyState } from "@/ui/loading/EmptyState";
import { isSeller } from "./ownStore";
import { registerAsSeller } from "./sellerAccess";

/** Shows its children to sellers only. A member without a store sees how to register instead. */
export function SellersOnly({ children }: { children: ReactNode }) {
  return useIsLocked() ? <LockedFeature /> : children;
}

/** True if the member has no store. False while the profile is not loaded. */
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
