/** An amount to pay, and whether the wallet is used. The state of a `PaymentBloc` has these fields. */
interface Paying {
  /** In rupiah, without the fee of the payment method. */
  readonly payInTotal: number;
  readonly useVlWallet: boolean;
  readonly userModel: { readonly balance: number | null } | null;
}

/** Returns how much of a payment the wallet covers. */
export function walletShare({ payInTotal, useVlWallet, userModel }: Paying): "none" | "part" | "all" {
  if (!useVlWallet) return "none";
  return payInTotal <= (userModel?.balance ?? 0) ? "all" : "part";
}

/**
 * Returns the amount that the payment method has to cover: the rest after the wallet's part. If the wallet covers
 * everything, no method is needed, and this is the full amount.
 */
export function amountToCheck(paying: Paying): number {
  const balance = walletShare(paying) === "part" ? (paying.userModel?.balance ?? 0) : 0;
  return paying.payInTotal - balance;
}
