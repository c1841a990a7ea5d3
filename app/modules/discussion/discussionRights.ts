import { takeFirstWords } from "@/ui/format/texts";
import { isSoldOut } from "../product/bottomBar";
import type { ProductModel } from "../product/product.model";
import type { UserModel } from "../profile/profile.model";
import { ownStoreOf } from "../store/ownStore";
import type { DiscussionModel } from "./discussion.model";

/** What is sold is talked about no longer, unless others still bid for it. */
export const isOpenToDiscussion = (product: ProductModel) => !isSoldOut(product) || product.duration !== null;

/** The seller answers everybody, and others go on where they have written themselves. */
export function canReply({ senderId }: DiscussionModel, product: ProductModel, user: UserModel | null): boolean {
  if (!user || !isOpenToDiscussion(product)) return false;
  const isSeller = product.storeId !== null && product.storeId === ownStoreOf(user)?.id;
  return isSeller || (senderId !== null && senderId === user.id);
}

/** Whom an answer in this thread speaks to: the last who has written there. */
export function answeredName({ storeId, senderId, senderName, child }: DiscussionModel, user: UserModel | null) {
  const last = child?.at(-1);
  if ((last ?? { senderId }).senderId === user?.id) return "Anda";
  if (!last) return takeFirstWords(senderName ?? "", 1);
  const isSeller = storeId === (ownStoreOf(user)?.id ?? null);
  return isSeller ? takeFirstWords(last.senderName, 1) : "Penjual";
}
