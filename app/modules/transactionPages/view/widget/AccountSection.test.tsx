/*
 * Renders the section to static HTML, once as the buyer and once as the seller of the same
 * completed order, and looks for the button's label in the text.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { solutions } from "@/modules/complaint/complaintSolution";
import { AdditionalDataModel } from "@/modules/product/product.model";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { AccountSection } from "./AccountSection";

const productOrders = [TransactionModel({ tradingData: [AdditionalDataModel({ key: "email" })] })];
const refunded = { complainAction: solutions.fullRefund, totalReturnBuyer: 50_000 };

// The pair that ends each row is [buyer, seller]. In the third row the full refund is still the
// chosen solution, but a returned amount of 0 means that the account was not given back, so the
// buyer keeps access.
test.each([
  ["to the buyer", {}, [true, false]],
  ["to the seller after a full refund", refunded, [false, true]],
  ["to the buyer if nothing was refunded", { ...refunded, totalReturnBuyer: 0 }, [true, false]],
])("a completed order offers an account's login data only %s", (_, complaint, [buyer, seller]) => {
  const order = TransactionModel({ id: 1, statusTransaction: 8, productOrders, ...complaint });
  const isShownTo = (isPurchase: boolean) =>
    renderToStaticMarkup(<AccountSection shown={{ key: { id: 1, isPurchase }, order }} />).includes("Lihat Akun");
  expect([isShownTo(true), isShownTo(false)]).toEqual([buyer, seller]);
});
