import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { NotificationCountModel } from "./notification.model";

/** Lies below the first version's address, for all that it says. */
const countsPath = "/v2/notification";

export async function getNotificationCount(signal: AbortSignal): Promise<NotificationCountModel> {
  return (await apiGet(countsPath, { headers: authorizedHeaders, signal })).data(NotificationCountModel);
}
