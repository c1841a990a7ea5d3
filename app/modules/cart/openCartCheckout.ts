import { pushNamedRoute } from "@/core/navigator";
import { pageData } from "@/core/page";
import { getAddresses } from "@/modules/address/address.service";
import { showNoAddressSheet } from "@/modules/address/NoAddressSheet";
import { noticeOfChange } from "@/modules/checkout/noticeOfChange";
import { type AddressModel, usualAddressIn } from "@/modules/profile/address.model";
import { showSnackBar } from "@/ui/popups/snackBar";
import { getCartCheckout } from "./cart.service";
import type { CartCheckoutModel } from "./cartCheckout.model";
import { goodsIn } from "./cartLines";

/**
 * Opens the checkout for the selected lines, and says what has changed since the buyer saw them in the cart (`seen`). A
 * member without an address is asked to add one first. If the server refuses, the buyer is told why, and this function
 * throws. The signal cancels it, for example when the buyer leaves the cart.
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

/** The initial data of each open checkout page. A reloaded page loads the data again. */
export const cartPurchases = pageData<CartPurchase>();
