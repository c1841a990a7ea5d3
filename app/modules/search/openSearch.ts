import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { SearchBloc, SearchEvent } from "./search.bloc";

/** Opens the search through the whole marketplace. */
export function openSearch() {
  read(SearchBloc).add(SearchEvent.setStoreId({}));
  pushNamedRoute("search");
}
