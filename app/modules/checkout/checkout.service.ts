import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { CheckoutTransactionModel } from "./checkout.model";

interface Purchase {
  readonly addressId: number | null;
  readonly productId: number;
  readonly productVariantId: number | null;
  readonly qty: number;
}

/** Prepares the purchase of goods that are sent to an address. */
export async function getProductCheckout(
  { addressId, productId, productVariantId, qty }: Purchase,
  signal: AbortSignal,
): Promise<CheckoutTransactionModel> {
  const path = `/order/snatch/checkout/${productId}${productVariantId === null ? "" : `/${productVariantId}`}`;
  const query = { addressId, qty, is_wood_packing: 0 };
  return (await apiGet(path, { headers: authorizedHeaders, handleError: true, query, signal })).data(
    CheckoutTransactionModel,
  );
}

/** Prepares the purchase of a game's account or item. There is one of each. */
export async function getAccountItemCheckout(
  productId: number,
  signal: AbortSignal,
): Promise<CheckoutTransactionModel> {
  const path = `/order/account-item/checkout/${productId}`;
  return (await apiGet(path, { headers: authorizedHeaders, handleError: true, query: { qty: 1 }, signal })).data(
    CheckoutTransactionModel,
  );
}
