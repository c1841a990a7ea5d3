/*
 * Writes orders for the app as list rows, detailed pages and histories. An order can hold parts
 * from several stores, and a `Deal` pairs the order with one such part; most functions take that
 * pair. `orderDetail` builds on `orderRow`, and both depend on who is looking, since buyer and
 * seller see different totals. Top-ups belong to no store, so they have their own writer and their
 * own states, which are translated into the same status numbers.
 */
import { consignFee, deadlineOf, earningsOf, goodsPriceOf, isPaidBack, priceOf } from "../fulfilment";
import { sum } from "../sum";
import { type Deal, type Order, type OrderState, type SoldItem, stateOf } from "../world/orders";
import { cityLabel } from "../world/regions";
import { DAY, timeText } from "../world/time";
import { costOf, topupImage } from "../world/topups";
import type { User } from "../world/users";
import type { World } from "../world/world";
import { complaintFacts, lineNumber } from "./complaint";
import { invoiceNumber, orderJson } from "./payment";
import { questionsAbout } from "./product";
import { publicUserJson } from "./publicUser";
import { storeJson } from "./store";

/**
 * The size of the numbers matters: `orderRow` reads a status below 8 as still running, which
 * leaves "finished" and "declined" without a notification. The history uses the same numbers for
 * its events.
 */
const codes: Record<OrderState, number> = {
  confirming: 3,
  packing: 4,
  sending: 5,
  arrived: 6,
  complained: 7,
  finished: 8,
  declined: 9,
};

/** The API's number for the state of an order. */
export function statusCode({ order, part }: Deal): number {
  // Until it's paid, the order itself decides for all its parts: 2 while it waits for the payment,
  // 9 for other unpaid ends such as a cancellation.
  if (order.status !== "paid") return order.status === "unpaid" ? 2 : 9;
  // A paid part without a state counts as being packed, so it gets 4.
  return codes[stateOf(part) ?? "packing"];
}

/** An order as a row of the lists. */
export function orderRow(deal: Deal, viewer: User) {
  const { order, part } = deal;
  const { id, courier, items, wonBy } = part;
  // Whoever isn't the buyer is treated as the seller: they see the earnings as the total and get
  // no payment fields. The comparison is by object, so `viewer` must come from the same world as
  // the order.
  const isPurchase = order.buyer === viewer;
  const deadline = deadlineOf(part);
  // An unpaid order is cancelled when its payment expires. After that, the part's deadline counts,
  // but only if it leads to "declined"; one that leads to "finished" is told as `auto_finish_at`.
  const cancelAt =
    order.status === "unpaid" ? order.expiresAt : deadline?.state === "declined" ? deadline.at : undefined;
  // The payment fee is in the buyer's total of the first part only. If an order has parts of 50000
  // and 30000 and a fee of 2500, its rows show 52500 and 30000, which together make the sum paid.
  return {
    id,
    id_invoice_toko: id,
    ...(isPurchase && paymentOf(order)),
    invoice_number: invoiceNumber(order),
    invoice_toko: storeInvoiceNumber(deal),
    created_at: timeText(order.createdAt),
    type: items.some(({ product }) => product.game) ? "account_item" : "product",
    is_purchase: isPurchase,
    status_transaction: statusCode(deal),
    is_order_certified: Number(part.store.isCertified),
    is_snatch: Number(wonBy?.way === "snatch"),
    is_auction: wonBy?.way === "auction",
    is_complain_charge: Number(part.complaint?.stage === "fined"),
    is_notify: Number(!part.seenBy.has(viewer) && statusCode(deal) < 8),
    chat_notify: 0,
    total: isPurchase ? priceOf(part) + paymentFee(deal) : earningsOf(part),
    count_product: items.length,
    auto_cancel_at: cancelAt ? timeText(cancelAt) : null,
    auto_finish_at: deadline?.state === "finished" ? timeText(deadline.at) : null,
    courier_code: courier?.code ?? null,
    courier_name: courier?.name ?? null,
    courier_image: courier ? `bank/${courier.name.split(" ")[0]}.svg` : null,
    is_kiriminaja: Number(!!courier?.isBooked),
    external_booking_code: part.bookingCode ?? null,
    receipt_number: part.receiptNumber ?? null,
    product_orders: items.map((item) => lineJson(deal, item)),
  };
}

