/*
 * Runs a `VoucherBloc` against the test market to check how applying a voucher affects an earlier
 * code lookup.
 */
import { expect, test } from "vitest";
import { openMarket } from "@/marketForTests";
import { VoucherBloc, VoucherEvent } from "./voucher.bloc";

test("counts an applied voucher as valid, even if the seller has typed a wrong code before", async () => {
  await openMarket();
  const bloc = new VoucherBloc(() => {});
  await bloc.add(VoucherEvent.checkCode({ code: "SALAH" }));
  expect(bloc.state).toMatchObject({ voucherCode: "SALAH", checked: { status: "failed" } });
  // Has to follow the failed lookup, because applying must overwrite both `voucherCode` and
  // `checked`.
  await bloc.add(VoucherEvent.submitVoucher({ code: "FEE50" }));
  expect(bloc.state).toMatchObject({ voucherCode: "FEE50", checked: { value: { code: "FEE50" } } });
});
