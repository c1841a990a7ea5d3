/*
 * Fetches the release news with the public headers. Through the signal, the bloc can cancel the
 * request.
 */
import { apiGet } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { model } from "@/core/record";
import { WhatsNewModel } from "./navigation.model";

export async function getWhatsNew(signal: AbortSignal): Promise<WhatsNewModel | null> {
  return (await apiGet("/home/whats_new", { headers: publicHeaders, signal })).data(model(WhatsNewModel));
}
