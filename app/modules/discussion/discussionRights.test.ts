/*
 * Checks how a reply is addressed and who may reply, with one question and a few members that both
 * tables share. Ids decide the results: member 1 asked the question, member 2 owns store 5, to
 * which it belongs, and member 3 owns another store. The cases change copies of the question or
 * build a product for that store.
 */
import { expect, test } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import { UserModel } from "@/modules/profile/profile.model";
import { DiscussionModel } from "./discussion.model";
import { answeredName, canReply } from "./discussionRights";

const buyer = UserModel({ id: 1 });
const seller = UserModel({ id: 2, store: { id: 5 } });
const stranger = UserModel({ id: 3, store: { id: 6 } });
const question = DiscussionModel({ id: 9, storeId: 5, senderId: 1, senderName: "Sekar Pembeli" });
/**
 * An unnamed answer from sender 8 comes first, so the last answer has to count. If the first one
 * did, the seller would get neither "Sekar" nor "Anda".
 */
const answeredBy = (senderId: number, senderName: string) =>
  question.copyWith({ child: [DiscussionModel({ senderId: 8 }), DiscussionModel({ senderId, senderName })] });

test.each([
  ["the member who asked", question, buyer, "Anda"],
  ["the seller", question, seller, "Sekar"],
  ["a buyer after the seller's reply", answeredBy(2, "Bagas Penjual"), buyer, "Penjual"],
  [
    "a buyer after the reply about a product without a store",
    answeredBy(2, "Bagas Penjual").copyWith({ storeId: null }),
    buyer,
    "Penjual",
  ],
  ["the seller after the buyer's reply", answeredBy(1, "Sekar Pembeli"), seller, "Sekar"],
  ["the seller after their own reply", answeredBy(2, "Bagas Penjual"), seller, "Anda"],
])("a reply by %s is addressed to $3", (_, thread, user, name) => expect(answeredName(thread, user)).toBe(name));

test.each([
  ["lets only the member who asked and the seller reply while a product is on sale", { stock: 1 }, true],
  ["lets only the member who asked and the seller reply if the stock is unknown", { stock: null }, true],
  [
    "lets only the member who asked and the seller reply while a sold product can still be bid for",
    { stock: 0, duration: new Date() },
    true,
  ],
  ["lets nobody reply after a product is sold", { stock: 0 }, false],
])("%s", (_, about, isOpen) => {
  const product = ProductModel({ storeId: 5, ...about });
  // The results follow the order of the users: the buyer matches by sender id 1 and the seller by
  // store 5, while store 6 and a guest match nothing.
  expect([buyer, seller, stranger, null].map((user) => canReply(question, product, user))).toEqual([
    isOpen,
    isOpen,
    false,
    false,
  ]);
  // a member without a store doesn't count as the seller of a product without a store
  expect(canReply(question, product.copyWith({ storeId: null }), UserModel({ id: 4 }))).toBe(false);
});
