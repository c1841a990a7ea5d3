import { apiGet } from "@/core/api";
import { NotificationCountModel } from "./notification.model";

/** This path is appended to the API's v1 address, although it starts with `/v2`. */
const countsPath = "/v2/notification";

export async function getNotificationCount(signal: AbortSignal): Promise<NotificationCountModel> {
  return (await apiGet(countsPath, { signal })).data(NotificationCountModel);
}
