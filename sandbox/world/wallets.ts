import { DAY } from "./time";
import type { User } from "./users";

/** An amount in rupiah that came into a member's wallet or left it. */
export interface Movement {
  id: number;
  /** Above 0 if the money came into the wallet. */
  amount: number;
  type: "success" | "full_refund" | "price_reduction" | "cancel" | "balance_refund" | "payment_balance" | "withdraw";
  /** The money comes from a game or a promotion of the marketplace. */
  isEvent?: boolean;
  title: string;
  description: string;
  at: number;
  withdrawal?: Withdrawal;
}

export interface Withdrawal {
  account: BankAccount;
  steps: { title: string; desc: string; at: number }[];
  isPaid: boolean;
}

export interface BankAccount {
  id: number;
  bank: string;
  number: string;
  holder: string;
}

export interface Wallet {
  /** The newest movement first. */
  movements: Movement[];
  accounts: BankAccount[];
}

/** Changes the user's balance, and adds the change to the wallet's history. */
export function moveMoney(user: User, { at = Date.now(), ...movement }: Omit<Movement, "id" | "at"> & { at?: number }) {
  if (!movement.amount) return;
  user.balance += movement.amount;
  const { movements } = user.wallet;
  movements.unshift({ ...movement, at, id: user.id * 100_000 + movements.length + 1 });
}

export const noWallet = (): Wallet => ({ movements: [], accounts: [] });

/** Creates a wallet with a history that leads to the user's balance. */
export function usedWallet(user: Omit<User, "wallet">, openedAt: number): Wallet {
  const holder = user.name.toUpperCase();
  const accounts = [
    { id: user.id * 10 + 1, bank: "BCA", number: `72309${10_000 + user.id * 37}`, holder },
    { id: user.id * 10 + 2, bank: "Mandiri", number: `1310099${100_000 + user.id * 731}`, holder },
  ];
  const owner = { ...user, balance: 0, wallet: { movements: [], accounts } };
  const days = (ago: number) => openedAt - ago * DAY;
  const sale = (amount: number, item: string, ago: number) =>
    moveMoney(owner, { amount, type: "success", title: "Penjualan", description: item, at: days(ago) });

  moveMoney(owner, {
    amount: 25_000,
    type: "success",
    isEvent: true,
    title: "Bonus Event",
    description: "Bonus member baru Velunda",
    at: days(390),
  });
  for (let month = 12; month > 2; month--) {
    sale(user.balance / 5, month % 2 ? "Kartu koleksi Naga Langit" : "Figur Ksatria Malam", month * 30);
    if (month % 4) continue;
    const amount = -owner.balance;
    moveMoney(owner, { ...withdrawalOf(accounts[0]!, days(month * 30 - 2), true), amount, at: days(month * 30 - 2) });
  }
  moveMoney(owner, {
    amount: -75_000,
    type: "payment_balance",
    title: "Pembayaran",
    description: "Pembayaran pesanan dengan Saldo Velunda",
    at: days(40),
  });
  moveMoney(owner, {
    amount: 75_000,
    type: "full_refund",
    title: "Refund",
    description: "Pengembalian dana pesanan",
    at: days(36),
  });
  sale(user.balance - owner.balance, "Akun game Kerajaan Rimba", 12);
  return owner.wallet;
}

/** The movement for a withdrawal. A withdrawal always takes the whole balance, and the bank transfer takes a while. */
export function withdrawalOf(account: BankAccount, at: number, isPaid = false) {
  const { bank, number } = account;
  const withdrawal: Withdrawal = {
    account,
    isPaid: false,
    steps: [{ title: "Permintaan Diterima", desc: "Permintaan penarikan saldo sudah kami terima.", at }],
  };
  if (isPaid) payOut(withdrawal, at + DAY);
  return {
    type: "withdraw" as const,
    title: "Penarikan Saldo",
    description: `Transfer ke ${bank} *${number.slice(-4)}`,
    withdrawal,
  };
}

export function payOut(withdrawal: Withdrawal, at = Date.now()) {
  if (withdrawal.isPaid) return;
  withdrawal.isPaid = true;
  const { bank, holder } = withdrawal.account;
  withdrawal.steps.unshift({
    title: "Saldo Ditransfer",
    desc: `Saldo sudah masuk ke rekening ${bank} a/n ${holder}.`,
    at,
  });
}

/** The banks to which the marketplace can transfer money. */
export const banks = [
  "BCA",
  "Mandiri",
  "BNI",
  "BRI",
  "BSI",
  "CIMB Niaga",
  "Permata",
  "Danamon",
  "BTN",
  "OCBC",
  "Panin",
  "Mega",
  "Sinarmas",
  "Maybank Indonesia",
  "Bukopin",
  "Muamalat",
  "BPD DKI",
  "BPD Jawa Barat",
  "BPD Jawa Tengah",
  "BPD Jawa Timur",
  "BPD Bali",
  "BPD Sumatera Utara",
  "BPD Sulawesi Selatan",
].map((name, place) => ({ id: place + 1, code: `BANK_${String(place + 1).padStart(3, "0")}`, name }));
