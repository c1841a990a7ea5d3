import type { ProductModel } from "@/modules/product/product.model";
import { isSoldOut } from "@/modules/product/productKind";
import type { UserModel } from "@/modules/profile/profile.model";
import { ownStoreOf } from "@/modules/store/ownStore";
import { takeFirstWords } from "@/ui/format/texts";
import type { DiscussionModel } from "./discussion.model";

/** Whether messages about a product are accepted: until it is sold, or longer if others can still bid for it. */
export const isOpenToDiscussion = (product: ProductModel) => !isSoldOut(product) || product.duration !== null;

/**
 * Whether the user can reply to a message. As long as the discussion is open, the seller can reply to everybody, and
 * other members to their own messages.
 */
export function canReply({ senderId }: DiscussionModel, product: ProductModel, user: UserModel | null): boolean {
  if (!user || !isOpenToDiscussion(product)) return false;
  return isOwnStore(product.storeId, user) || (senderId !== null && senderId === user.id);
}

/** Returns how a reply addresses the last person who wrote in this thread: "Anda", "Penjual" or a first name. */
export function answeredName({ storeId, senderId, senderName, child }: DiscussionModel, user: UserModel | null) {
  const last = child?.at(-1);
  if ((last ?? { senderId }).senderId === user?.id) return "Anda";
  if (!last) return takeFirstWords(senderName ?? "", 1);
  return isOwnStore(storeId, user) ? takeFirstWords(last.senderName, 1) : "Penjual";
}

/** False for a product without a store, even if the user has no store either. */
const isOwnStore = (storeId: number | null, user: UserModel | null) =>
  storeId !== null && storeId === ownStoreOf(user)?.id;
