import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";

/** True if the store belongs to the signed-in member. False while the profile is not loaded. */
export function useIsOwnStore(store: StoreDetailModel | undefined): boolean {
  const [userId] = useBloc(ProfileBloc, (state) => valueIn(state.user)?.id);
  return !!userId && store?.userId === userId;
}
