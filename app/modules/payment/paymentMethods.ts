import { type PaymentModel, walletPaymentMethod } from "./payment.model";

/** The quick choices: the method used last time and one other. None when that one is the wallet, or can't be used now. */
export function latestPaymentMethods(
  offered: readonly PaymentModel[],
  lastUsed: string | null,
  payInTotal: number,
): readonly PaymentModel[] {
  const usable = offered.filter((method) => !isWallet(method) && paymentMethodNotice(method, payInTotal) === null);
  const latest = usable.find(({ channelCode }) => channelCode === lastUsed);
  if (!latest) return [];
  const other = usable.find((method) => method !== latest);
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
