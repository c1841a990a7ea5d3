import { useState } from "react";
import { read } from "@/core/blocs";
import { useCorrection } from "@/core/correction";
import { valueIn } from "@/core/loaded";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { addressOf, correctedStoreAddress, firstAddressOf, type StoreAddress } from "../../storeAddress";

/** The address in a form about the store. `known` is the saved address; call `settle` after saving. */
export function useStoreAddress(store: StoreSellerModel) {
  const [begun] = useState(() => firstAddressOf(store, valueIn(read(ProfileBloc).state.user)));
  const [details, setDetails, known, settle] = useCorrection(store, addressOf, correctedStoreAddress, begun);
  const change = (changes: Partial<StoreAddress>) => setDetails((last) => ({ ...last, ...changes }));
  return { details, change, known, settle };
}
