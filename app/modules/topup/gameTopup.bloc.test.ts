/*
 * Checks which answers the form shows and sends, and when the buyer can pay. The tests call
 * `answersIn` and `isReady` on states built by `chosen`, so they need neither a bloc nor a server.
 */
import { expect, test } from "vitest";
import { there } from "@/core/loaded";
import { answersIn, GameTopupState, isReady } from "./gameTopup.bloc";
import { AdditionalDatum, VoucherTopupCategoryModel, VoucherTopupProductModel } from "./topup.model";

const userId = AdditionalDatum({ label: "User ID" });
const phone = AdditionalDatum({ label: "Nomor HP", type: "phone" });
const server = AdditionalDatum.fromJson({
  label: "Server",
  type: "option",
  options: [
    { label: "Asia", value: "a" },
    { label: "Eropa", value: "e" },
  ],
});

/**
 * The category has a single product with id 7, which is also the selected one, so only `status`
 * decides whether it can be bought.
 */
const chosen = (additionalData: readonly AdditionalDatum[], told: readonly string[], status = "enabled") =>
  GameTopupState({
    category: there(
      VoucherTopupCategoryModel({ additionalData, products: [VoucherTopupProductModel({ id: 7, status })] }),
    ),
    productId: 7,
    additionalData: told,
  });

test("returns the answers in the order of the fields, each in the format of its field type", () => {
  // Spaces around an answer are cut, an option is sent as "e" but shown as "Eropa", and the phone
  // number is sent with 62 in place of its leading 0.
  const answers = answersIn(chosen([userId, server, phone], [" 8127 ", "e", "0812-3456 7890"]));
  expect(answers.map(({ sent }) => sent)).toEqual(["8127", "e", "6281234567890"]);
  expect(answers.map(({ shown }) => shown)).toEqual(["8127", "Eropa", "0812-3456 7890"]);
});

// The value "x" matches no option, so one answer remains for two fields and the top-up isn't
// ready. Without fields, a top-up is refused too, since nothing would identify the player.
test.each([
  [
    "with all answers, the buyer can pay for a top-up and for a voucher",
    chosen([userId, server], ["1", "a"]),
    { topup: true, voucher: true },
  ],
  [
    "without the last answer, the buyer can pay only for a voucher",
    chosen([userId, server], ["1", ""]),
    { topup: false, voucher: true },
  ],
  [
    "with a game server that no longer exists, the buyer can pay only for a voucher",
    chosen([userId, server], ["1", "x"]),
    { topup: false, voucher: true },
  ],
  ["without questions, the buyer can pay only for a voucher", chosen([], []), { topup: false, voucher: true }],
  ["the buyer can't pay for a disabled product", chosen([userId], ["1"], "disabled"), { topup: false, voucher: false }],
])("%s", (_, state, can) => {
  expect({ topup: isReady(state, false), voucher: isReady(state, true) }).toEqual(can);
});
