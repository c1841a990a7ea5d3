import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { follow, type Loaded } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import type {
  BrandCategoryModel,
  RecommendedProductCategoryModel,
  SpecialCategoryModel,
} from "../category/category.model";
import { getRecommendedCategories } from "../category/category.service";
import type { LocationCategoryModel } from "../location/location.model";
import { getTopLocationCategory } from "../location/location.service";
import type { NeedResponseModel } from "../needResponse/needResponse.model";
import { getNeedResponses } from "../needResponse/needResponse.service";
import type { ProductModel } from "../product/product.model";
import { type BannerModel, type CollectionSectionEnum, collections } from "./explore.model";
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
  getSection: { section: Section };
}>("ExploreEvent");

/** What each section of the home page shows. */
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
  /** Each section as far as it is there; one that nobody has asked for is missing. */
  sections: value<{ readonly [S in Section]?: Loaded<Contents[S]> }>({}),
});
export type ExploreState = RecordOf<typeof ExploreState>;

/** The home page, section by section. */
export class ExploreBloc extends Bloc<EventOf<typeof ExploreEvent>, ExploreState> {
  /** What is on top of the page comes at once, all else when it is seen. */
  readonly #asked = new Set<Section>(session.isLoggedIn ? [...personalSections, ...firstSections] : firstSections);

  protected readonly handlers = this.define({
    /** Loads all that somebody has asked for. */
    started: () => {
      for (const section of this.#asked) this.add(ExploreEvent.getSection({ section }));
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
/** They may well be empty, so the page must know before it makes room for them. Guests have none. */
const personalSections: readonly Section[] = ["needResponse", "lastSeen"];

async function load(section: Section, signal: AbortSignal): Promise<Contents[Section]> {
  return isCollection(section) ? (await getHomeProductPage(1, section, signal)).items : services[section](signal);
}
const isCollection = (section: Section): section is CollectionSectionEnum => section in collections;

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
