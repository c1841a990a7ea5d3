import { lookUp } from "@/core/record";
import type { Courier } from "@/modules/product/store.model";

type Couriers = readonly Courier[] | null;

/** Returns the ids of the services that the store uses, in the order of the couriers. */
export function chosenServices(couriers: Couriers): number[] {
  return servicesOf(couriers).flatMap(({ id, isSelected }) => (isSelected && id !== null ? [id] : []));
}

/** Returns the ids of the chosen services in the order of the couriers, in which they are sent. */
export const inCourierOrder = (couriers: Couriers, chosen: ReadonlySet<number>) =>
  servicesOf(couriers).flatMap(({ id }) => (id !== null && chosen.has(id) ? [id] : []));

/**
 * Returns why the choice is invalid: the services must belong to at least three companies. If there are enough services
 * but too few companies, the message also says how many companies are chosen.
 */
export function courierProblem(couriers: Couriers, chosen: ReadonlySet<number>, rule: string): string | undefined {
  const companies = (couriers ?? []).filter((courier) => inCourierOrder([courier], chosen).length).length;
  if (companies >= fewestCouriers) return undefined;
  return chosen.size < fewestCouriers ? rule : `${rule} Baru ${companies} dari ${fewestCouriers} perusahaan.`;
}
const fewestCouriers = 3;

/** Returns the codes of the couriers to which the chosen services belong. */
export const chosenCouriers = (couriers: Couriers, chosen: readonly number[]): string[] =>
  (couriers ?? []).flatMap((courier) =>
    courier.code && inCourierOrder([courier], new Set(chosen)).length ? [courier.code] : [],
  );

const servicesOf = (couriers: Couriers) => (couriers ?? []).flatMap(({ courierService }) => courierService ?? []);

const labels: Readonly<Record<string, string>> = {
  reguler: "(Reguler)",
  economic: "(Ekonomi)",
  nextday: "(Next Day)",
  cargo: "(Kargo)",
  instant: "(Instant)",
  sameday: "(Same Day)",
};

export const courierServiceLabel = (kind: string | null): string => lookUp(labels, kind) ?? "AWB Otomatis";
