/*
 * Checks that a receipt number is posted only once, even if the seller sends it again because the
 * first response was lost. The second try succeeds because the server already has the number.
 */
import { expect, test } from "vitest";
import { valueIn } from "@/core/loaded";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { calls, openMarket, rule, signIn } from "@/marketForTests";
import { getOrder, getOrderPage, orderNumber } from "@/modules/transaction/transaction.service";
import { ReceiptBloc, ReceiptEvent } from "./receipt.bloc";
import { soldParcel } from "./sentParcels";

test.each([
  ["a try without a response", async () => {}],
  [
    "a try without a response and an expired session",
    async () => {
      // The bloc must outlive this change of session, because its sender remembers the attempt
      // without a response.
      await session.end();
      await signIn("penjual@velunda.test");
    },
  ],
])("confirms a saved receipt number if the seller sends it again after %s", async (_, signInAgain) => {
  await openMarket();
  const { signal } = new AbortController();
  const { items } = await getOrderPage(1, { isPurchase: false, status: "waitDelivery" }, signal);
  const key = { id: orderNumber(items.find(({ courierCode }) => courierCode === "lintas:reg")!), isPurchase: false };
  const parcel = soldParcel(await getOrder(key));
  const bloc = pageBlocForTests(() => new ReceiptBloc(parcel));
  await rule({ path: "/sale/receipt/*", times: 1, drop: true, acts: true });
  // Drops one request for the order as well. `getReceipt` needs that request, and with its answer
  // the first tap could already be confirmed.
  await rule({ method: "GET", path: "/sale/detail/*", times: 1, drop: true });

  const tap = () => bloc().add(ReceiptEvent.submitReceipt({ receipt: "VL123456", courier: null }));
  await tap();
  expect(bloc().state.submitting?.status).toBe("failed");
  await signInAgain();
  await tap();
  expect(valueIn(bloc().state.submitting)).toBe("Nomor resi berhasil disimpan.");
  // The second tap must not post again.
  expect(await calls(/POST .sale.receipt/)).toBe(1);
});
