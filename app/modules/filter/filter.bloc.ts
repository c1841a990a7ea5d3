import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import type { FeedFilter, FilterPageEnum, ShippingFilter, StoreTypeFilter } from "../feed/feedQuery";
import type { CityModel } from "../region/region.model";
import { getCities } from "../region/region.service";
import type { ConditionModel } from "./filter.model";
import { getConditionList } from "./filter.service";

export const FilterEvent = events<{
  started: void;
  /** The kind of page that now uses the sheets. */
  setFilterPageEnum: { filterPageEnum: FilterPageEnum };
  /** A sort alone clears the other three. */
  setSorting: {
    sorting: FeedFilter;
    shippingFilter?: ShippingFilter | null;
    storeTypeFilter?: StoreTypeFilter | null;
    rating?: string | null;
  };
  /** Neither of both resets every choice. */
  setIsFiltered: { isFiltered: boolean; isSorted: boolean };
  setMinPrice: { minPrice: number };
  setMaxPrice: { maxPrice: number };
  setSelectedLocations: { selectedLocations: readonly CityModel[] };
  setCondition: { condition: ConditionModel };
}>("FilterEvent");

export const FilterState = record("FilterState", {
  selectedLocations: value<readonly CityModel[]>([]),
  selectedConditions: value<ConditionModel | null>(null),
  isFiltered: value(false),
  isSorted: value(false),
  sorting: value<FeedFilter>("newest"),
  shippingFilter: value<ShippingFilter | null>(null),
  storeTypeFilter: value<StoreTypeFilter | null>(null),
  /** In rupiah; 0 is no bound. */
  minPrice: value<number | null>(null),
  maxPrice: value<number | null>(null),
  rating: value<string | null>(null),
  isLoadingLocation: value(true),
  locations: value<readonly CityModel[]>([]),
  conditions: value<readonly ConditionModel[]>([]),
  /** Cities to pick at a glance; those chosen last come first. */
  defaultLocations: value<readonly CityModel[]>([]),
  filterPageEnum: value<FilterPageEnum>("feeds"),
});
export type FilterState = RecordOf<typeof FilterState>;

/** What has been chosen in the filter and sort sheets, on whichever page. */
export class FilterBloc extends Bloc<EventOf<typeof FilterEvent>, FilterState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => this.load(work)),
    setFilterPageEnum: ({ filterPageEnum }, { emit }) => {
      const { isLoadingLocation, locations, conditions } = this.state;
      if (!isLoadingLocation && !(locations.length && conditions.length)) this.add(FilterEvent.started());
      if (filterPageEnum === this.state.filterPageEnum) return;
      emit(
        this.state.copyWith({ filterPageEnum, isFiltered: false, sorting: "newest", minPrice: null, maxPrice: null }),
      );
    },
    setSorting: ({ sorting, shippingFilter = null, storeTypeFilter = null, rating = null }, { emit }) =>
      emit(this.state.copyWith({ sorting, shippingFilter, storeTypeFilter, rating })),
    setIsFiltered: ({ isFiltered, isSorted }, { emit }) => {
      if (isFiltered || isSorted) return emit(this.state.copyWith({ isFiltered, isSorted }));
      const { isLoadingLocation, locations, conditions, filterPageEnum } = this.state;
      const defaultLocations = locations.filter(isDefaultCity);
      emit(FilterState({ isLoadingLocation, locations, conditions, filterPageEnum, defaultLocations }));
    },
    setMinPrice: ({ minPrice }, { emit }) => emit(this.state.copyWith({ minPrice })),
    setMaxPrice: ({ maxPrice }, { emit }) => emit(this.state.copyWith({ maxPrice })),
    setSelectedLocations: ({ selectedLocations }, { emit }) => {
      const shown = this.state.defaultLocations;
      const others = selectedLocations.filter((city) => !shown.some((other) => other.equals(city)));
      emit(this.state.copyWith({ selectedLocations, defaultLocations: [...others, ...shown].slice(0, shown.length) }));
    },
    setCondition: ({ condition }, { emit }) => emit(this.state.copyWith({ selectedConditions: condition })),
  });

  constructor() {
    super(FilterState());
    this.add(FilterEvent.started());
  }

  private async load({ emit, signal }: Work<FilterState>) {
    emit(this.state.copyWith({ isLoadingLocation: true }));
    try {
      const [locations, conditions] = await Promise.all([getCities(signal), getConditionList(signal)]);
      emit(this.state.copyWith({ locations, conditions, defaultLocations: locations.filter(isDefaultCity) }));
    } finally {
      emit(this.state.copyWith({ isLoadingLocation: false }));
    }
  }
}

/** The cities of Jakarta and Tangerang. */
function isDefaultCity({ provinceId, name }: CityModel): boolean {
  const isNamed = (part: string) => !!name?.toLowerCase().includes(part);
  return (provinceId === 6 && isNamed("jakarta")) || (provinceId === 3 && isNamed("tangerang"));
}
