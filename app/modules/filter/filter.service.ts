/*
 * Fetches the conditions that products can have and parses them into models; errors from the
 * request or the parsing pass to the caller.
 */
import { apiGet } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { BaseListModel } from "@/core/paging";
import { ConditionModel } from "./filter.model";

export async function getConditionList(signal: AbortSignal): Promise<readonly ConditionModel[]> {
  const response = await apiGet("/ref_product_condition", { headers: publicHeaders, signal });
  return response.data(ConditionsModel).data;
}
const ConditionsModel = BaseListModel(ConditionModel);
