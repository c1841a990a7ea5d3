/*
 * Derives four flags from the cart state and sets the select-all box and the buy button by them.
 * Both controls only send events to CartBloc, so the selection itself is never held here. The
 * checkout event is not sent directly: it is handed to passesAccessGate as a callback.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { CartBloc, CartEvent, type CartState, cartsIn } from "../../cart.bloc";
import { isStoreSelected, processableIn } from "../../cartLines";

/** The bar that selects all lines, and opens the checkout for the selected ones. */
export function CartActionBar() {
  const [{ hasGoods, isAllChosen, isAnyChosen, isBusy }, bloc] = useBloc(CartBloc, choiceIn);
  const buy = () => void bloc.add(CartEvent.getCartCheckout());
  return (
    <BottomActionBar>
      <div className="flex items-center justify-between gap-16">
        <CheckboxRow
          value={isAllChosen}
          enabled={hasGoods && !isBusy}
          onChange={() => void bloc.add(CartEvent.setSelectedAll())}
        >
          Pilih Semua
        </CheckboxRow>
        <div className="w-160">
          <Button label="Beli" enabled={isAnyChosen} loading={isBusy} onPress={() => passesAccessGate(buy)} />
        </div>
      </div>
    </BottomActionBar>
  );
}

/**
 * Looks only at what processableIn keeps, and takes carts without a value as an empty list. The
 * length check matters because every() is true for an empty list: without it, an empty cart would
 * show a checked box. If isStoreSelected holds for one store of two, isAllChosen is false.
 */
function choiceIn(state: CartState) {
  const stores = processableIn(valueIn(cartsIn(state)) ?? []);
  return {
    hasGoods: stores.length > 0,
    isAllChosen: stores.length > 0 && stores.every(isStoreSelected),
    isAnyChosen: stores.some(({ products }) => products.some(({ selected }) => selected === 1)),
    isBusy: state.isLoadingCheckout,
  };
}
