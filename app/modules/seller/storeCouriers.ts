import { lookUp } from "@/core/record";
import type { Courier } from "../store/store.model";

type Couriers = readonly Courier[] | null;

/** What a store sends with, by the services' ids in the couriers' order. */
export function chosenServices(couriers: Couriers): number[] {
  return servicesOf(couriers).flatMap(({ id, isSelected }) => (isSelected && id !== null ? [id] : []));
}

/** The choice in the order in which it is sent. */
export const inCourierOrder = (couriers: Couriers, chosen: ReadonlySet<number>) =>
  servicesOf(couriers).flatMap(({ id }) => (id !== null && chosen.has(id) ? [id] : []));

/** What keeps the choice from being enough. Who has ticked several services of one company reads how they count. */
export function courierProblem(couriers: Couriers, chosen: ReadonlySet<number>, rule: string): string | undefined {
  const companies = (couriers ?? []).filter((courier) => inCourierOrder([courier], chosen).length).length;
  if (companies >= fewestCouriers) return undefined;
  return chosen.size < fewestCouriers ? rule : `${rule} Baru ${companies} dari ${fewestCouriers} perusahaan.`;
}
const fewestCouriers = 3;

/** The codes of whoever carries one of the chosen services. */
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

/** What kind of service it is. */
export const courierServiceLabel = (kind: string | null): string => lookUp(labels, kind) ?? "AWB Otomatis";
