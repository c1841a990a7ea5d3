import { pushNamedRoute } from "@/core/navigator";
import { handedOver } from "@/core/page";
import { showSnackBar } from "@/ui/snackBar";
import { type AddressModel, usualAddressIn } from "../address/address.model";
import { getAddresses } from "../address/address.service";
import { showNoAddressSheet } from "../address/NoAddressSheet";
import { noticeOfChange } from "../checkout/noticeOfChange";
import { getCartCheckout } from "./cart.service";
import type { CartCheckoutModel } from "./cartCheckout.model";
import { goodsIn } from "./cartLines";

/**
 * Leads from the cart to the checkout of what is chosen in it, and says what is no longer as he has seen it there; a
 * member without an address is led to his first one. Fails when the marketplace refuses, which has told the buyer why.
 * The signal ends it, as when he leaves the cart.
 */
export async function openCartCheckout(seen: ReturnType<typeof goodsIn>, signal: AbortSignal): Promise<void> {
  const selectedAddress = usualAddressIn(await getAddresses(signal));
  if (!selectedAddress) return showNoAddressSheet();
  const cartCheckout = await getCartCheckout(signal, { handleError: true });
  if (signal.aborted) return;
  cartPurchases.to(pushNamedRoute("cart-checkout").entry, { cartCheckout, selectedAddress });
  showSnackBar(noticeOfChange(seen, goodsIn(cartCheckout.cart)));
}

export interface CartPurchase {
  readonly cartCheckout: CartCheckoutModel;
  readonly selectedAddress: AddressModel;
}

/** What each open checkout begins with. A reloaded one reads it anew. */
export const cartPurchases = handedOver<CartPurchase>();
