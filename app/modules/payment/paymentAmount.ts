/** What is paid, and out of which pocket. A payment bloc's state is one. */
export interface Paying {
  /** In rupiah, without the fee of the method. */
  readonly payInTotal: number;
  readonly useVlWallet: boolean;
  readonly userModel: { readonly balance: number | null } | null;
}

/** How much of a payment the wallet takes over. */
export function walletShare({ payInTotal, useVlWallet, userModel }: Paying): "none" | "part" | "all" {
  if (!useVlWallet) return "none";
  return payInTotal <= (userModel?.balance ?? 0) ? "all" : "part";
}

/** For how much a payment method is asked: what the wallet leaves, or everything when it needs no method at all. */
export function amountToCheck(paying: Paying): number {
  const balance = walletShare(paying) === "part" ? (paying.userModel?.balance ?? 0) : 0;
  return paying.payInTotal - balance;
}
