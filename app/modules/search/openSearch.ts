import { pushNamedRoute } from "@/core/navigator";

/** Opens the search through the whole marketplace. */
export const openSearch = () => void pushNamedRoute("search");
