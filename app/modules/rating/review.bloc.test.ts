/*
 * Checks that sending a review again ends in a confirmation if the server already has it, with a
 * new sign-in between the two tries.
 */
import { expect, test } from "vitest";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { openMarket, rule, signIn } from "@/marketForTests";
import { getRatingHistory } from "./rating.service";
import { ReviewBloc, ReviewEvent } from "./review.bloc";

test("confirms a review that has arrived, even if the session expires after a try without a response", async () => {
  await openMarket();
  // `rate` is 0 for an order without a rating, so 5 stars in its history can only come from this
  // test.
  const order = (await getRatingHistory("store", 1)).items.find(({ rate }) => !rate);
  const form = pageBlocForTests(() => new ReviewBloc({ orderId: order!.id!, isBuyer: false }));
  await rule({ path: "/rating-user/*", times: 1, drop: true, acts: true });
  // The next read of the history is dropped too, so the first try can't confirm the review through
  // it.
  await rule({ method: "GET", path: "/feed/review/history/*", times: 1, drop: true });
  const send = () => form().add(ReviewEvent.sendRatingProducts({ rate: 5, message: "Mantap", photos: [] }));
  await send();
  await session.end();
  await signIn("penjual@velunda.test");
  await send();
  expect(form().state.sending).toMatchObject({ status: "there", value: "Ulasan berhasil dikirim." });
});
