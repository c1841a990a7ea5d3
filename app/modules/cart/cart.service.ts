import { apiDelete, apiGet, apiPost, ownList } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { loadAll } from "@/core/loaded";
import { newOrderIn } from "../transaction/newOrder";
import type { TransactionModel } from "../transaction/transaction.model";
import { CartModel, type Product } from "./cart.model";
import { CartCheckoutModel } from "./cartCheckout.model";
import type { LineChanges } from "./cartLines";

export async function getCarts(signal: AbortSignal): Promise<readonly CartModel[]> {
  return ownList(apiGet("/cart", { headers: authorizedHeaders, signal }), CartModel);
}

/** Puts a product, or one of its variants, into the cart. The server decides how many pieces. */
export async function addToCart(productId: number, productVariantId: number | null): Promise<void> {
  const fields = { product_id: String(productId), is_checked: "1", ...variantField(productVariantId) };
  (await apiPost("/cart", { headers: authorizedHeaders, handleError: true, asSnackBar: true, fields })).confirm();
}

/** Tells the server what has been changed of some lines, in as few requests as it takes. */
export async function saveLines(all: readonly Product[], changes: LineChanges): Promise<void> {
  const lines = all.filter(({ cartId }) => changes.has(cartId));
  const isAlone = ({ cartId }: Product) => lines.length === 1 || changes.get(cartId)?.qty !== undefined;
  const together = lines.filter((line) => !isAlone(line));
  const choices = [1, 0].map((selected) => together.filter((line) => line.selected === selected));
  await loadAll(...lines.filter(isAlone).map(saveLine), ...choices.map(setSelectedBulk));
}

/** How many pieces there shall be in all, and whether they are chosen. */
function saveLine({ id, selected, qty, productVariantId }: Product): Promise<void> {
  const fields = { product_id: String(id), is_checked: String(selected), qty: String(qty) };
  return settle("/cart", { ...fields, ...variantField(productVariantId) });
}

async function setSelectedBulk(lines: readonly Product[]): Promise<void> {
  const [first] = lines;
  const cartIds = lines.map(({ cartId }) => cartId);
  if (first) await settle("/cart/choice/multiple", { cart_id: cartIds.join(), is_checked: String(first.selected) });
}

export async function deleteItemCart(cartId: number): Promise<void> {
  (await apiDelete(`/cart/${cartId}`, { headers: authorizedHeaders, asSnackBar: true, isRepeatable: true })).confirm();
}

export function deleteMultipleItemCart(cartIds: readonly number[]): Promise<void> {
  return settle("/cart/destroy/multiple", { cart_id: cartIds.join(", ") });
}

/** What is chosen in the cart, ready to be sent and paid. */
export async function getCartCheckout(signal: AbortSignal, { handleError = false } = {}): Promise<CartCheckoutModel> {
  const options = { headers: authorizedHeaders, handleError, signal };
  return (await apiGet("/order/cart/checkout", options)).data(CartCheckoutModel);
}

export interface CartOrder {
  readonly addressId: number;
  /** One for each store. */
  readonly parcels: readonly {
    readonly cartIds: readonly number[];
    readonly courierCode: string;
    readonly isWoodPackage: boolean;
    readonly isInsurance: boolean;
  }[];
  /** A channel code. */
  readonly paymentMethod: string;
  readonly isUsingBalance: boolean;
}

/** Orders. */
export async function processOrder(order: CartOrder): Promise<TransactionModel> {
  const { addressId, parcels, paymentMethod, isUsingBalance } = order;
  const fields = {
    address: String(addressId),
    cart_ids: parcels.flatMap(({ cartIds }) => cartIds).join(),
    courier_code: parcels.map(({ courierCode }) => courierCode.replaceAll(" ", "")).join(),
    payment_method: paymentMethod,
    is_wood_packing: parcels.map(({ isWoodPackage }) => Number(isWoodPackage)).join(),
    is_insurance: parcels.map(({ isInsurance }) => Number(isInsurance)).join(),
    is_using_balance: String(Number(isUsingBalance)),
  };
  return newOrderIn(await apiPost("/order/cart/checkout", { headers: authorizedHeaders, handleError: true, fields }));
}

/** Asks for a state of the cart, not for a step: sent twice, it does the same as once. */
async function settle(path: string, fields: Readonly<Record<string, string>>): Promise<void> {
  const options = { headers: authorizedHeaders, handleError: true, asSnackBar: true, isRepeatable: true, fields };
  (await apiPost(path, options)).confirm();
}

const variantField = (id: number | null): Record<string, string> =>
  id === null ? {} : { product_variant_id: String(id) };
