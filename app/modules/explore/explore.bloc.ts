import { nullIfGone } from "@/core/api";
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { failureOf, follow, type Loaded } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import type { BannerModel } from "@/modules/banner/banner.model";
import type {
  BrandCategoryModel,
  RecommendedProductCategoryModel,
  SpecialCategoryModel,
} from "@/modules/category/category.model";
import { getRecommendedCategories } from "@/modules/category/category.service";
import type { LocationCategoryModel } from "@/modules/location/location.model";
import { getTopLocationCategory } from "@/modules/location/location.service";
import type { NeedResponseModel } from "@/modules/needResponse/needResponse.model";
import { getNeedResponses } from "@/modules/needResponse/needResponse.service";
import type { ProductModel } from "@/modules/product/product.model";
import { type CollectionSectionEnum, collections } from "./collections";
import {
  getBanner,
  getBrandCategories,
  getHomeProductPage,
  getLastSeenProducts,
  getMostRecentProducts,
  getPokemonCardFeed,
  getSpecialCategoryList,
} from "./explore.service";

export const ExploreEvent = events<{
  started: void;
  /**
   * A section has come into view. Loads this section and, in the lower part of the page, also the next two, unless they
   * have been requested before.
   */
  sectionSeen: { section: Section };
  getSection: { section: Section };
  /** Repeats the requests of all sections that have failed to load or to refresh. */
  retry: void;
}>("ExploreEvent");

interface Contents extends Record<CollectionSectionEnum | "lastSeen" | "mostRecents", readonly ProductModel[]> {
  banners: readonly BannerModel[];
  needResponse: readonly NeedResponseModel[];
  categories: readonly RecommendedProductCategoryModel[];
  brandCategories: readonly BrandCategoryModel[];
  specialCategories: readonly SpecialCategoryModel[];
  pokemonCards: readonly ProductModel[];
  topLocations: readonly LocationCategoryModel[];
}
export type Section = keyof Contents;

export const ExploreState = record("ExploreState", {
  /** The sections that have been requested so far. */
  sections: value<{ readonly [S in Section]?: Loaded<Contents[S]> }>({}),
});
export type ExploreState = RecordOf<typeof ExploreState>;

/**
 * The content of most sections of the home page, and of `NewUploadsSection`. Each section loads and fails on its own.
 */
export class ExploreBloc extends Bloc<EventOf<typeof ExploreEvent>, ExploreState> {
  /** All sections requested so far, beginning with `firstSections` and, for members, `personalSections`. */
  readonly #asked = new Set<Section>(session.isLoggedIn ? [...personalSections, ...firstSections] : firstSections);

  protected readonly handlers = this.define({
    /** Loads or reloads all requested sections. */
    started: () => {
      for (const section of this.#asked) this.add(ExploreEvent.getSection({ section }));
    },
    sectionSeen: ({ section }) => {
      const place = unrolledSections.indexOf(section);
      const next = place < 0 ? [section] : unrolledSections.slice(place, place + 3);
      for (const section of next) if (!this.state.sections[section]) this.add(ExploreEvent.getSection({ section }));
    },
    retry: () => {
      for (const section of this.#asked)
        if (failureOf(this.state.sections[section] ?? null)) this.add(ExploreEvent.getSection({ section }));
    },
    getSection: latest(
      ({ section }, { emit, signal }) => {
        this.#asked.add(section);
        return follow<Contents[Section]>(load(section, signal), {
          get: () => this.state.sections[section],
          set: (content) => emit(this.state.copyWith({ sections: { ...this.state.sections, [section]: content } })),
        });
      },
      { by: ({ section }) => section },
    ),
  });

  constructor() {
    super(ExploreState());
    this.add(ExploreEvent.started());
  }
}

const firstSections: readonly Section[] = [
  "banners",
  "categories",
  "brandCategories",
  "specialCategories",
  "pokemonCards",
];
/**
 * Sections for members only. They are loaded from the start: `lastSeen` is hidden while it loads, so it would never
 * come into view.
 */
const personalSections: readonly Section[] = ["needResponse", "lastSeen"];

/** The sections in the lower part of the page, from top to bottom. */
export const unrolledSections: readonly Section[] = [
  "laptop",
  "pcParts",
  "phone",
  "hobbies",
  "under20",
  "under10",
  "under5",
  "under1",
  "underHalf",
  "topLocations",
];

/**
 * Returns the sections of the lower part that the page shows: all up to the last loaded section, any failed sections
 * below it, and the next section. If the next section turns out to be empty, the following section takes its place, so
 * nothing visible moves. If nothing on the page has loaded, returns only the first section: the requests for the other
 * sections would probably fail, too.
 */
export function shownSections({ sections }: ExploreState): readonly Section[] {
  const hasLoaded = Object.values(sections).some(({ status }) => status === "there");
  if (!hasLoaded) return unrolledSections.slice(0, 1);
  const last = unrolledSections.findLastIndex((section) => sections[section]?.status === "there");
  const next = unrolledSections.findIndex((section, place) => place > last && sections[section]?.status !== "failed");
  return next < 0 ? unrolledSections : unrolledSections.slice(0, next + 1);
}

async function load(section: Section, signal: AbortSignal): Promise<Contents[Section]> {
  const request: Promise<Contents[Section]> = isCollection(section)
    ? getHomeProductPage(1, section, signal).then(({ items }) => items)
    : services[section](signal);
  // a 404 means that the marketplace no longer offers the section: it counts as empty, and is hidden
  return (await nullIfGone(request)) ?? [];
}
export const isCollection = (section: Section): section is CollectionSectionEnum => section in collections;

const services: {
  readonly [S in Exclude<Section, CollectionSectionEnum>]: (signal: AbortSignal) => Promise<Contents[S]>;
} = {
  banners: getBanner,
  needResponse: getNeedResponses,
  categories: (signal) => getRecommendedCategories(signal, { onHomePage: true }),
  brandCategories: getBrandCategories,
  specialCategories: getSpecialCategoryList,
  pokemonCards: getPokemonCardFeed,
  lastSeen: getLastSeenProducts,
  mostRecents: getMostRecentProducts,
  topLocations: getTopLocationCategory,
};
