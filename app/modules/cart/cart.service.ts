import { apiDelete, apiGet, apiPost, ownList } from "@/core/api";
import { loadAll } from "@/core/loaded";
import { newOrderIn } from "@/modules/transaction/newOrder";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { CartModel, type Product } from "./cart.model";
import { CartCheckoutModel } from "./cartCheckout.model";
import type { LineChanges } from "./cartLines";

export async function getCarts(signal: AbortSignal): Promise<readonly CartModel[]> {
  return ownList(apiGet("/cart", { signal }), CartModel);
}

/** Adds a product, or one of its variants, to the cart. The server decides the quantity. */
export async function addToCart(productId: number, productVariantId: number | null): Promise<void> {
  const fields = { product_id: String(productId), is_checked: "1", ...variantField(productVariantId) };
  (await apiPost("/cart", { handleError: true, asSnackBar: true, fields })).confirm();
}

/**
 * Sends the changes of some lines to the server. Lines that are only selected share a request, and so do lines that are
 * only deselected.
 */
export async function saveLines(all: readonly Product[], changes: LineChanges): Promise<void> {
  const lines = all.filter(({ cartId }) => changes.has(cartId));
  const isAlone = ({ cartId }: Product) => lines.length === 1 || changes.get(cartId)?.qty !== undefined;
  const together = lines.filter((line) => !isAlone(line));
  const choices = [1, 0].map((selected) => together.filter((line) => line.selected === selected));
  await loadAll(...lines.filter(isAlone).map(saveLine), ...choices.map(setSelectedBulk));
}

/** Saves the quantity of a line, and whether the line is selected. */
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
  (await apiDelete(`/cart/${cartId}`, { asSnackBar: true, isRepeatable: true })).confirm();
}

export function deleteMultipleItemCart(cartIds: readonly number[]): Promise<void> {
  return settle("/cart/destroy/multiple", { cart_id: cartIds.join(", ") });
}

/** Loads the checkout data for the selected lines. */
export async function getCartCheckout(signal: AbortSignal, { handleError = false } = {}): Promise<CartCheckoutModel> {
  const options = { handleError, signal };
  return (await apiGet("/order/cart/checkout", options)).data(CartCheckoutModel);
}

interface CartOrder {
  readonly addressId: number;
  /** One parcel for each store. */
  readonly parcels: readonly {
    readonly cartIds: readonly number[];
    readonly courierCode: string;
    readonly isWoodPackage: boolean;
    readonly isInsurance: boolean;
  }[];
  /** The channel code of the payment method. */
  readonly paymentMethod: string;
  readonly isUsingBalance: boolean;
}

/** Places an order for lines of the cart. */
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
  return newOrderIn(await apiPost("/order/cart/checkout", { handleError: true, fields }));
}

/** Sends a change that may be repeated without harm, such as a new quantity or a deletion. */
async function settle(path: string, fields: Readonly<Record<string, string>>): Promise<void> {
  const options = { handleError: true, asSnackBar: true, isRepeatable: true, fields };
  (await apiPost(path, options)).confirm();
}

const variantField = (id: number | null): Record<string, string> =>
  id === null ? {} : { product_variant_id: String(id) };
