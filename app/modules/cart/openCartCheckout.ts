import { pushNamedRoute } from "@/core/navigator";
import { handedOver } from "@/core/page";
import type { AddressModel } from "../address/address.model";
import { getAddresses } from "../address/address.service";
import { showNoAddressSheet } from "../address/NoAddressSheet";
import { getCartCheckout } from "./cart.service";
import type { CartCheckoutModel } from "./cartCheckout.model";

/**
 * Leads from the cart to the checkout of what is chosen in it; a member without an address to his first one. Fails when
 * the marketplace refuses, which has told the buyer why. The signal ends it, as when he leaves the cart.
 */
export async function openCartCheckout(signal: AbortSignal): Promise<void> {
  const selectedAddress = usualAddressIn(await getAddresses(signal));
  if (!selectedAddress) return showNoAddressSheet();
  const cartCheckout = await getCartCheckout(signal, { handleError: true });
  if (!signal.aborted) cartPurchases.to(pushNamedRoute("cart-checkout").entry, { cartCheckout, selectedAddress });
}

/** The primary one, or the first where none is marked. */
export const usualAddressIn = (addresses: readonly AddressModel[]): AddressModel | null =>
  addresses.find(({ isSelected }) => isSelected === 1) ?? addresses[0] ?? null;

export interface CartPurchase {
  readonly cartCheckout: CartCheckoutModel;
  readonly selectedAddress: AddressModel;
}

/** What each open checkout begins with. A reloaded one reads it anew. */
export const cartPurchases = handedOver<CartPurchase>();
