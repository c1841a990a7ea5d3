import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { EmptyState } from "@/ui/EmptyState";
import { ProfileBloc } from "../profile/profile.bloc";
import { isSeller } from "./ownStore";
import { registerAsSeller } from "./sellerAccess";

/** What needs a store. A member without one sees the way to it in its place. */
export function SellersOnly({ children }: { children: ReactNode }) {
  return useIsLocked() ? <LockedFeature /> : children;
}

/** Known only of members whose profile is there. */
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
