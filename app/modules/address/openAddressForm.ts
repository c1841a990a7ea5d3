/*
 * Sends the user to the address form, blank or for an existing address.
 */
import { pushNamedRoute } from "@/core/navigator";

export const openNewAddress = () => void pushNamedRoute("add-address");
export const openAddressForm = (addressId: number) => void pushNamedRoute("add-address", { address_id: addressId });
