/*
 * Plays a server that carries out a change but loses its answer, and checks that the profile ends
 * up with the server's value. The mocked `send` keeps the setting and the number of answers still
 * to be lost.
 */
import { expect, test, vi } from "vitest";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { showFailure } from "@/ui/popups/showFailure";
import { NotificationSettingBloc, NotificationSettingEvent } from "./notificationSetting.bloc";

vi.mock("@/platform/http");
vi.mock("@/services/productAlerts", () => ({ followProducts: async () => {} }));
vi.mock("@/ui/popups/showFailure");

test("shows the server's setting after a change whose outcome was unknown", async () => {
  let isOn = 1;
  // A POST sets this to 2, so its own answer and that to the next request fail, and later ones
  // succeed. Falling below 0 before the POST does no harm.
  let lost = 0;
  vi.mocked(send).mockImplementation(async ({ method }) => {
    if (method === "POST") {
      isOn = 0;
      lost = 2;
    }
    if (lost-- > 0) throw new NetworkError();
    return jsonResponse({ success: true, data: { id: 1, is_post_notification: isOn } });
  });
  await session.begin("token");
  const profile = read(ProfileBloc);
  const shown = () => valueIn(profile.state.user)?.isPostNotification;
  // Without this wait, the 0 at the end would not prove a change.
  await vi.waitUntil(() => shown() === 1);
  const change = { notification: "isPostNotification", isOn: false } as const;
  await read(NotificationSettingBloc).add(NotificationSettingEvent.setNotification(change));
  expect(showFailure).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(shown()).toBe(0));
});
