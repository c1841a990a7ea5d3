/*
 * Builds the filter sheet from the sections that a page asks for. `FilterSheet` holds one
 * `FilterChoice` as a draft; the sections read it and send partial changes back, and nothing
 * reaches the list until the user applies the draft. Conditions and cities come from `FilterBloc`,
 * while the other options are fixed tables in the code. A price range that is the wrong way round
 * blocks applying.
 */
import StarIcon from "icon:star-fill";
import { type ReactNode, useState } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { cityDisplayName } from "@/modules/region/region.model";
import { Button } from "@/ui/buttons/Button";
import { SelectableChip } from "@/ui/buttons/SelectableChip";
import { TextLink } from "@/ui/buttons/TextLink";
import { TextField } from "@/ui/fields/TextField";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame } from "@/ui/popups/sheet";
import { FilterBloc, FilterEvent } from "../../filter.bloc";
import type { ConditionModel } from "../../filter.model";
import { choiceIn, type FilterChoice, isNarrowed, isReordered } from "../../filterChoice";
import { type FeedRequest, feedFilters, shippingFilters, storeTypeFilters } from "../../productQuery";
import { quickPicks } from "../../quickPicks";
import { pickCities } from "./CityPickerSheet";

interface FilterSheetProps {
  /** The sections of the sheet, from top to bottom. */
  sections: readonly FilterSection[];
  /** The request of the visible list. */
  request: FeedRequest | null;
  /**
   * Receives the complete choice. Filters whose section isn't on this sheet keep the values from
   * the request.
   */
  onApply: (choice: FilterChoice) => void;
  /**
   * The draft isn't cleared here, so the caller has to reset the request and close the sheet.
   */
  onReset: () => void;
}

/** The filter sheet. It opens with the list's current filters; changes take effect when the user applies them. */
export function FilterSheet({ sections, request, onApply, onReset }: FilterSheetProps) {
  // Read from the request once, on opening, so a later change of the request doesn't overwrite
  // what the user has entered.
  const [choice, setChoice] = useState(() => choiceIn(request));
  // Merges into the latest draft, so two changes before the next render don't undo each other.
  const change = (changes: Partial<FilterChoice>) => setChoice((last) => ({ ...last, ...changes }));
  // The problem is derived from the draft on each render. `isReady` is asked again on the press,
  // and `onApply` runs only if it agrees.
  const { form, errors, isReady } = useFormCheck({ price: priceProblem(choice) });
  // "Reset" depends on the request, not on the draft: it appears when the visible list is filtered
  // or sorted, and stays hidden while the user merely tries options.
  return (
    <SheetFrame
      title="Filter"
      action={
        (isNarrowed(request) || isReordered(request)) && (
          <TextLink standalone onPress={onReset}>
            Reset
          </TextLink>
        )
      }
      footer={<Button label="Tampilkan Produk" onPress={() => isReady() && onApply(choice)} />}
    >
      <div ref={form} className="flex flex-col gap-20 pb-12">
        {sections.map((section) => {
          // Hides the layout component `Section` further down; here it is the view for this key.
          // The components in `views` are constant, so a section keeps its own state between
          // renders.
          const Section = views[section];
          return (
            <Section
              key={section}
              choice={choice}
              change={change}
              isCertified={!!request?.isCertified}
              priceProblem={errors.price}
            />
          );
        })}
      </div>
    </SheetFrame>
  );
}

/**
 * The sections share these props so that one loop can render them, though some props matter to a
 * single section.
 */
interface SectionProps {
  choice: FilterChoice;
  /**
   * Takes just the changed fields; the rest of the draft stays.
   */
  change: (changes: Partial<FilterChoice>) => void;
  /** Whether the list shows products of certified stores, whose condition is simply new or used. */
  isCertified: boolean;
  priceProblem?: string;
}

/**
 * The page table in `openFilterSheet` is checked against these names, so a new section needs an
 * entry in `views` first.
 */
export type FilterSection = keyof typeof views;
/**
 * Can refer to the components below because function declarations are hoisted.
 */
const views = {
  condition: Conditions,
  sort: Orders,
  location: Cities,
  price: Prices,
  shipping: Deliveries,
  storeType: StoreTypes,
  rating: Rating,
};

/**
 * Shows one chip for each condition. A tap replaces the chosen condition, and a second tap on the
 * same chip keeps it.
 */
