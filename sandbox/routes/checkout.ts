/*
 * Serves two pairs of routes, one for goods that are shipped and one for game accounts and items.
 * Each GET looks up the sale, records a quote and returns what the app needs to choose a payment.
 * Each POST looks the sale up again from the path, turns it into one parcel and hands that to
 * `order`.
 */
import { type Api, type ApiCall, ok, Refusal, refuse } from "../api";
import { byName, flag, optional, text, whole } from "../contract";
import { order, payment } from "../ordering";
import { deliveryAddress, offersFor, parcelOf } from "../parcels";
import { offeredMethods } from "../records/payment";
import { productDetail, questionsAbout } from "../records/product";
import { courierOfferJson } from "../records/shipping";
import { userJson } from "../records/user";
import { checkQuantity, quote, saleOf, sell } from "../sale";
import { woodPackingFee } from "../world/couriers";

/** The checkout of a single product, without the cart. */
export function checkoutRoutes(api: Api) {
  const product = "/order/snatch/checkout/:id/:variant?";

  api.get(product, { query: { addressId: whole, qty: whole, is_wood_packing: flag } }, (c, given) => {
    const sale = namedSale(c);
    const address = deliveryAddress(c, sale.user, given.addressId);
    checkQuantity(sale, given.qty, sale.stock);
    const items = [{ ...sale, quantity: given.qty }];
    const offers = offersFor({ address, items, isWoodPacking: given.is_wood_packing });
    // `shipping_method` has to follow the spread, because `preparedCheckout` fills it with an
    // empty list that the real offers must replace.
    return ok({ ...preparedCheckout(c, sale), shipping_method: offers.map(courierOfferJson) });
  });

  const goodsOrder = {
    ...payment,
    payment_type: text,
    address: whole,
    qty: whole,
    courier_code: text,
    is_wood_packing: flag,
    is_insurance: flag,
  };
  api.post(product, { form: goodsOrder }, (c, given) => {
    // The buyer is taken out of the sale, so that `sell` gets the goods alone.
    const { user: buyer, ...goods } = namedSale(c);
    const address = deliveryAddress(c, buyer, given.address);
    const parcel = parcelOf({
      address,
      items: [sell(c, goods, given.qty)],
      courierCode: given.courier_code,
      isWoodPacking: given.is_wood_packing,
      isInsurance: given.is_insurance,
    });
    return order(c, given, { kind: "product", buyer, address, parcels: [parcel] });
  });

  // Game accounts and items are not shipped: there is neither an address nor a courier.
  const gameItem = "/order/account-item/checkout/:id";
  api.get(gameItem, { query: { qty: whole } }, (c) => ok(preparedCheckout(c, namedGameItem(c))));

  const itemOrder = { ...payment, payment_type: text, qty: whole, additional_data: optional(byName(text)) };
  // `qty` and `additional_data` are split off here, so `given` holds only the payment fields when
  // it reaches `order`.
  api.post(gameItem, { form: itemOrder }, (c, { qty, additional_data: answers, ...given }) => {
    const { user: buyer, ...goods } = namedGameItem(c);
    // A missing answer is tested as an empty string, so a question may stay open only if its
    // pattern accepts that. The first failing question is named in the refusal.
    const open = questionsAbout(goods.product).find(
      ({ key, regex }) => !new RegExp(regex).test(answers?.get(key) ?? ""),
    );
    if (open) return refuse(422, `${open.label} belum diisi dengan benar.`);
    const store = goods.product.store!;
    const parcel = { store, items: [sell(c, goods, qty)], insurance: 0, woodPacking: 0, answers };
    return order(c, given, { kind: "product", buyer, parcels: [parcel] });
  });
}

function namedSale(c: ApiCall) {
  const { id, variant } = c.req.param();
  // An absent variant stays `undefined`, as `Number(undefined)` would be `NaN`.
  return saleOf(c, Number(id), variant === undefined ? undefined : Number(variant));
}

/**
 * Stops ordinary goods from being ordered through the path that asks for no address.
 */
function namedGameItem(c: ApiCall) {
  const sale = namedSale(c);
  if (sale.product.game) return sale;
  throw new Refusal(422, "Produk ini bukan akun atau item game.");
}

/** Returns what the app shows before the payment, and remembers the price that the member sees. */
function preparedCheckout(c: ApiCall, { user, price, ...goods }: ReturnType<typeof saleOf>) {
  const { world } = c.var;
  quote(world, user, goods, price);
  // The price and stock of the sale come after the fields of `productDetail` and override them.
  return {
    user: userJson(world, user),
    product: { ...productDetail(world, goods.product, user), price, stock: goods.stock },
    shipping_method: [],
    wooden_packing_fee: woodPackingFee,
    ...offeredMethods(world, user),
  };
}
