/*
 * Draws the header's back button, search field, shortcuts and product actions. The search field
 * depends on two sources: the loaded product gives a category, and the stack of open pages gives
 * the parameters of an earlier search. Both decide the field's label as well as what a tap on it
 * opens.
 */
import SearchIcon from "icon:magnifying-glass";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute, readLocation, readStack } from "@/core/navigator";
import { type Page, usePage } from "@/core/page";
import { wholeNumber } from "@/core/record";
import { useBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { ShareButton } from "@/modules/product/ShareButton";
import { BackButton } from "@/ui/bars/AppTopBar";
import { lineWhenScrolled } from "@/ui/bars/lineWhenScrolled";
import type { ProductBloc } from "../../product.bloc";
import { WishlistHeart } from "./WishlistHeart";

/** The header of a product's page, which stays at the top while the page scrolls. */
export function ProductTopBar({ bloc }: { bloc: ProductBloc }) {
  const page = usePage();
  const [product] = useBloc(bloc, (state) => valueIn(state.detailProduct));
  const category = product?.category;
  // A store name from an earlier search wins over the category, both in the label and in the tap,
  // which then passes no category.
  const storeName = searchBelow(page)?.get("store_name");
  // The box around the heart and the share button has a fixed width, so the search field keeps its
  // size when they appear.
  return (
    <header ref={lineWhenScrolled} className="relative z-10 shrink-0 bg-white pt-(--safe-top) text-black">
      <div className="flex h-56 items-center pr-12">
        <BackButton onPress={() => page.back()} />
        <button
          type="button"
          onClick={() => openSearch(page, storeName ? null : category)}
          className="mr-10 flex h-36 min-w-0 flex-1 items-center gap-8 rounded-6 bg-surface px-10 text-12 text-grey"
        >
          <SearchIcon className="size-18 text-black" />
          <span className="truncate">Cari di {storeName ?? category ?? "Velunda"}</span>
        </button>
        <HeaderShortcuts set="cartAlone" />
        <div className="ml-2 flex w-58 gap-2">
          {product && (
            <>
              <WishlistHeart bloc={bloc} />
              <ShareButton product={product} />
            </>
          )}
        </div>
      </div>
    </header>
  );
}

/** Returns to the search page if it lies right below this page, and otherwise opens a new search. */
function openSearch(page: Page, category: string | null | undefined) {
  // Only the page directly beneath counts here. With a search page further down, closing this page
  // would reveal some other page.
  if (pagesBelow(page).at(-1)?.name === "search") return page.close();
  const last = searchBelow(page);
  // The new search keeps the store and the certified filter of the earlier one. Without an earlier
  // search, the filter is false.
  pushNamedRoute("search", {
    initial_search: category ?? "",
    is_certified: last?.get("is_certified") === "true",
    store_id: wholeNumber(last?.get("store_id")),
    store_name: last?.get("store_name"),
  });
}

/** The parameters of the nearest search page below this page, even if other pages lie between them. */
function searchBelow(page: Page): URLSearchParams | undefined {
  const search = pagesBelow(page).findLast(({ name }) => name === "search");
  return search && readLocation(search.place.location).searchParams;
}

/**
 * For a stack of home, search and this page, the result is home and search, with the nearest page
 * last.
 */
function pagesBelow(page: Page) {
  const stack = readStack();
  return stack.slice(
    0,
    stack.findIndex(({ id }) => id === page.id),
  );
}
