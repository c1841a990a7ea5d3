import { courierServices, couriers, usesService } from "../world/couriers";
import type { Store } from "../world/stores";

/** All couriers with their services, for the page where a seller chooses from them. */
export function couriersJson(store: Store) {
  return couriers.map((courier) => ({
    ...courierJson(courier),
    courier_service: courierServices
      .filter((service) => service.courier === courier)
      .map((service) => serviceJson(service, store)),
  }));
}

/** The services that the store's seller has chosen, each with its courier. */
export function chosenServicesJson(store: Store) {
  return courierServices
    .filter(({ type, code }) => usesService(store, type, code))
    .map((service) => ({ ...serviceJson(service, store), courier: courierJson(service.courier) }));
}

/** The codes of the store's couriers in one text, such as "lintas, gosend". */
export const courierCodes = (store: Store) =>
  couriers
    .filter((courier) =>
      courierServices.some((service) => service.courier === courier && usesService(store, service.type, service.code)),
    )
    .map(({ code }) => code)
    .join(", ");

function courierJson({ id, code, name }: (typeof couriers)[number]) {
  const isAutomatic = courierServices.some(({ courier, isBooked }) => courier.id === id && isBooked);
  return {
    id,
    name,
    code,
    image_path: `kurir/${encodeURIComponent(name)}.svg`,
    description: isAutomatic ? "Nomor resi dibuat otomatis." : null,
    is_auto_awb: Number(isAutomatic),
  };
}

const serviceJson = ({ id, code, courier, name, kind, type }: (typeof courierServices)[number], store: Store) => ({
  id,
  ref_courier_id: courier.id,
  name,
  description: descriptions[type],
  notes: descriptions[type],
  services: kind,
  is_selected: usesService(store, type, code),
});

const descriptions: Record<Store["deliveries"][number], string> = {
  economic: "Tiba dalam 2-4 hari",
  nextday: "Tiba besok",
  instant: "Tiba dalam 3 jam",
  sameday: "Tiba hari ini",
  cargo: "Untuk barang besar",
};
