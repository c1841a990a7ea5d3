import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "../profile/profile.bloc";
import type { StoreDetailModel } from "./store.model";

/** The member keeps this store himself. Who isn't known is nobody's owner. */
export function useIsOwnStore(store: StoreDetailModel | undefined): boolean {
  const [userId] = useBloc(ProfileBloc, (state) => valueIn(state.user)?.id);
  return !!userId && store?.userId === userId;
}
