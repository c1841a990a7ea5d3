/*
 * Shows one store's name beside a check box whose state isStoreSelected works out from the store.
 * A change only sends the store's id to CartBloc, and the new state comes back through the store
 * prop.
 */
import { memo } from "react";
import { equal } from "@/core/equal";
import { useBloc } from "@/core/useBloc";
import { StoreName } from "@/ui/products/StoreName";
import { CartBloc, CartEvent } from "../../cart.bloc";
import type { CartModel } from "../../cart.model";
import { isStoreSelected } from "../../cartLines";
import { ChoiceBox } from "./ChoiceBox";

/** The heading above a store's lines, with a check box that selects all of them. */
export const StoreHead = memo(function StoreHead({ store }: { store: CartModel }) {
  const [isBlocked, bloc] = useBloc(CartBloc, (state) => state.isLoadingCheckout);
  // The badges depend on exact numbers: certified has to be 1 and the verification status 2. Null
  // or another number passes false.
  const { id, name, certified, verificationIdentityStatus } = store;
  return (
    <div className="flex items-center pt-5 pr-16">
      <ChoiceBox
        label={`Pilih semua produk ${name ?? "toko ini"}`}
        isChosen={isStoreSelected(store)}
        isBlocked={isBlocked}
        onChange={() => void bloc.add(CartEvent.setSelectedStore({ id }))}
      />
      <h2 className="flex min-w-0">
        <StoreName name={name} isCertified={certified === 1} isVerified={verificationIdentityStatus === 2} />
      </h2>
    </div>
  );
}, equal);