/** An order with all its details. */
export function orderDetail(world: World, deal: Deal, viewer: User) {
  const { order, part } = deal;
  const { address, buyer } = order;
  const { store, sender, steps } = part;
  const isPurchase = buyer === viewer;
  const state = stateOf(part);
  // Without a courier nothing was shipped, even if there's a "sending" step: `deliver_at` is then
  // null and `time_done` 0.
  const shipped = part.courier && steps.find((step) => step.state === "sending");
  // Each side sees the rating of the other: the buyer that of the store's owner, the seller that
  // of the buyer.
  const rated = isPurchase ? store.owner : buyer;
  const shipping = part.courier?.price ?? 0;
  const declined = steps.find((step) => step.state === "declined");
  // The order of the spreads matters. The list row comes first, so that the real `chat_notify`
  // replaces its 0. The complaint's facts come last, so that a certified store's complaint can
  // replace the row's `auto_cancel_at` or `auto_finish_at` with its own deadline. Unlike the row's
  // `total`, the totals for purchase and sale are both given whoever looks.
  return {
    ...orderRow(deal, viewer),
    chat_notify: Number(world.chats.unread(world.chats.order(part), viewer) > 0),
    name: address?.recipient ?? buyer.name,
    phone: address?.phone ?? buyer.phone ?? null,
    address: address?.street ?? null,
    address_alias: address?.label ?? null,
    address_province: address?.district
      ? `${address.district.name}, ${cityLabel(address.district.city)}, ${address.district.city.province.name}`
      : null,
    region_code: address?.district?.id ?? null,
    seller_phone: store.owner.phone ?? null,
    sender_courier_code: sender?.code ?? null,
    sender_courier_name: sender?.name ?? null,
    deliver_at: shipped ? timeText(shipped.at) : null,
    // from a day after the order was sent, the app lets the buyer confirm its arrival
    time_done: Number(state === "sending" && !!shipped && shipped.at + 24 * 3_600_000 <= Date.now()),
    qty: sum(part.items, ({ quantity }) => quantity),
    amount: goodsPriceOf(part),
    fee: consignFee,
    fee_pcs: consignFee,
    shipping_fee: shipping,
    shipping_fee_toko: shipping,
    insurance_toko: part.insurance,
    wood_packing_fee: part.woodPacking,
    wood_packing_fee_toko: part.woodPacking,
    admin_trf: paymentFee(deal),
    total_pembelian: priceOf(part) + paymentFee(deal),
    total_penjualan: earningsOf(part),
    markup_seller: part.wonBy?.bonus ?? null,
    request_cancel_status: part.cancelRequest ?? null,
    cancellation_reason: part.reason ?? null,
    cancel_type: declined ? 2 : null,
    cancel_at: declined ? timeText(declined.at) : null,
    is_rating: Number(canStillRate(deal) && !isRated(world, deal, viewer)),
    rating: { rate: rated.rating, total: rated.ratings },
    store: storeJson(world, store),
    buyer: publicUserJson(buyer),
    ...complaintFacts(deal),
  };
}

/** A top-up order, for lists and for its own page. It belongs to no store. */
export function topupOrderJson(order: Order) {
  const { topup, buyer } = order;
  // Orders of products have no `topup`, so callers must tell the two kinds apart first.
  if (!topup) throw new TypeError("It is no top-up");
  const { category, name, id } = topup;
  const price = costOf(topup);
  // This number decides more than the status: the payment deadline shows only at 0, and the notes
  // only at 2.
  const state = topupStatus(order);
  const isVoucher = category.type === "voucher";
  const notes = isVoucher ? `VCR-${order.id}-7F3K-92QD` : "Top up berhasil diproses.";
  // The total adds the amount due and the part paid from the wallet, so it can differ from
  // `price`, which is the cost of the top-up alone.
  return {
    ...orderJson(order),
    invoice_toko: invoiceNumber(order),
    is_purchase: true,
    status_transaction: topupStatusCode(order),
    auto_cancel_at: state === 0 ? timeText(order.expiresAt) : null,
    total: order.due + order.fromWallet,
    count_product: 1,
    qty: 1,
    buyer: publicUserJson(buyer),
    product_orders: [
      {
        id,
        product_id: id,
        product_name: `${category.name} ${name}`,
        product_image: topupImage(category),
        qty: 1,
        price,
        amount: price,
        total: price,
        type: category.type,
        status: state,
        buyer_name: buyer.name,
      },
    ],
    order: {
      id,
      invoice_id: order.id,
      product_id: id,
      status: state,
      discount: 0,
      additional_data: topup.recipient,
      notes: state === 2 ? notes : null,
      name: `${category.name} ${name}`,
      category_name: category.name,
      category_image: topupImage(category),
      category_type: category.type,
    },
  };
}

/** 0 is waiting for the payment, 1 in progress, 2 completed, 3 failed or cancelled, 4 refunded. */
function topupStatus({ status, topupState }: Order): number {
  // A cancelled order is told as failed, whatever state its top-up has.
  if (status === "cancelled") return 3;
  // The position in the list plus one is the number: "processing" gives 1 and "returned" 4. A
  // top-up without a state isn't found, and -1 + 1 gives the 0 of waiting. The order of the words
  // must therefore stay as it is.
  return ["processing", "completed", "failed", "returned"].indexOf(topupState ?? "") + 1;
}

/**
 * The list is indexed by the top-up's status, which runs from 0 to 4: waiting gives 2, in progress
 * 4, completed 8, and both failed and refunded 9.
 */
const topupStatusCode = (order: Order) => [2, 4, 8, 9, 9][topupStatus(order)]!;

