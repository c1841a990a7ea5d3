/*
 * Checks which buttons and menu entries `cardActionsOf` offers, by list, review status, stock and
 * type. A second test covers the extra button for missing photos.
 */
import { expect, test } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import { cardActionsOf } from "./cardActions";

/**
 * Rows spread this product and change one field, so each shows the effect of that field alone.
 */
const live = { stReview: "approve", stock: 3 };
// Columns: list, product fields, buttons, menu. A product with a request to answer that is also
// sold out gets both sets, the answer first. Unknown stock counts as sold out here, unlike on the
// buyer's page.
test.each([
  ["drafts", { stReview: "draft" }, "edit", "delete"],
  ["posted", live, "view downprice", "weight stock markAsSold"],
  ["posted", { ...live, type: "account_item" }, "view downprice", "stock markAsSold"],
  ["posted", { ...live, stock: 0 }, "view repost", "sales"],
  ["posted", { ...live, stock: null }, "view repost", "sales"],
  ["posted", { stReview: "inactive", stock: 3 }, "view repost", ""],
  ["posted", { stReview: "change", stock: 3 }, "respond", ""],
  ["posted", { stReview: "change", stock: 0 }, "respond view repost", "sales"],
  ["posted", { stReview: "appeal", stock: 3 }, "", ""],
  ["submitted", { stReview: "change", stock: 0 }, "respond", ""],
  ["submitted", { stReview: "return", stock: 1 }, "fix", ""],
  ["submitted", { stReview: "inactive", stock: 1 }, "view repost", ""],
  ["submitted", live, "", ""],
] as const)(
  "in the list '%s', a product with %o has the buttons '%s' and the menu '%s'",
  (list, product, buttons, menu) => {
    const offered = cardActionsOf(ProductModel({ id: 1, ...product }), list);
    // Joined into strings, the actions are compared in order too; an empty string means no
    // actions.
    expect([offered.buttons.join(" "), offered.menu.join(" ")]).toEqual([buttons, menu]);
  },
);

test("offers to upload missing photos of products in review or on sale, not of returned or expired products", () => {
  const states = ["request", "approve", "change", "return", "decline", "expired"];
  // Filtering keeps the order of `states`, so the expected list follows it.
  const lacking = states.filter((stReview) => {
    const product = ProductModel({ id: 1, stReview, stock: 1 });
    return cardActionsOf(product, "submitted", { lacksPhotos: true }).buttons.includes("photos");
  });
  expect(lacking).toEqual(["request", "approve", "change"]);
});
