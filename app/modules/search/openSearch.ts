import { pushNamedRoute } from "@/core/navigator";

/** Opens the search page for the whole marketplace. */
export const openSearch = () => void pushNamedRoute("search");
