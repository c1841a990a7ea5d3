import { expect, test } from "vitest";
import { ProductModel } from "../product/product.model";
import { UserModel } from "../profile/profile.model";
import { DiscussionModel } from "./discussion.model";
import { answeredName, canReply } from "./discussionRights";

const buyer = UserModel({ id: 1 });
const seller = UserModel({ id: 2, store: { id: 5 } });
const stranger = UserModel({ id: 3, store: { id: 6 } });
const question = DiscussionModel({ id: 9, storeId: 5, senderId: 1, senderName: "Sekar Pembeli" });
const answeredBy = (senderId: number, senderName: string) =>
  question.copyWith({ child: [DiscussionModel({ senderId: 8 }), DiscussionModel({ senderId, senderName })] });

test.each([
  ["its writer", question, buyer, "Anda"],
  ["the seller", question, seller, "Sekar"],
  ["a buyer whom the seller has answered", answeredBy(2, "Bagas Penjual"), buyer, "Penjual"],
  ["the seller whom a buyer has answered", answeredBy(1, "Sekar Pembeli"), seller, "Sekar"],
  ["whoever has written last", answeredBy(2, "Bagas Penjual"), seller, "Anda"],
])("names the person that %s answers (%#)", (_, thread, user, name) => expect(answeredName(thread, user)).toBe(name));

test.each([
  ["on sale", { stock: 1 }, true],
  ["without a stock", { stock: null }, true],
  ["sold, while others bid", { stock: 0, duration: new Date() }, true],
  ["sold", { stock: 0 }, false],
])("decides who can answer about a product that is %s: %o", (_, about, isOpen) => {
  const product = ProductModel({ storeId: 5, ...about });
  expect([buyer, seller, stranger, null].map((user) => canReply(question, product, user))).toEqual([
    isOpen,
    isOpen,
    false,
    false,
  ]);
  // a member without a store doesn't count as the seller of a product without a store
  expect(canReply(question, product.copyWith({ storeId: null }), UserModel({ id: 4 }))).toBe(false);
});
