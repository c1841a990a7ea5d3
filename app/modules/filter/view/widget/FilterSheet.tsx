import StarIcon from "icon:star-fill";
import type { ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import { feedFilters, shippingFilters, storeTypeFilters } from "@/modules/feed/feedQuery";
import { cityLabel } from "@/modules/region/region.model";
import { AssetImage } from "@/ui/AssetImage";
import { Button } from "@/ui/Button";
import { SelectableChip } from "@/ui/SelectableChip";
import { SheetFrame } from "@/ui/sheet";
import { TextField } from "@/ui/TextField";
import { TextLink } from "@/ui/TextLink";
import { FilterBloc, FilterEvent } from "../../filter.bloc";
import type { ConditionModel } from "../../filter.model";
import { pickCities } from "./CityPickerSheet";

interface FilterSheetProps {
  /** In the order shown. */
  sections: readonly FilterSection[];
  isCertified: boolean;
  onApply: () => void;
  onReset: () => void;
}

/** Shows and changes what the filter bloc holds; the page that opened it decides what comes of it. */
export function FilterSheet({ sections, isCertified, onApply, onReset }: FilterSheetProps) {
  const [canReset] = useBloc(FilterBloc, ({ isFiltered, isSorted }) => isFiltered || isSorted);
  return (
    <SheetFrame
      title="Filter"
      action={
        canReset && (
          <TextLink standalone onPress={onReset}>
            Reset
          </TextLink>
        )
      }
      footer={<Button label="Tampilkan Produk" fullWidth onPress={onApply} />}
    >
      <div className="flex flex-col gap-20 pb-12">
        {sections.map((section) => {
          const Section = views[section];
          return <Section key={section} isCertified={isCertified} />;
        })}
      </div>
    </SheetFrame>
  );
}

export type FilterSection = keyof typeof views;
const views = {
  condition: Conditions,
  sort: Orders,
  location: Cities,
  price: Prices,
  shipping: Deliveries,
  storeType: StoreTypes,
  rating: Rating,
};

function Conditions({ isCertified }: { isCertified: boolean }) {
  const [{ conditions, selectedConditions }, filter] = useBloc(FilterBloc);
  const offered = isCertified ? conditions.filter(isCertifiedCondition) : conditions;
  if (!offered.length) return null;
  return (
    <Section title="Kondisi">
      {offered.map((condition) => (
        <SelectableChip
          key={condition.id}
          label={isCertified ? certifiedLabel(condition) : condition.name}
          selected={condition.equals(selectedConditions)}
          onPress={() => filter.add(FilterEvent.setCondition({ condition }))}
        />
      ))}
    </Section>
  );
}
const isCertifiedCondition = ({ id }: ConditionModel) => id === 1 || id === 2;
const certifiedLabel = ({ id }: ConditionModel) => (id === 2 ? "Bekas" : "Baru");

function Orders() {
  const [{ sorting }, filter] = useBloc(FilterBloc);
  return (
    <Section title="Urutkan">
      {keysOf(feedFilters)
        .filter((sort) => feedFilters[sort].label)
        .map((sort) => (
          <SelectableChip
            key={sort}
            label={feedFilters[sort].label}
            selected={sort === sorting}
            onPress={() => sort !== sorting && filter.add(FilterEvent.setSorting({ sorting: sort }))}
          />
        ))}
    </Section>
  );
}

function Cities() {
  const [{ locations, selectedLocations, defaultLocations }, filter] = useBloc(FilterBloc);
  if (!locations.length) return null;
  const choose = (cities: typeof selectedLocations) =>
    filter.add(FilterEvent.setSelectedLocations({ selectedLocations: cities }));
  const pick = async () => {
    const cities = await pickCities(locations, selectedLocations);
    if (cities) choose(cities);
  };
  return (
    <Section
      title="Lokasi"
      action={
        <TextLink standalone onPress={pick}>
          Lihat Semua
        </TextLink>
      }
    >
      {defaultLocations.slice(0, 6).map((city) => {
        const others = selectedLocations.filter((other) => !other.equals(city));
        const isSelected = others.length < selectedLocations.length;
        return (
          <SelectableChip
            key={city.id}
            label={cityLabel(city)}
            selected={isSelected}
            onPress={() => choose(isSelected ? others : [...others, city])}
          />
        );
      })}
    </Section>
  );
}

/** An emptied field is no bound. */
function Prices() {
  const [{ minPrice, maxPrice }, filter] = useBloc(FilterBloc);
  return (
    <Section title="Harga">
      <div className="grid w-full grid-cols-[minmax(0,1fr)_auto_minmax(0,1fr)] items-center gap-8">
        <TextField
          kind="currency"
          compact
          prefix="Rp"
          hint="Terendah"
          value={String(minPrice || "")}
          onChange={(digits) => filter.add(FilterEvent.setMinPrice({ minPrice: Number(digits) }))}
        />
        -
        <TextField
          kind="currency"
          compact
          prefix="Rp"
          hint="Tertinggi"
          value={String(maxPrice || "")}
          onChange={(digits) => filter.add(FilterEvent.setMaxPrice({ maxPrice: Number(digits) }))}
        />
      </div>
    </Section>
  );
}

function Deliveries() {
  const [{ shippingFilter }, choose] = useDemands();
  return (
    <Section title="Pengiriman">
      {keysOf(shippingFilters).map((shipping) => (
        <SelectableChip
          key={shipping}
          label={shippingFilters[shipping].label}
          selected={shipping === shippingFilter}
          onPress={() => choose({ shippingFilter: shipping })}
        />
      ))}
    </Section>
  );
}

function StoreTypes() {
  const [{ storeTypeFilter }, choose] = useDemands();
  return (
    <Section title="Jenis Toko">
      {keysOf(storeTypeFilters).map((storeType) => (
        <SelectableChip
          key={storeType}
          label={storeTypeFilters[storeType].label}
          selected={storeType === storeTypeFilter}
          leading={storeType === "registered" && <AssetImage path="image/verified-store.svg" height={14} />}
          onPress={() => choose({ storeTypeFilter: storeType })}
        />
      ))}
    </Section>
  );
}

function Rating() {
  const [{ rating }, choose] = useDemands();
  return (
    <Section title="Rating">
      <SelectableChip
        label="4 Keatas"
        selected={rating !== null}
        leading={<StarIcon className="size-12 text-star" />}
        onPress={() => choose({ rating: "4" })}
      />
    </Section>
  );
}

/** What is asked of sellers. Another order lifts it all; one demand leaves the order and the others alone. */
function useDemands() {
  const [{ sorting, shippingFilter, storeTypeFilter, rating }, filter] = useBloc(FilterBloc);
  const demands = { sorting, shippingFilter, storeTypeFilter, rating };
  const choose = (demand: Partial<typeof demands>) => filter.add(FilterEvent.setSorting({ ...demands, ...demand }));
  return [demands, choose] as const;
}

function Section({ title, action, children }: { title: string; action?: ReactNode; children: ReactNode }) {
  return (
    <section className="flex flex-col gap-10 text-12">
      <h3 className="flex justify-between font-medium leading-135">
        {title}
        {action}
      </h3>
      <div className="flex flex-wrap gap-8">{children}</div>
    </section>
  );
}

/** The names of a table in its order. */
const keysOf = <T extends object>(table: T) => Object.keys(table) as (keyof T)[];
