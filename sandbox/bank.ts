import type { DeviceFeed } from "./device";
import { payOrder } from "./ledger";
import type { Mediation } from "./mediation";
import type { Order } from "./world/orders";
import { payOut, type Withdrawal } from "./world/wallets";
import { isPhoneOf, type World } from "./world/world";

/** Money that comes from outside. Whoever shall transfer does so after a while, unless a tester decides otherwise. */
export class Bank {
  /** In milliseconds; null when nobody transfers by himself. */
  transferAfter: number | null = usualWait;
  #transfers = new Set<NodeJS.Timeout>();

  constructor(
    private readonly device: DeviceFeed,
    private readonly mediation: Mediation,
    private readonly world: () => World,
  ) {}

  reset() {
    for (const transfer of this.#transfers) clearTimeout(transfer);
    this.#transfers.clear();
    this.transferAfter = usualWait;
  }

  /** The provider's own page waits for its visitor; everything else is paid somewhere else. */
  awaitTransfer(order: Order) {
    if (this.transferAfter === null || order.status !== "unpaid" || !["BCA_VA", "QRIS"].includes(order.method.code))
      return;
    const transfer = setTimeout(() => {
      this.#transfers.delete(transfer);
      this.receive(order);
    }, this.transferAfter);
    this.#transfers.add(transfer.unref());
  }

  /** A withdrawal reaches its member's bank after a while, as transfers do. */
  awaitPayout(withdrawal: Withdrawal | undefined) {
    if (this.transferAfter === null || !withdrawal) return;
    const transfer = setTimeout(() => {
      this.#transfers.delete(transfer);
      payOut(withdrawal);
    }, this.transferAfter);
    this.#transfers.add(transfer.unref());
  }

  /** The order is paid, and its buyer's phone hears of it, or its seller's. False when it does not wait for money. */
  receive(order: Order): boolean {
    if (!payOrder(order)) return false;
    if (order.fined) {
      this.mediation.receiveFine(order.fined.deal);
      return true;
    }
    if (!isPhoneOf(this.world(), order.buyer)) {
      this.#tellSellers(order);
      return true;
    }
    const category = order.method.code === "BCA_VA" ? "callback_payment_bca_va" : "callback_payment_xendit";
    this.device.push({
      when: "foreground",
      title: "Pembayaran Berhasil",
      body: "Pembayaranmu sudah kami terima. Pesananmu segera diproses.",
      data: { category, invoice_id: order.id, type: order.kind },
    });
    return true;
  }

  #tellSellers({ parcels }: Order) {
    for (const { id, store, items } of parcels) {
      if (!isPhoneOf(this.world(), store.owner)) continue;
      this.device.push({
        when: "foreground",
        title: "Pesanan Baru",
        body: `${items[0]?.product.title ?? "Barang kamu"} laku! Cek pesanannya sekarang ya.`,
        data: { category: "new_order_seller", invoice_id: id },
      });
    }
  }
}

const usualWait = 20_000;
