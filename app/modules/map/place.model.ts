/*
 * Describes one place as the search service returns it, with the position nested under
 * `geometry.location` as `lat` and `lng`. All fields are required, and the JSON key
 * `formatted_address` is read as `formattedAddress`.
 */
import { model, type RecordOf, real, record, text } from "@/core/record";

const LocationLatLngModel = record("LocationLatLngModel", {
  lat: real({ required: true }),
  lng: real({ required: true }),
});

const LocationSearchGeometryModel = record("LocationSearchGeometryModel", {
  location: model(LocationLatLngModel, { required: true }),
});

/** A result of the search for a place by name. */
export const LocationSearchModel = record("LocationSearchModel", {
  formattedAddress: text({ required: true }),
  geometry: model(LocationSearchGeometryModel, { required: true }),
  name: text({ required: true }),
});
export type LocationSearchModel = RecordOf<typeof LocationSearchModel>;
