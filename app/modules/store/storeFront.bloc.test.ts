/*
 * Loads two pages of a store's showcases and checks that a refresh brings back both.
 */
import { expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { openMarket } from "@/marketForTests";
import { StoreFrontBloc, StoreFrontEvent } from "./storeFront.bloc";

test("keeps all loaded pages of showcases when the list is refreshed", async () => {
  await openMarket();
  const bloc = new StoreFrontBloc({ storeId: 1 });
  const showcases = () => valueIn(bloc.state.listShowcase)?.length ?? 0;
  await vi.waitUntil(showcases);
  const first = showcases();
  await bloc.add(StoreFrontEvent.getNextShowcases());
  const all = showcases();
  await bloc.add(StoreFrontEvent.refresh({ list: "showcases" }));
  // Proves that the second page added showcases; otherwise, the next check would also pass for a
  // refresh that loads only page 1.
  expect(all).toBeGreaterThan(first);
  expect(showcases()).toBe(all);
});
