/*
 * Fetches lists of locations from two endpoints that differ only in their path; `getLocations`
 * holds the shared request, headers and reading of the reply.
 */
import { apiGet } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { LocationCategoryModel } from "./location.model";

/** Loads the parts of the country with the most products. */
export const getTopLocationCategory = (signal: AbortSignal) => getLocations("/feed/search_top_by_location", signal);
export const getOtherCategory = (signal: AbortSignal) => getLocations("/feed/search_other_by_location", signal);

/**
 * The fallback gives callers an empty list rather than null when the reply holds no list.
 */
async function getLocations(path: string, signal: AbortSignal): Promise<readonly LocationCategoryModel[]> {
  return (await apiGet(path, { headers: publicHeaders, signal })).data(list(LocationCategoryModel, { or: [] }));
}
