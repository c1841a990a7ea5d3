/*
 * Exercises the rating list against a test market, where `rule` changes the answers to chosen
 * requests. The first two tests follow the helpful mark through its immediate change, the rollback
 * after a failure and the reload that fetches the server's own mark; the last one covers a null
 * answer. The bloc loads its first page by itself, so the tests wait for that page before they
 * tap.
 */
import { expect, test, vi } from "vitest";
import { delay } from "@/core/clock";
import { isLoading, valueIn } from "@/core/loaded";
import { openMarket, rule } from "@/marketForTests";
import { showFailure } from "@/ui/popups/showFailure";
import { getOwnRatings } from "./rating.service";
import { allRatings, RatingEvent, RatingListBloc } from "./ratingList.bloc";

vi.mock("@/ui/popups/showFailure");

// The columns are the case, the mark expected in the end and the fault in the request, null for
// none. With `drop` and `acts` the server toggles the mark but its response is lost, so the
// rollback shows 0 until the reload brings 1. With `drop` alone, 0 is still right after the
// reload.
test.each([
  ["is confirmed", 1, null],
  ["gets no response", 1, { drop: true, acts: true }],
  ["doesn't reach the server", 0, { drop: true }],
])("shows the mark that the server has, and any failure, if a tap on Membantu %s", async (_, isHelp, failure) => {
  // Drops the calls counted in earlier rows, because the last line of the test expects an exact
  // number.
  vi.mocked(showFailure).mockClear();
  await openMarket();
  const bloc = new RatingListBloc((query, signal) => getOwnRatings("seller", query, signal));
  const first = () => valueIn(bloc.state.listRating)?.[0];
  await bloc.until(() => first() !== undefined);
  if (failure) await rule({ path: "/action/review/*", ...failure });

  await bloc.add(RatingEvent.onHelped({ reviewId: first()!.id! }));
  await vi.waitFor(() => expect(first()?.isHelp).toBe(isHelp));
  expect(showFailure).toHaveBeenCalledTimes(failure ? 1 : 0);
});

test("shows the mark that the server has, even if the member taps again during the reload after a failure", async () => {
  await openMarket();
  const bloc = new RatingListBloc((query, signal) => getOwnRatings("seller", query, signal));
  const first = () => valueIn(bloc.state.listRating)?.[0];
  await bloc.until(() => first() !== undefined);
  const reviewId = first()!.id!;
  await rule({ path: "/action/review/*", times: 1, drop: true, acts: true });
  // A second toggle that got through would take 100 ms, longer than the 30 ms reload, so the list
  // could end up with the mark from before it.
  await rule({ path: "/action/review/*", delay: 100 });
  await rule({ method: "GET", path: "/rating-user/*", times: 1, delay: 30 });

  const tap = bloc.add(RatingEvent.onHelped({ reviewId }));
  await bloc.until(() => isLoading(bloc.state.listRating));
  // Puts the second tap about 10 ms into the reload, which takes at least 30 ms.
  await delay(10);
  await bloc.add(RatingEvent.onHelped({ reviewId }));
  await tap;
  await bloc.until(() => !isLoading(bloc.state.listRating));
  // Asks the server afresh and compares with its answer, so the test doesn't depend on how many
  // toggles arrived.
  const { items } = await getOwnRatings("seller", { ...allRatings, page: 1 }, new AbortController().signal);
  expect(first()?.isHelp).toBe(items[0]?.isHelp);
});

test("shows an empty list when the server answers with null, because nobody has rated the member yet", async () => {
  await openMarket();
  await rule({ method: "GET", path: "/rating-user/seller", body: { success: true, data: null } });
  const bloc = new RatingListBloc((query, signal) => getOwnRatings("seller", query, signal));
  const { listRating } = await bloc.until(({ listRating }) => listRating.status !== "waiting");
  expect(listRating).toMatchObject({ status: "there", value: [] });
});