function Conditions({ choice, change, isCertified }: SectionProps) {
  const [conditions, filter] = useBloc(FilterBloc, (state) => state.conditions);
  // While the list is loading or has failed, there is no length to compare, so the section stays
  // to show the skeleton or the retry. It vanishes only for a loaded, empty list. A retry loads
  // the cities again as well, since both lists start with the same event.
  if (valueIn(conditions)?.length === 0) return null;
  return (
    <Section title="Kondisi">
      <LoadedView
        of={conditions}
        retry={() => filter.add(FilterEvent.started())}
        skeleton={<WaitingChips />}
        failure="section"
      >
        {(all) =>
          (isCertified ? all.filter(isCertifiedCondition) : all).map((condition) => (
            <SelectableChip
              key={condition.id}
              label={isCertified ? certifiedLabel(condition) : condition.name}
              selected={condition.id === choice.conditionId}
              onPress={() => change({ conditionId: condition.id })}
            />
          ))
        }
      </LoadedView>
    </Section>
  );
}
const isCertifiedCondition = ({ id }: ConditionModel) => id === 1 || id === 2;
/**
 * Ids other than 2 give "Baru", which relies on the list being reduced to ids 1 and 2 beforehand.
 */
const certifiedLabel = ({ id }: ConditionModel) => (id === 2 ? "Bekas" : "Baru");

/**
 * Chips store the server key, not the name of the order: "Harga Terendah" sets "lowprice". The
 * recommendation order has an empty label and so gets no chip; a list in that order opens with
 * none selected.
 */
function Orders({ choice, change }: SectionProps) {
  return (
    <Section title="Urutkan">
      {Object.values(feedFilters)
        .filter(({ label }) => label)
        .map(({ label, key }) => (
          <SelectableChip
            key={key}
            label={label}
            selected={key === choice.sort}
            onPress={() => change({ sort: key })}
          />
        ))}
    </Section>
  );
}

/**
 * Works with two lists of ids: `chosen` is the filter itself, and `picked` decides which chips are
 * offered and in what order. A tap on a chip changes just `chosen`, while saving in the city
 * picker changes both.
 */
function Cities({ choice, change }: SectionProps) {
  const [cities, filter] = useBloc(FilterBloc, (state) => state.locations);
  // Empty until the cities have loaded, which also hides the link to the full picker.
  const all = valueIn(cities) ?? [];
  const chosen = choice.cityIds ?? [];
  // separate from `chosen`, so that a city keeps its place when it is deselected
  const [picked, setPicked] = useState(chosen);
  const choose = (cityIds: readonly number[]) => change({ cityIds });
  const pick = async () => {
    // The picker works with models, so the chosen ids are looked up in the full list first. An id
    // that isn't in that list is lost once the user saves.
    const found = await pickCities(
      all,
      all.filter(({ id }) => id !== null && chosen.includes(id)),
    );
    // The picker was closed without saving, so chips and filter stay as they are.
    if (!found) return;
    // A filter by city needs an id, so cities without one are dropped.
    const ids = found.map(({ id }) => id).filter((id) => id !== null);
    // Moves the newly picked cities to the front of the chips, where the user can see and deselect
    // them.
    setPicked(ids);
    choose(ids);
  };
  // Has to come after the hooks above, because React needs the same hooks in each render.
  if (valueIn(cities)?.length === 0) return null;
  return (
    <Section
      title="Lokasi"
      action={
        all.length > 0 && (
          <TextLink standalone onPress={pick}>
            Lihat Semua
          </TextLink>
        )
      }
    >
      <LoadedView
        of={cities}
        retry={() => filter.add(FilterEvent.started())}
        skeleton={<WaitingChips />}
        failure="section"
      >
        {() =>
          quickPicks(all, picked)
            .slice(0, 6)
            .map((city) => {
              const id = city.id ?? 0;
              // Removing the id and comparing lengths tells whether it was chosen. With [1, 4]
              // chosen, a tap on 4 leaves [1], which is shorter and becomes the new choice; a tap
              // on 7 leaves [1, 4], so the choice becomes [1, 4, 7].
              const others = chosen.filter((other) => other !== id);
              const isChosen = others.length < chosen.length;
              return (
                <SelectableChip
                  key={id}
                  label={cityDisplayName(city)}
                  selected={isChosen}
                  onPress={() => choose(isChosen ? others : [...others, id])}
                />
              );
            })
        }
      </LoadedView>
    </Section>
  );
}

