import { itemsOf } from "../ledger";
import { sum } from "../sum";
import type { Order, SoldItem } from "../world/orders";
import { maxWording, type PaymentMethod, paymentMethods, wallet } from "../world/paymentMethods";
import { timeText } from "../world/time";
import { costOf, topupImage } from "../world/topups";
import type { User } from "../world/users";
import type { World } from "../world/world";

/** The payment methods that a checkout offers, and the method of the buyer's last order in `orders`. */
export function offeredMethods({ orders }: World, user: User) {
  const last = [...orders.values()].findLast(({ buyer }) => buyer === user);
  return { payment_method: paymentMethods.map(paymentMethodJson), latest_payment_method: last?.method.code ?? null };
}

function paymentMethodJson({ code, name, category, fee, rate, max, maintenance }: PaymentMethod) {
  return {
    channel_code: code,
    name,
    adjustment_name: name,
    rate: String(rate),
    fee,
    max: max ?? null,
    additional_fee: 0,
    is_maintenance: Number(!!maintenance),
    max_wording: max ? maxWording(name, max) : null,
    maintenance_description: maintenance ?? null,
    category,
    image_path: `bank/${name.split(" ")[0]}.svg`,
  };
}

/** An order as its buyer gets it after placing it. */
export function orderJson(order: Order) {
  const { id, kind, buyer, address, parcels, method, createdAt, expiresAt, paidAt, code } = order;
  return {
    id,
    invoice_id: id,
    invoice_number: invoiceNumber(order),
    type: kind,
    buyer_id: buyer.id,
    name: address?.recipient ?? buyer.name,
    email: buyer.email,
    phone: address?.phone ?? buyer.phone ?? null,
    address: address?.street ?? null,
    address_alias: address?.label ?? null,
    region_code: address?.district?.id ?? null,
    count_store: parcels.length,
    count_product: itemsOf(parcels).length,
    amount: order.amount,
    shipping_fee: sum(parcels, ({ courier }) => courier?.price ?? 0),
    insurance: sum(parcels, ({ insurance }) => insurance),
    wood_packing_fee: sum(parcels, ({ woodPacking }) => woodPacking),
    admin_trf: order.methodFee,
    total: order.due || order.fromWallet,
    status: order.status === "unpaid" ? 1 : 2,
    status_payment: { unpaid: "PENDING", paid: "PAID", cancelled: "EXPIRED" }[order.status],
    payment_method: method.category,
    payment_channel: method.code,
    payment_currency: "IDR",
    payment_code: method === wallet ? null : code,
    xendit_invoice_id: method === wallet ? null : code,
    account_number: accountNumber(order),
    payment_paid_at: paidAt ? timeText(paidAt) : null,
    created_at: timeText(createdAt),
    updated_at: timeText(paidAt ?? createdAt),
    expired_at: timeText(expiresAt),
    payment_expired_at: timeText(expiresAt),
  };
}

/** An order with its payment method, its first product and the number of its other products. */
export function paymentDetailJson(order: Order) {
  const [first, ...others] = itemsOf(order.fined ? [order.fined.deal.part] : order.parcels);
  return {
    ...orderJson(order),
    amount_snatch: snatchAmount(order),
    fee: 0,
    url: null,
    product_count: others.length,
    product: order.topup ? topupJson(order.topup) : first && itemJson(first),
    payment_method_channel: paymentMethodJson(order.method),
    article: articles,
  };
}

/**
 * The part of won bids that goes beyond the product's price. A first buyer who wins the bidding has already paid that
 * price, and their new order contains only the difference.
 */
const snatchAmount = ({ buyer, parcels }: Order) =>
  sum(
    itemsOf(parcels).filter(({ isWon }) => isWon),
    ({ product, price }) => (product.bidding?.buyer === buyer ? price : price - product.price),
  );

function itemJson({ product, price, quantity }: SoldItem) {
  return {
    id: product.id,
    store_id: product.store?.id ?? null,
    name: product.title,
    price,
    stock: product.stock,
    link: null,
    qty: quantity,
    count_sale: product.sold,
    fee: 0,
    imageable_path: product.pictures[0]?.path ?? null,
    type: product.game ? "account_item" : "product",
  };
}

const topupJson = (topup: NonNullable<Order["topup"]>) => ({
  id: topup.id,
  name: topup.name,
  price: costOf(topup),
  qty: 1,
  imageable_path: topupImage(topup.category),
  type: topup.category.type,
});

export const invoiceNumber = ({ id, createdAt }: Order) =>
  `INV/${timeText(createdAt).slice(0, 10).replaceAll("-", "")}/VL/${String(id).padStart(6, "0")}`;

/**
 * Returns the account number for BCA, or the content of the QR code for QRIS. Null for other methods. The account
 * number consists of the marketplace's five digits and, usually, the member's phone number.
 */
export function accountNumber({ id, buyer, method, due }: Order): string | null {
  if (method.code === "BCA_VA") return `39010${buyer.phone ?? String(id).padStart(10, "0")}`;
  return method.code === "QRIS" ? `00020101021226VELUNDA.SANDBOX5303360540${due}5802ID6007JAKARTA62${id}6304` : null;
}

const articles = [
  {
    title: "Cara aman menerima barang pertamamu",
    link: "security-guidelines",
    image: "kategori/shield/aman.svg",
    cta_text: "Baca Selengkapnya",
  },
  {
    title: "Barang tidak sesuai? Ini caranya komplain",
    link: "faq",
    image: "kategori/cards/komplain.svg",
    cta_text: "Lihat Caranya",
  },
];
