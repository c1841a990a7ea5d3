/*
 * Checks that a member without activities gets three empty lists in a loaded state, not a failure.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { ActivityBloc, ActivityEvent } from "./activity.bloc";

vi.mock("@/platform/http");

test.each([404, 200])("shows no activities when the server has none and answers with %i and null", async (status) => {
  // Answers both of the bloc's requests alike, with `success` true only for 200.
  vi.mocked(send).mockResolvedValue(jsonResponse({ success: status === 200, data: null }, status));
  const bloc = new ActivityBloc();
  await bloc.add(ActivityEvent.started());
  expect(bloc.state.activities).toMatchObject({ status: "there", value: { current: [], last7days: [], older: [] } });
});
