import { apiGet, apiPost, tryTwice } from "@/core/api";
import { there } from "@/core/loaded";
import type { Amount } from "@/core/money";
import { list } from "@/core/record";
import type { Parcel } from "./parcel";
import { ShippingDeliveryServiceModel, ShippingInsuranceModel } from "./shipping.model";

/** One store's part of the cart, with the address to which it is sent. */
interface DeliveryRequest {
  readonly cartIds: readonly number[];
  readonly addressId: number;
  readonly isWoodPacking: boolean;
}

/** Loads the courier services for one store's part of the cart. Empty if no courier delivers to the address. */
export async function getShippingDeliveryService(
  { cartIds, addressId, isWoodPacking }: DeliveryRequest,
  signal: AbortSignal,
): Promise<readonly ShippingDeliveryServiceModel[]> {
  const fields = {
    cart_ids: cartIds.join(", "),
    address: String(addressId),
    is_wood_packing: String(Number(isWoodPacking)),
  };
  const options = { fields, signal, isRepeatable: true };
  return (await apiPost("/order/cart/delivery", options)).data(list(ShippingDeliveryServiceModel, { required: true }));
}

/** Loads what each courier charges to insure goods of this price. */
export async function getShippingInsuranceFees(
  price: Amount,
  signal: AbortSignal,
): Promise<readonly ShippingInsuranceModel[]> {
  if (price === null) throw new TypeError("Nobody knows what the goods cost");
  const options = { query: { price }, signal };
  return (await apiGet("/order/checkout_insurance", options)).data(list(ShippingInsuranceModel, { required: true }));
}

/** Returns the parcel with the present price of its insurance. `price` is the price of its goods. */
export async function withPresentInsurance(parcel: Parcel, price: Amount, signal: AbortSignal): Promise<Parcel> {
  if (!parcel.isInsurance) return parcel;
  const insurances = await tryTwice(() => getShippingInsuranceFees(price, signal));
  return parcel.copyWith({ insurances: there(insurances) });
}
