import { payOrder } from "./ledger";
import type { Mediation } from "./mediation";
import type { People } from "./people";
import type { Order } from "./world/orders";
import { payOut, type Withdrawal } from "./world/wallets";
import { isPhoneOf, type World } from "./world/world";

/**
 * Payments and withdrawals, which pass through banks outside the marketplace. Some arrive by themselves after a while,
 * unless a tester changes that.
 */
export class Bank {
  /**
   * The delay of a transfer in milliseconds. Other members and couriers also take this long for each step of an order,
   * and top-ups for their delivery. Null: none of this begins by itself.
   */
  stepDelay: number | null = usualWait;
  #transfers = new Set<NodeJS.Timeout>();

  constructor(
    private readonly people: People,
    private readonly mediation: Mediation,
    private readonly world: () => World,
  ) {}

  reset() {
    for (const transfer of this.#transfers) clearTimeout(transfer);
    this.#transfers.clear();
    this.stepDelay = usualWait;
  }

  /**
   * Pays the order after a while if its payment method is BCA virtual account or QRIS. Other unpaid orders wait for a
   * tester, who can pay them on the payment provider's page.
   */
  awaitTransfer(order: Order) {
    if (this.stepDelay === null || order.status !== "unpaid" || !["BCA_VA", "QRIS"].includes(order.method.code)) return;
    const transfer = setTimeout(() => {
      this.#transfers.delete(transfer);
      this.receive(order);
    }, this.stepDelay);
    this.#transfers.add(transfer.unref());
  }

  /** Completes a withdrawal after a while. */
  awaitPayout(withdrawal: Withdrawal | undefined) {
    if (this.stepDelay === null || !withdrawal) return;
    const transfer = setTimeout(() => {
      this.#transfers.delete(transfer);
      payOut(withdrawal);
    }, this.stepDelay);
    this.#transfers.add(transfer.unref());
  }

  /**
   * Marks the order as paid, and tells the buyer by push message, or the sellers if the tester isn't the buyer.
   * Returns false if the order isn't waiting for money.
   */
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
    this.people.notify(order.buyer, {
      title: "Pembayaran Berhasil",
      body: "Pembayaranmu sudah kami terima. Pesananmu segera diproses.",
      data: { category, invoice_id: order.id, type: order.kind },
    });
    return true;
  }

  #tellSellers({ parcels }: Order) {
    for (const { id, store, items } of parcels) {
      this.people.notify(store.owner, {
        title: "Pesanan Baru",
        body: `${items[0]?.product.title ?? "Barang kamu"} laku! Cek pesanannya sekarang ya.`,
        data: { category: "new_order_seller", invoice_id: id },
      });
    }
  }
}

const usualWait = 20_000;
