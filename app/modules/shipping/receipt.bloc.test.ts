import { expect, test } from "vitest";
import { valueIn } from "@/core/loaded";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { calls, openMarket, rule, signIn } from "@/marketForTests";
import { getOrder, getOrderPage, orderNumber } from "@/modules/transaction/transaction.service";
import { ReceiptBloc, ReceiptEvent } from "./receipt.bloc";
import { soldParcel } from "./sentParcels";

test.each([
  ["nothing got a response", async () => {}],
  [
    "the session has expired meanwhile",
    async () => {
      await session.end();
      await signIn("penjual@velunda.test");
    },
  ],
])("confirms a receipt number that was saved, if the seller tries again because %s", async (_, happen) => {
  await openMarket();
  const { signal } = new AbortController();
  const { items } = await getOrderPage(1, { isPurchase: false, status: "waitDelivery" }, signal);
  const key = { id: orderNumber(items.find(({ courierCode }) => courierCode === "lintas:reg")!), isPurchase: false };
  const parcel = soldParcel(await getOrder(key));
  const bloc = pageBlocForTests(() => new ReceiptBloc(parcel));
  await rule({ path: "/sale/receipt/*", times: 1, drop: true, acts: true });
  await rule({ method: "GET", path: "/sale/detail/*", times: 1, drop: true });

  const tap = () => bloc().add(ReceiptEvent.submitReceipt({ receipt: "VL123456", courier: null }));
  await tap();
  expect(bloc().state.submitting?.status).toBe("failed");
  await happen();
  await tap();
  expect(valueIn(bloc().state.submitting)).toBe("Nomor resi berhasil disimpan.");
  expect(await calls(/POST .sale.receipt/)).toBe(1);
});
