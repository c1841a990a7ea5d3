import { Bloc, type EventOf, events, latest } from "@/core/bloc";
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
  /**
   * A section is missing until somebody asks for it. Then it is null until its content is there; after a failure it stays
   * so, and nobody asks again before the next refresh.
   */
  sections: value<{ readonly [S in Section]?: Contents[S] | null }>({}),
});
export type ExploreState = RecordOf<typeof ExploreState>;

/** The home page, section by section. */
export class ExploreBloc extends Bloc<EventOf<typeof ExploreEvent>, ExploreState> {
  protected readonly handlers = this.define({
    /** Begins anew: what is on top of the page comes at once, all else when it is seen. */
    started: (_, { emit }) => {
      emit(ExploreState());
      for (const section of firstSections) this.add(ExploreEvent.getSection({ section }));
      if (session.isLoggedIn) this.add(ExploreEvent.getSection({ section: "needResponse" }));
    },

    getSection: latest(
      async ({ section }, { emit, signal }) => {
        const show = (content: Contents[Section] | null) =>
          emit(this.state.copyWith({ sections: { ...this.state.sections, [section]: content } }));
        // a section that was empty stays as it is: one that grew and shrank would come into view again and again
        if (!this.state.sections[section]) show(null);
        try {
          show(await load(section, signal));
        } catch (error) {
          if (dispensable.includes(section)) show([]);
          throw error;
        }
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
/** They leave no gap when they can't be had. */
const dispensable: readonly Section[] = [
  "banners",
  "needResponse",
  "brandCategories",
  "specialCategories",
  "pokemonCards",
  "topLocations",
];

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
