/*
 * Renders the card of an estimate to static markup and checks how its fee reads when there is one
 * and when it is missing.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { AdminChatModel } from "../../adminChat.model";
import { chatMessage } from "../../chatMessage";
import { ConsignCard } from "./ConsignCard";

// The angle brackets around the expected text make it match the element's whole content, so a lone
// dash can't be confused with the minus before an amount.
test.each([
  [15_000, ">-Rp15.000<"],
  [undefined, ">-<"],
])("with the fee %s, an estimate's card contains %s", (fee, shown) => {
  const record = AdminChatModel.fromJson({
    id: 1,
    type: "estimate",
    payload: { name: "Kartu", price: 100_000, fee, estimate: 85_000 },
  });
  const message = chatMessage({ kind: "card", record });
  expect(renderToStaticMarkup(<ConsignCard message={message} isQuoted />)).toContain(shown);
});
