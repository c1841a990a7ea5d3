/*
 * Renders a store's details from the `store` prop alone, with no state of its own. Each of the
 * three blocks keeps its title when its data is missing and fills the gap itself: a dash for the
 * address, a short sentence for the hours and the couriers. `Block` gives them their common frame.
 */
import type { ReactNode } from "react";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { DividerLine, UprightLine } from "@/ui/content/DividerLine";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { couriersOf } from "../../offeredCouriers";
import { dayNameLabel, hoursLabel } from "../../storeHours";

/** The address, opening hours and couriers of a store. */
export function StoreInfoSection({ store }: { store: StoreDetailModel }) {
  // Drops parts that are missing or only spaces, so that they leave no blank line. A city
  // "Bandung" with an empty province and the postal code "40111" gives two lines. If no part is
  // left, the join yields an empty string and the dash appears instead.
  const address = [store.cityName, store.provinceName, store.postalCode].filter((part) => part?.trim());
  // An entry may come without its `courier`. The row then still lists the services, with `code` as
  // its key, but has no name.
  const couriers = couriersOf(store);
  return (
    <>
      <Block title="Alamat">
        <p className="line-clamp-4 whitespace-pre-line">{address.join("\n") || "-"}</p>
      </Block>
      <Block title="Jam Operasional">
        {store.operationalTime?.length ? (
          <dl className="grid grid-cols-2 gap-y-8">
            {store.operationalTime.map((hours) => (
              <div key={hours.day} className="contents">
                <dt>{dayNameLabel(hours.day ?? "")}</dt>
                <dd>{hoursLabel(hours)}</dd>
              </div>
            ))}
          </dl>
        ) : (
          <p>Tidak ada data</p>
        )}
      </Block>
      <Block title="Pengiriman">
        {couriers.length ? (
          <ul className="flex flex-col gap-16">
            {couriers.map(({ code, courier, services }) => (
              <li key={code} className="flex items-center gap-12">
                <NetworkImageView
                  url={marketplacePictureUrl(courier?.imagePath)}
                  fit="contain"
                  className="h-24 w-64 shrink-0 *:object-left"
                />
                <div className="flex min-w-0 flex-col gap-4">
                  <p className="font-medium text-ink">{courier?.name}</p>
                  <p className="flex flex-wrap items-center gap-x-8 gap-y-4 text-10">
                    {services.map(({ id, name }, index) => (
                      <span key={id} className="flex items-center gap-8">
                        {index > 0 && <UprightLine />}
                        {name}
                      </span>
                    ))}
                  </p>
                </div>
              </li>
            ))}
          </ul>
        ) : (
          <p>Tidak ada data</p>
        )}
      </Block>
    </>
  );
}

/**
 * The title is both the visible heading and the accessible name of the section. The line is drawn
 * above the content, so the first block is also set apart from whatever precedes it.
 */
const Block = ({ title, children }: { title: string; children: ReactNode }) => (
  <section aria-label={title}>
    <DividerLine />
    <div className="flex flex-col gap-10 p-16 text-12 text-ink-300 leading-135">
      <h2 className="font-semibold text-14 text-ink">{title}</h2>
      {children}
    </div>
  </section>
);
