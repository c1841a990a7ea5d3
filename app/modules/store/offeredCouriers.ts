import type { CourierService, StoreDetailModel } from "@/modules/product/store.model";

interface OfferedCourier {
  readonly code: string;
  readonly courier: CourierService["courier"];
  readonly services: readonly CourierService[];
}

/**
 * Returns the couriers of a store in the order of `courier`, each with the services that the store uses. A courier
 * without such a service is left out.
 */
export function couriersOf({
  courier,
  courierService,
}: Pick<StoreDetailModel, "courier" | "courierService">): OfferedCourier[] {
  const codes = (courier ?? "").replaceAll(" ", "").split(",").filter(Boolean);
  return codes.flatMap((code) => {
    const services = (courierService ?? []).filter((service) => service.courier?.code?.toLowerCase() === code);
    return services[0] ? [{ code, courier: services[0].courier, services }] : [];
  });
}
