import { type PaymentModel, walletPaymentMethod } from "./payment.model";

/**
 * The quick choices: the method used last time and one other. None when that one is the wallet, is no longer offered, or
 * takes no amount as high as this.
 */
export function latestPaymentMethods(
  offered: readonly PaymentModel[],
  lastUsed: string | null,
  payInTotal: number,
): readonly PaymentModel[] {
  const latest = offered.find(({ channelCode }) => channelCode === lastUsed);
  if (!latest || isWallet(latest) || isTooMuch(latest, payInTotal)) return [];
  const other = offered.find(({ channelCode }) => channelCode !== lastUsed);
  return other ? [latest, other] : [latest];
}

/** Why a method can't be chosen, which may be an empty text; null when it can. */
export function paymentMethodNotice(method: PaymentModel, payInTotal: number): string | null {
  if (method.isMaintenance === 1) return method.description ?? "";
  if (method.isDisabled === 1) return method.disabledReason;
  return isTooMuch(method, payInTotal) ? (method.maxWording ?? "") : null;
}

/** The methods offered once the server has refused one of them for this amount. */
export const disabledBecause = (reason: string, refused: PaymentModel, offered: readonly PaymentModel[]) =>
  offered.map((method) =>
    method.channelCode === refused.channelCode ? method.copyWith({ isDisabled: 1, disabledReason: reason }) : method,
  );

/** Whoever offers it: this method takes the money out of the wallet, and so needs the PIN. */
export const isWallet = ({ channelCode }: PaymentModel) => channelCode === walletPaymentMethod.channelCode;

const isTooMuch = ({ max }: PaymentModel, amount: number) => max !== null && amount > max;
