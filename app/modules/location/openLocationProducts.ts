import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { LocationBloc, LocationEvent } from "./location.bloc";
import type { LocationCategoryModel } from "./location.model";

/** The tap on a location, wherever it stands. */
export function openLocationProducts(location: LocationCategoryModel) {
  read(LocationBloc).add(LocationEvent.getLocationProduct({ location }));
  pushNamedRoute("detail-location");
}
