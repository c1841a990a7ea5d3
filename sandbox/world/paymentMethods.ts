import { DAY, HOUR } from "./time";

export interface PaymentMethod {
  code: string;
  name: string;
  category: "VIRTUAL_ACCOUNT" | "CREDIT_CARD" | "RETAIL_OUTLET" | "QRIS" | "BALANCE";
  /** The fixed part of the payment fee in rupiah. `rate` is the part that depends on the amount. */
  fee: number;
  rate: number;
  min: number;
  max?: number;
  maintenance?: string;
  /** How long an order waits for its payment, in milliseconds. */
  patience: number;
}

const account = { category: "VIRTUAL_ACCOUNT", fee: 4_000, rate: 0, min: 10_000, patience: DAY } as const;

/** The wallet, which is offered like any other method. The app also knows its code. */
export const wallet: PaymentMethod = {
  code: "BALANCE",
  name: "Saldo Velunda",
  category: "BALANCE",
  fee: 0,
  rate: 0,
  min: 0,
  patience: 0,
};

export const paymentMethods: readonly PaymentMethod[] = [
  { ...account, code: "BCA_VA", name: "BCA Virtual Account" },
  { ...account, code: "MANDIRI", name: "Mandiri Virtual Account" },
  { ...account, code: "BNI", name: "BNI Virtual Account" },
  {
    ...account,
    code: "PERMATA",
    name: "Permata Virtual Account",
    maintenance: "Sedang dalam pemeliharaan sampai besok.",
  },
  {
    code: "QRIS",
    name: "QRIS",
    category: "QRIS",
    fee: 0,
    rate: 0.007,
    min: 1_500,
    max: 10_000_000,
    patience: HOUR / 2,
  },
  {
    code: "CREDIT_CARD",
    name: "Kartu Kredit",
    category: "CREDIT_CARD",
    fee: 2_000,
    rate: 0.029,
    min: 10_000,
    patience: HOUR,
  },
  {
    code: "ALFAMART",
    name: "Alfamart",
    category: "RETAIL_OUTLET",
    fee: 5_000,
    rate: 0,
    min: 10_000,
    max: 2_500_000,
    patience: DAY,
  },
  wallet,
];

export const feeOf = ({ fee, rate }: PaymentMethod, amount: number) => fee + Math.ceil(amount * rate);

/** Returns the reason why an amount can't be paid with this method, or undefined if it can. */
export function refusalOf({ name, min, max = Number.POSITIVE_INFINITY, maintenance }: PaymentMethod, amount: number) {
  if (maintenance) return maintenance;
  if (amount < min) return `Minimal pembayaran dengan ${name} Rp${min.toLocaleString("id-ID")}.`;
  return amount > max ? maxWording(name, max) : undefined;
}

export const maxWording = (name: string, max: number) =>
  `Maksimal pembayaran dengan ${name} Rp${max.toLocaleString("id-ID")}.`;
