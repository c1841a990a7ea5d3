import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { NotificationCountModel } from "./notification.model";

export async function getNotificationCount(signal: AbortSignal): Promise<NotificationCountModel> {
  return (await apiGet("/notification", { version: 2, headers: authorizedHeaders, signal })).data(
    NotificationCountModel,
  );
}
