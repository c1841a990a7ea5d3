import { apiGet } from "@/core/api";
import { debugLog } from "@/core/log";
import { WhatsNewModel } from "./navigation.model";

/** None when there is no news or it can't be had; nobody has to wait or worry for it. */
export async function getWhatsNew(signal: AbortSignal): Promise<WhatsNewModel | null> {
  try {
    return WhatsNewModel.fromJson((await apiGet("/home/whats_new", { signal })).envelope.data);
  } catch (error) {
    debugLog(`error ${error}`, "BottomNavigationServiceError-GetWhatsNew");
    return null;
  }
}
