import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "../profile/profile.bloc";
import type { StoreDetailModel } from "./store.model";

/** True if the store belongs to the signed-in member. False while the profile is not loaded. */
export function useIsOwnStore(store: StoreDetailModel | undefined): boolean {
  const [userId] = useBloc(ProfileBloc, (state) => valueIn(state.user)?.id);
  return !!userId && store?.userId === userId;
}
