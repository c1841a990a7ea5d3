/*
 * Asks the place search for candidates that match a text, and reads them as `LocationSearchModel`
 * records.
 */
import { apiGet } from "@/core/api";
import { list } from "@/core/record";
import { settings } from "@/core/settings";
import { LocationSearchModel } from "./place.model";

/** Searches with another company's service, so the request has none of our headers. */
export async function searchPlaces(text: string, signal: AbortSignal): Promise<readonly LocationSearchModel[]> {
  // `fields` names what the model requires, so a new field in the model must be requested here
  // too. The signal lets a search that is no longer wanted be cancelled.
  const response = await apiGet(`${settings.placesUrl}/place/findplacefromtext/json`, {
    absoluteUrl: true,
    query: {
      input: text,
      inputtype: "textquery",
      fields: "formatted_address,name,geometry",
      language: "id_ID",
      key: settings.placesKey,
    },
    signal,
  });
  return list(LocationSearchModel, { required: true }).read(response.envelope.candidates, () => undefined);
}
