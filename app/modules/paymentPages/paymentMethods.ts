import { type PaymentModel, walletPaymentMethod } from "@/modules/payment/payment.model";

/**
 * Returns the quick choices: the method used last time, and the first other method that can be used, if any. There are
 * none if the last method is unknown, was the wallet, or can't be used now.
 */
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

/** Returns the reason why a method can't be chosen, which may be an empty text. Null if it can be chosen. */
export function paymentMethodNotice(method: PaymentModel, payInTotal: number): string | null {
  if (method.isMaintenance === 1) return method.description ?? "";
  if (method.isDisabled === 1) return method.disabledReason;
  return isTooMuch(method, payInTotal) ? (method.maxWording ?? "") : null;
}

/** Returns the offered methods, with the refused method disabled. */
export const disabledBecause = (reason: string, refused: PaymentModel, offered: readonly PaymentModel[]) =>
  offered.map((method) =>
    method.channelCode === refused.channelCode ? method.copyWith({ isDisabled: 1, disabledReason: reason }) : method,
  );

/** Whether this method is the wallet, which the server offers as a method, too. */
export const isWallet = ({ channelCode }: PaymentModel) => channelCode === walletPaymentMethod.channelCode;

const isTooMuch = ({ max }: PaymentModel, amount: number) => max !== null && amount > max;
