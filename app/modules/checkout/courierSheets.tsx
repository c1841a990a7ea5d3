/*
 * Shows the bottom sheets in which a buyer picks a service and a courier, and a sender picks a
 * courier and then one of its services. Each sheet maps its items to a common `Option` shape,
 * which `showOptions` lists and `OptionRow` draws. Tapping a row closes the sheet with the item
 * itself, not with its `Option`. Items that can't be chosen stay listed but are disabled.
 */
import ChosenIcon from "icon:check-circle-fill";
import type { ReactNode } from "react";
import { DividerLine } from "@/ui/content/DividerLine";
import { formatRupiah } from "@/ui/format/numbers";
import { EmptyState } from "@/ui/loading/EmptyState";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { arrivalEstimate, arrivalsOf } from "./arrivalEstimate";
import type { ShippingGroupedServiceModel } from "./groupedServices";
import { isOpen } from "./parcel";
import type { ShippingDeliveryServiceModel } from "./shipping.model";

/** Asks for the kind of service. The buyer chooses the courier afterwards. */
export const chooseService = (services: readonly ShippingGroupedServiceModel[], chosen: string | null) =>
  showOptions("Pilih Pengiriman", services, (service) => ({
    name: service.serviceType,
    price: priceRange(service),
    about: service.isDisabled ? service.description : arrivalEstimate(service.lowEstimate, service.highEstimate),
    isOpen: !service.isDisabled,
    isChosen: service.serviceType === chosen,
  }));

/** Asks for the courier among the offers of the chosen kind of service. */
export const chooseCourier = (
  offers: readonly ShippingDeliveryServiceModel[],
  chosen: ShippingDeliveryServiceModel | null,
) =>
  showOptions("Pilih Kurir", offers, (offer) => ({
    name: offer.name ?? "-",
    price: formatRupiah(offer.price),
    about: isOpen(offer) ? (
      <>
        {arrivalEstimate(...arrivalsOf(offer.est))}
        {offer.description && (
          <>
            . <i>{offer.description}</i>
          </>
        )}
      </>
    ) : (
      `Kurir tidak tersedia. ${offer.description ?? ""}`
    ),
    isOpen: isOpen(offer),
    isChosen: offer.code === chosen?.code,
  }));

/**
 * Asks the sender of a parcel for the courier. Each courier is listed once; `chooseSenderService` then asks for the
 * service.
 */
export const chooseSender = (
  offers: readonly ShippingDeliveryServiceModel[],
  chosen: ShippingDeliveryServiceModel | null,
) => {
  // if a courier's first service is not available, another of its services may be available
  const usual = new Map(offers.toReversed().map((offer) => [offer.courier, offer]));
  // Going backwards lets the earliest open offer win, as later writes replace earlier ones. If a
  // courier's services are closed, open, open, the map first holds the first one, then the third,
  // and ends with the second. A courier without an open service keeps its first offer.
  for (const offer of offers.toReversed()) if (isOpen(offer)) usual.set(offer.courier, offer);
  // Comparing with the map by identity keeps one offer for each courier, in the order of `offers`.
  return showOptions(
    "Pilih Kurir",
    offers.filter((offer) => usual.get(offer.courier) === offer),
    (offer) => ({
      ...withoutPrice(offer),
      name: offer.courier ?? "-",
      isChosen: offer.courier === chosen?.courier,
    }),
  );
};
/**
 * Lists the services of the courier that `chooseSender` returned. That offer is just the courier's
 * representative, so it is marked as chosen here, but the sender may pick another.
 */
export const chooseSenderService = (
  offers: readonly ShippingDeliveryServiceModel[],
  chosen: ShippingDeliveryServiceModel,
) =>
  showOptions(
    "Pilih Pengiriman",
    offers.filter(({ courier }) => courier === chosen.courier),
    (offer) => ({ ...withoutPrice(offer), name: offer.name ?? "-", isChosen: offer.code === chosen.code }),
  );
/**
 * The sheets for senders leave `price` undefined, so their rows show the name alone.
 */
const withoutPrice = (offer: ShippingDeliveryServiceModel) => ({
  about: arrivalEstimate(...arrivalsOf(offer.est)),
  isOpen: isOpen(offer),
});

/** Formats the prices of a kind of service. A price of 0 is left out. */
function priceRange({ minPrice, maxPrice }: ShippingGroupedServiceModel): string {
  // A single price arrives as a `maxPrice` of 0: 15,000 and 0 give one price, while 15,000 and
  // 22,000 give a range. If both are 0, the result is empty, and `OptionRow` shows no parentheses.
  const prices = [minPrice, maxPrice].filter((price) => price > 0);
  return prices.map(formatRupiah).join(" - ");
}

interface Option {
  name: string;
  price?: string;
  /** The estimated arrival, or the reason why the option can't be chosen. */
  about: ReactNode;
  isOpen: boolean;
  isChosen: boolean;
}

/**
 * `optionOf` runs while the sheet renders, so arrivals given in hours are counted from that
 * moment.
 */
function showOptions<T>(title: string, items: readonly T[], optionOf: (item: T) => Option) {
  return showBottomSheetView<T>(
    (close) => (
      <SheetFrame title={title}>
        {items.length ? (
          <ul>
            {items.map((item) => {
              const option = optionOf(item);
              // The key combines name and price, as couriers with the same name may differ in
              // price. Without prices, the names alone have to tell the rows apart.
              return (
                <li key={`${option.name} ${option.price}`}>
                  <DividerLine />
                  <OptionRow {...option} onPress={() => close(item)} />
                </li>
              );
            })}
          </ul>
        ) : (
          <EmptyState title="Oops, Tidak Ada Kurir" message="Kurir tidak ditemukan." />
        )}
      </SheetFrame>
    ),
    { maxHeight: "70%" },
  );
}

/**
 * A disabled button ignores taps, so `close` never receives an item that isn't open. The price is
 * hidden for such a row. Inside this function, `isOpen` is the option's boolean and hides the
 * imported function of that name.
 */
function OptionRow({ name, price, about, isOpen, isChosen, onPress }: Option & { onPress: () => void }) {
  return (
    <button
      type="button"
      disabled={!isOpen}
      aria-pressed={isChosen}
      onClick={onPress}
      className="flex min-h-56 w-full items-center gap-12 py-10 text-left text-12 leading-135 active:bg-surface disabled:text-ink-300"
    >
      <span className="flex min-w-0 flex-1 flex-col gap-4">
        <span className="font-medium first-letter:uppercase">{isOpen && price ? `${name} (${price})` : name}</span>
        <span className="text-ink-300">{about}</span>
      </span>
      {isChosen && <ChosenIcon className="size-20 text-brand" />}
    </button>
  );
}