/**
 * Null and 0 both mean no limit, so prices are compared only if both are set. 100000 to 50000
 * gives the message; 100000 with an empty maximum, or two equal prices, doesn't.
 */
const priceProblem = ({ minPrice, maxPrice }: FilterChoice) =>
  minPrice && maxPrice && minPrice > maxPrice ? "Harga terendah tidak boleh melebihi harga tertinggi." : undefined;

/** The fields for the lowest and highest price. An empty field means no limit. */
function Prices({ choice: { minPrice, maxPrice }, change, priceProblem }: SectionProps) {
  // Both fields get the error, but its text is switched off there and shown once below them.
  const field = {
    kind: "currency",
    compact: true,
    prefix: "Rp",
    errorText: priceProblem,
    showErrorText: false,
  } as const;
  // A limit of null or 0 appears as an empty field. Clearing a field stores `Number("")`, which is
  // 0 and again means no limit.
  return (
    <Section title="Harga">
      <div className="grid w-full grid-cols-[minmax(0,1fr)_auto_minmax(0,1fr)] items-center gap-8">
        <TextField
          {...field}
          hint="Terendah"
          value={String(minPrice || "")}
          onChange={(digits) => change({ minPrice: Number(digits) })}
        />
        -
        <TextField
          {...field}
          hint="Tertinggi"
          value={String(maxPrice || "")}
          onChange={(digits) => change({ maxPrice: Number(digits) })}
        />
      </div>
      {priceProblem && (
        <p role="alert" className="text-10 text-danger">
          {priceProblem}
        </p>
      )}
    </Section>
  );
}

/**
 * The choice holds the table's key, such as "reguler"; the query builders translate it to the
 * server's "economic".
 */
function Deliveries({ choice, change }: SectionProps) {
  return (
    <Section title="Pengiriman">
      {keysOf(shippingFilters).map((shipping) => (
        <SelectableChip
          key={shipping}
          label={shippingFilters[shipping].label}
          selected={shipping === choice.shipping}
          onPress={() => change({ shipping })}
        />
      ))}
    </Section>
  );
}

/**
 * One type at a time: with neither chip selected, the choice is null and the query leaves the
 * parameter out.
 */
function StoreTypes({ choice, change }: SectionProps) {
  return (
    <Section title="Jenis Toko">
      {keysOf(storeTypeFilters).map((storeType) => (
        <SelectableChip
          key={storeType}
          label={storeTypeFilters[storeType].label}
          selected={storeType === choice.storeType}
          leading={storeType === "registered" && <AssetImage path="image/verified-store.svg" height={14} />}
          onPress={() => change({ storeType })}
        />
      ))}
    </Section>
  );
}

/**
 * The single option is a minimum of four stars, stored as text like the request's field. The chip
 * is selected for any rating that isn't null, even one other than "4".
 */
function Rating({ choice, change }: SectionProps) {
  return (
    <Section title="Rating">
      <SelectableChip
        label="4 Keatas"
        selected={choice.rating !== null}
        leading={<StarIcon className="size-12 text-star" />}
        onPress={() => change({ rating: "4" })}
      />
    </Section>
  );
}

/**
 * The common frame of the sections: a heading with an optional link at its end, and a row of chips
 * or fields that wraps. The label gives the region a name for screen readers.
 */
function Section({ title, action, children }: { title: string; action?: ReactNode; children: ReactNode }) {
  return (
    <section aria-label={title} className="flex flex-col gap-10 text-12">
      <div className="flex justify-between font-medium leading-135">
        <h3>{title}</h3>
        {action}
      </div>
      <div className="flex flex-wrap gap-8">{children}</div>
    </section>
  );
}

/**
 * Six boxes, as many as the city chips shown at most, so the sheet moves little when the cities
 * arrive.
 */
const WaitingChips = () => (
  <SkeletonShimmer>
    <div className="flex flex-wrap gap-8">
      {[1, 2, 3, 4, 5, 6].map((key) => (
        <SkeletonBox key={key} height={28} className="w-96 rounded-2" />
      ))}
    </div>
  </SkeletonShimmer>
);

/** Returns the keys of a table, in the table's order. */
const keysOf = <T extends object>(table: T) => Object.keys(table) as (keyof T)[];
