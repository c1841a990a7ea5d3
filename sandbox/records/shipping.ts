/*
 * Writes courier offers and insurance fees for the choice of shipping, with mostly fixed values
 * for the options.
 */
import { type CourierOffer, insuranceFees } from "../world/couriers";
import { timeText } from "../world/time";

export function courierOfferJson({ code, name, kind, price, arrives, reason, isBooked }: CourierOffer) {
  // A `reason` both disables the offer and serves as its description. `courier` is the part of the
  // code before the first colon.
  return {
    code,
    name,
    price,
    est: arrives.map(timeText).join("/"),
    service: kind,
    courier: code.split(":")[0],
    is_kiriminaja: Number(!!isBooked),
    is_pickup: 1,
    real_insurance_fee: 0,
    markup_insurance_fee: 0,
    is_insurance: 0,
    is_disabled: Number(!!reason),
    is_include_insurance: 0,
    is_wood_packing: 1,
    description: reason ?? null,
  };
}

export const insuranceFeesJson = (price: number) =>
  Array.from(insuranceFees(price), ([code, { rate, fee }]) => ({
    code,
    is_insurance: 1,
    insurance_rate: rate,
    insurance_fee: fee,
    free_insurance: 0,
  }));
