import { expect, test } from "vitest";
import { amountToCheck, walletShare } from "./paymentAmount";

test.each([
  // the amount to pay, whether the wallet is used, the wallet's share, the result of `amountToCheck`
  [150_000, false, "none", 150_000],
  [150_000, true, "part", 50_000],
  [100_001, true, "part", 1],
  [100_000, true, "all", 100_000],
])(
  "for a payment of Rp%d and a balance of Rp100.000 (used: %s), the wallet pays %s of the amount",
  (payInTotal, useVlWallet, share, checked) => {
    const paying = { payInTotal, useVlWallet, userModel: { balance: 100_000 } };
    expect(walletShare(paying)).toBe(share);
    expect(amountToCheck(paying)).toBe(checked);
    expect(walletShare({ ...paying, userModel: null })).toBe(useVlWallet ? "part" : "none");
  },
);
