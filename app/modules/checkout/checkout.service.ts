/*
 * Loads checkout data and places orders, for goods sent to an address and for account items. Each
 * kind of purchase has one path: a GET on it returns the checkout data, and a POST to it creates
 * the order. The answers are turned into models before they reach the caller.
 */
import { apiGet, apiPost } from "@/core/api";
import { settings } from "@/core/settings";
import type { OrderPayment } from "@/modules/payment/beginPayment";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import { newOrderIn } from "@/modules/transaction/newOrder";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { CheckoutTransactionModel } from "./checkout.model";

interface CheckoutRequest {
  readonly addressId: number;
  readonly productId: number;
  readonly productVariantId: number | null;
  readonly qty: number;
  readonly isWoodPacking: boolean;
}

/** Loads the checkout data for goods that are sent to an address. */
export async function getProductCheckout(
  { addressId, productId, productVariantId, qty, isWoodPacking }: CheckoutRequest,
  signal: AbortSignal,
  { handleError = false } = {},
): Promise<CheckoutTransactionModel> {
  // The wooden crate choice travels as the number 1 or 0 here, while the order below sends it as
  // the text "1" or "0".
  const query = { addressId, qty, is_wood_packing: Number(isWoodPacking) };
  // The caller decides about `handleError` only in this request; the other requests here always
  // set it.
  const options = { handleError, query, signal };
  return (await apiGet(productPath(productId, productVariantId), options)).data(CheckoutTransactionModel);
}

/** Loads the checkout data for a game account or item. The quantity is always 1. */
export async function getAccountItemCheckout(
  productId: number,
  signal: AbortSignal,
): Promise<CheckoutTransactionModel> {
  const options = { handleError: true, query: { qty: 1 }, signal };
  return (await apiGet(`/order/account-item/checkout/${productId}`, options)).data(CheckoutTransactionModel);
}

/**
 * An order repeats the address, product, variant, quantity and crate choice of the checkout
 * request, and adds the courier, the insurance and the payment.
 */
export interface ProductOrder extends CheckoutRequest, OrderPayment {
  readonly courierCode: string;
  readonly isInsurance: boolean;
}

/** Places the order for goods that are sent to an address. */
export async function submitProductCheckout(order: ProductOrder): Promise<TransactionModel> {
  // The address id is sent as `address` here, but as `addressId` when the checkout is loaded.
  const fields = {
    address: String(order.addressId),
    payment_type: settings.paymentType,
    payment_method: order.paymentMethod,
    qty: String(order.qty),
    courier_code: order.courierCode,
    is_wood_packing: flag(order.isWoodPacking),
    is_insurance: flag(order.isInsurance),
    is_using_balance: flag(order.isUsingBalance),
  };
  const options = { handleError: true, asSnackBar: true, fields };
  return newOrderIn(await apiPost(productPath(order.productId, order.productVariantId), options));
}

interface AccountItemOrder extends OrderPayment {
  readonly productId: number;
  readonly qty: number;
  /** The buyer's answers to the seller's questions. */
  readonly additionalData: readonly AdditionalDataModel[];
}

/** Places the order for a game account or item. */
export async function submitAccountItemCheckout(order: AccountItemOrder): Promise<TransactionModel> {
  // Each answer becomes a field of its own: the key "server" with the value "Asia" is sent as
  // `additional_data[server]` = "Asia". A missing value is sent as empty text, and if a key occurs
  // twice, the last answer wins.
  const fields = {
    payment_method: order.paymentMethod,
    qty: String(order.qty),
    payment_type: settings.paymentType,
    is_using_balance: flag(order.isUsingBalance),
    ...Object.fromEntries(order.additionalData.map(({ key, value }) => [`additional_data[${key}]`, value ?? ""])),
  };
  const path = `/order/account-item/checkout/${order.productId}`;
  return newOrderIn(await apiPost(path, { handleError: true, fields }));
}

/**
 * Product 12 without a variant gives a path ending in "/12", and with variant 5 one ending in
 * "/12/5". Only null leaves out the variant.
 */
const productPath = (productId: number, productVariantId: number | null) =>
  `/order/snatch/checkout/${productId}${productVariantId === null ? "" : `/${productVariantId}`}`;

const flag = (value: boolean) => String(Number(value));
