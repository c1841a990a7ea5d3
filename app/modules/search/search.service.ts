/*
 * Loads the popular searches with the public headers and parses the response into
 * `ProductSearchModel` records, under the caller's abort signal.
 */
import { apiGet } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { ProductSearchModel } from "./search.model";

export async function fetchPopularSearch(signal: AbortSignal): Promise<readonly ProductSearchModel[]> {
  return (await apiGet("/feed/search/most", { headers: publicHeaders, signal })).data(
    list(ProductSearchModel, { required: true }),
  );
}
