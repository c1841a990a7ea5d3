/*
 * Writes the invoices and shipping labels of orders as plain lines of text. Each document is
 * looked up by its number together with the reader, so a number that belongs to somebody else
 * gives undefined, just as an unknown one does. Amounts pass through `rupiah`, and `partLines` and
 * `totalLines` serve both the seller's and the buyer's invoice.
 */
import { goodsPriceOf, priceOf } from "../fulfilment";
import { storeInvoiceNumber } from "../records/order";
import { invoiceNumber } from "../records/payment";
import { type Deal, dealsOf, type Order } from "../world/orders";
import { cityLabel } from "../world/regions";
import { timeText } from "../world/time";
import type { User } from "../world/users";
import type { World } from "../world/world";

/**
 * The documents of an order by their path on the web site. Each function returns the document's lines, or undefined if
 * there is no such document for this reader.
 */
export const documents: Readonly<Record<string, (world: World, reader: User, number: string) => string[] | undefined>> =
  {
    invoice(world, reader, number) {
      const deals = dealsOf(world);
      const sale = deals.find((deal) => storeInvoiceNumber(deal) === number && deal.part.store.owner === reader);
      // A seller's invoice covers only their own part of the order, with a payment fee of 0.
      if (sale) return [`Invoice ${number}`, ...partLines(sale), ...totalLines([sale], 0)];
      const parts = deals.filter(({ order }) => order.buyer === reader && invoiceNumber(order) === number);
      const [first] = parts;
      // The buyer's invoice lists the parts of all stores, but adds the order's fee once. Without
      // a match, `first` is undefined and so is the result.
      return first && [`Invoice ${number}`, ...parts.flatMap(partLines), ...totalLines(parts, first.order.methodFee)];
    },

    "invoice-voucher"(world, reader, number) {
      const isIt = (order: Order) => order.topup && order.buyer === reader && invoiceNumber(order) === number;
      // Searches the orders themselves, because a top-up is described by the order's `topup` and
      // not by a store's part.
      const order = [...world.orders.values()].find(isIt);
      if (!order?.topup) return undefined;
      const { category, name, recipient } = order.topup;
      const lines = [`${category.name} ${name}`, `Tujuan: ${recipient}`, `Harga: ${rupiah(order.amount)}`];
      return [
        `Invoice ${number}`,
        timeText(order.createdAt),
        "",
        ...lines,
        `Biaya pembayaran: ${rupiah(order.methodFee)}`,
      ];
    },

    "shipping-label"(world, reader, number) {
      const isIt = (deal: Deal) => storeInvoiceNumber(deal) === number && deal.part.store.owner === reader;
      // The empty object lets the destructuring work when no deal matches. The next line then
      // returns undefined, as it does for orders without an address or a courier.
      const { order, part } = dealsOf(world).find(isIt) ?? {};
      if (!order?.address || !part?.courier) return undefined;
      const { recipient, phone, street, district, postalCode } = order.address;
      const place = district ? `${district.name}, ${cityLabel(district.city)} ${postalCode}` : postalCode;
      return [
        part.courier.name,
        `No. Pesanan: ${number}`,
        `Kode booking: ${part.bookingCode ?? "-"}`,
        "",
        "PENERIMA",
        recipient,
        phone,
        street,
        place,
        "",
        "PENGIRIM",
        part.store.name,
        part.store.owner.phone ?? "",
        `${part.store.street}, ${cityLabel(part.store.city)}`,
        "",
        ...part.items.map(({ product, quantity }) => `${quantity} x ${product.title}`),
      ];
    },
  };

const partLines = ({ order, part }: Deal) => [
  `${timeText(order.createdAt)}   ${part.store.name}`,
  ...part.items.map(({ product, quantity, price }) => `${quantity} x ${product.title}: ${rupiah(quantity * price)}`),
  `Pengiriman (${part.courier?.name ?? "-"}): ${rupiah(part.courier?.price ?? 0)}`,
  `Asuransi dan packing: ${rupiah(part.insurance + part.woodPacking)}`,
  "",
];

/**
 * With two parts whose `priceOf` is 100000 and 50000 and a fee of 2500, the last line reads
 * "Total: Rp152.500".
 */
const totalLines = (deals: readonly Deal[], fee: number) => {
  const sumOf = (price: (part: Deal["part"]) => number) => deals.reduce((sum, { part }) => sum + price(part), 0);
  return [
    `Barang: ${rupiah(sumOf(goodsPriceOf))}`,
    `Biaya pembayaran: ${rupiah(fee)}`,
    `Total: ${rupiah(sumOf(priceOf) + fee)}`,
  ];
};

const rupiah = (amount: number) => `Rp${amount.toLocaleString("id-ID")}`;