/** The history of an order, oldest event first. */
export function orderHistory({ order, part }: Pick<Deal, "order"> & Partial<Deal>) {
  // A finished part whose money went back to the buyer keeps its title, but borrows the text of a
  // declined one, since the usual text says that the seller gets the money.
  const finished = part && isPaidBack(part) ? { ...told.finished, desc: told.declined.desc } : told.finished;
  // Nothing is sorted here: the events are in order because the steps are kept in the order in
  // which they happened. The payment and the step "confirming" both have the status 3, so that
  // number can appear twice.
  const events = [
    { at: order.createdAt, status: 2, title: "Pesanan Dibuat", desc: "Menunggu pembayaran dari pembeli." },
    ...(order.paidAt
      ? [{ at: order.paidAt, status: 3, title: "Pembayaran Diterima", desc: "Pembayaran sudah kami terima." }]
      : []),
    ...(part?.steps ?? []).map(({ state, at }) => ({
      at,
      status: codes[state],
      ...(state === "finished" ? finished : told[state]),
    })),
  ];
  // A top-up comes without a part, and its status is then read from the order alone.
  return {
    status: part ? statusCode({ order, part }) : topupStatusCode(order),
    history: events.map(({ at, ...event }) => ({ ...event, date: timeText(at) })),
  };
}
const told: Record<OrderState, { title: string; desc: string }> = {
  confirming: { title: "Menunggu Konfirmasi", desc: "Penjual sedang memeriksa pesanan." },
  packing: { title: "Pesanan Diproses", desc: "Penjual sedang menyiapkan pesanan." },
  sending: { title: "Pesanan Dikirim", desc: "Pesanan sudah diserahkan ke kurir." },
  arrived: { title: "Pesanan Sampai", desc: "Pesanan sudah sampai di pembeli." },
  complained: { title: "Pesanan Dikomplain", desc: "Komplain sedang ditinjau." },
  finished: { title: "Pesanan Selesai", desc: "Dana diteruskan ke penjual." },
  declined: { title: "Pesanan Dibatalkan", desc: "Dana dikembalikan ke saldo pembeli." },
};

/** The number of one store's part of an order. `invoiceNumber` is the number of the whole order. */
export const storeInvoiceNumber = ({ order, part }: Deal) => `${invoiceNumber(order)}/T${part.store.id}`;

/** The payment fee of this part. It is paid once for the whole order, and counted with the first store's part. */
const paymentFee = ({ order, part }: Deal) => (order.parcels[0] === part ? order.methodFee : 0);

/** Whether there is still time to rate the order: it must have finished within the last thirty days. */
export const canStillRate = ({ part }: Deal) =>
  stateOf(part) === "finished" && (part.steps.at(-1)?.at ?? 0) > Date.now() - 30 * DAY;

/**
 * Looks for a review of this part by this viewer, so the buyer's review doesn't keep the seller
 * from rating, nor does a review of another store's part in the same order.
 */
export const isRated = ({ reviews }: World, { part }: Deal, viewer: User) =>
  reviews.some(({ author, order }) => order === part && author === viewer);

/** The payment's fields, which only the buyer gets. */
const paymentOf = (order: Order) =>
  Object.fromEntries(
    Object.entries(orderJson(order)).filter(([key]) =>
      /^(invoice_id|account_number|count_store|status_payment|payment_|xendit_)/.test(key),
    ),
  );

function lineJson(deal: Deal, item: SoldItem) {
  const { order, part } = deal;
  const { product, variant, quantity, price } = item;
  const { game } = product;
  // `lineNumber` finds the item by object, so `item` must come from `part.items` itself: the third
  // item of part 12 gets the id 1202. Questions without an answer keep an empty value. The sign-in
  // data is filled only for a sold game account, where an answer of "123456" becomes a number but
  // "012345" stays text, which keeps its leading 0.
  return {
    id: lineNumber(deal, item),
    product_id: product.id,
    product_variant_id: variant ?? null,
    product_name: product.title,
    product_image: product.pictures[0]?.path ?? null,
    qty: quantity,
    price,
    amount: price,
    total: price * quantity,
    type: game ? "account_item" : "product",
    buyer_name: order.buyer.name,
    game_id: game ? product.category.id : null,
    game_name: game?.name ?? null,
    sales_type_name: game?.sells ?? null,
    additional_data: questionsAbout(product).map((question) => ({
      ...question,
      value: part.answers?.get(question.key) ?? "",
    })),
    trading_data:
      game?.sells === "Akun"
        ? accountQuestions.map((question) => ({ ...question, value: typed(part.account?.get(question.key) ?? "") }))
        : [],
  };
}

/** Turns digits into a number, unless they begin with 0, as the marketplace does. Returns other texts unchanged. */
const typed = (value: string) => (/^[1-9]\d*$/.test(value) ? Number(value) : value);

/** The questions that a seller answers so that the buyer can sign in to the game account. */
export const accountQuestions = [
  { key: "email", type: "text", label: "Email Akun", notes: "", regex: "^\\S+@\\S+$", placeholder: "nama@email.com" },
  { key: "password", type: "password", label: "Password", notes: "", regex: ".+", placeholder: "Password akun" },
  { key: "pin", type: "number", label: "PIN Game", notes: "", regex: "^\\d*$", placeholder: "Enam angka" },
];
