/*
 * Takes the selected cart lines to an order in separate calls: one shows the lines and payment
 * methods, one offers couriers for a parcel, one gives the insurance fees, and the last places the
 * order. The order form describes the parcels in parallel lists, matched by position with the
 * stores from `byStore`. The cart is changed only after the order call has returned.
 */
import { type Api, member, ok, refuse } from "../api";
import { byStore, linesWith, ownLines } from "../cartLines";
import { flag, numbers, text, whole } from "../contract";
import { order, payment } from "../ordering";
import { deliveryAddress, offersFor, parcelOf } from "../parcels";
import { cartJson } from "../records/cart";
import { offeredMethods } from "../records/payment";
import { courierOfferJson, insuranceFeesJson } from "../records/shipping";
import { userJson } from "../records/user";
import { checkQuantity, quote, sell } from "../sale";
import { sum } from "../sum";
import { woodPackingFee } from "../world/couriers";
import { type Product, stockOf } from "../world/products";

/** The checkout of the selected cart lines, with one parcel for each store. */
export function cartCheckoutRoutes(api: Api) {
  api.get("/order/cart/checkout", (c) => {
    const { world } = c.var;
    const user = member(c);
    // Lines whose product is no longer in the world are left out instead of blocking the checkout.
    const chosen = ownLines(c).filter(({ isChecked, product }) => isChecked && world.products.has(product.id));
    const onSale = chosen.filter((line) => stockOf(line) > 0);
    if (!onSale.length) return refuse(422, "Pilih dulu produk yang ingin kamu beli.");
    // Sold-out lines were dropped before, so they take no part in these checks. The results of the
    // calls aren't used.
    for (const line of onSale) {
      checkQuantity(line, line.quantity);
      quote(world, user, line);
    }
    return ok({
      user: userJson(world, user),
      cart: byStore(onSale).map((lines) => cartJson(world, lines)),
      wooden_packing_fee: String(woodPackingFee),
      ...offeredMethods(world, user),
    });
  });

  const parcel = { cart_ids: numbers, address: whole, is_wood_packing: flag };
  api.post("/order/cart/delivery", { form: parcel }, (c, { cart_ids, address, is_wood_packing: isWoodPacking }) => {
    const sent = { address: deliveryAddress(c, member(c), address), items: linesWith(c, cart_ids), isWoodPacking };
    return ok(offersFor(sent).map(courierOfferJson));
  });

  api.get("/order/checkout_insurance", { query: { price: whole } }, (_, { price }) => ok(insuranceFeesJson(price)));

  const cartOrder = {
    ...payment,
    address: whole,
    cart_ids: numbers,
    courier_code: text,
    is_wood_packing: numbers,
    is_insurance: numbers,
  };
  api.post("/order/cart/checkout", { form: cartOrder }, (c, given) => {
    const buyer = member(c);
    const address = deliveryAddress(c, buyer, given.address);
    const lines = linesWith(c, given.cart_ids);
    const couriers = given.courier_code.split(",");
    const stores = byStore(lines);
    // Each list needs one entry for each store. With two stores, couriers "a,b" and wood packing
    // "1,0" send the first parcel with courier a in wood and the second with b without it.
    const parts = [couriers, given.is_wood_packing, given.is_insurance];
    if (parts.some(({ length }) => length !== stores.length))
      return refuse(422, "Pilih satu kurir untuk setiap toko ya.");

    const parcels = stores.map((ofStore, index) =>
      parcelOf({
        address,
        items: ofStore.map((line) => sell(c, line, line.quantity)),
        courierCode: couriers[index] ?? "",
        isWoodPacking: given.is_wood_packing[index] === 1,
        isInsurance: given.is_insurance[index] === 1,
      }),
    );
    // the variants of a product share its stock
    const wanted = (all: Product) => sum(lines, ({ product, quantity }) => (product === all ? quantity : 0));
    // Checks the total for each product, without a variant. Two lines with 3 and 2 pieces of
    // different variants are checked as 5 pieces, even if each line would pass by itself.
    for (const { product } of lines) checkQuantity({ product }, wanted(product));
    // If this throws, the next line isn't reached and the lines stay in the cart.
    const answer = order(c, given, { kind: "product", buyer, address, parcels });
    // Lines that weren't part of this order remain for a later checkout.
    c.var.world.cart = c.var.world.cart.filter((line) => !lines.includes(line));
    return answer;
  });
}
