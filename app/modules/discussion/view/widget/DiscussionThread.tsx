/*
 * Flattens questions and answers into one list, and pairs every message with its question so that
 * actions on an answer can reach it. The signed-in user and the product then decide how an entry
 * is marked and which actions it offers. A hidden live region goes through the same list and
 * announces what has arrived since the thread was mounted.
 */
import { useState } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { ProductModel } from "@/modules/product/product.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { InfiniteList } from "@/ui/lists/InfiniteList";
import type { DiscussionModel } from "../../discussion.model";
import { canReply } from "../../discussionRights";
import { DiscussionThreadEntry, writerOf } from "./DiscussionThreadEntry";
import { showReportDiscussionAction } from "./showReportDiscussionAction";

interface DiscussionThreadProps {
  product: ProductModel;
  discussions: readonly DiscussionModel[];
  onReply: (question: DiscussionModel) => void;
  onReported: () => void;
}

/** All questions with their answers. Replying to an answer, or reporting it, applies to its question. */
export function DiscussionThread({ product, discussions, onReply, onReported }: DiscussionThreadProps) {
  // Null stands for a guest or a profile that isn't loaded. Neither can reply or open the menu for
  // reporting.
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user) ?? null);
  // A question A with answers B and C, followed by a question D without answers, becomes A, B, C,
  // D. The question is paired with itself as the same object, which is how an entry is later told
  // from a reply.
  const messages = discussions.flatMap((question) => [
    { message: question, question },
    ...(question.child ?? []).map((message) => ({ message, question })),
  ]);
  // The null checks matter: without them, a message without a sender would count as the seller's
  // if the product had no createdUserid either.
  const sideOf = ({ senderId }: DiscussionModel) => ({
    isBySeller: senderId !== null && senderId === product.createdUserid,
    isOwn: senderId !== null && senderId === user?.id,
  });
  // The initialiser runs only on mount, so the highest id at that time stays the limit. With ids
  // 4, 9 and 7 it is 9, and a later message 12 is announced. The leading 0 covers an empty thread,
  // for which Math.max would otherwise return -Infinity.
  const [newest] = useState(() => Math.max(0, ...messages.map(({ message }) => message.id ?? 0)));
  return (
    <>
      {messages.length > 0 ? (
        <div className="py-8">
          <InfiniteList items={messages} keyOf={({ message }) => message.id} skeleton={null}>
            {({ message, question }) => (
              <DiscussionThreadEntry
                message={message}
                isReply={message !== question}
                {...sideOf(message)}
                onReply={canReply(message, product, user) ? () => onReply(question) : undefined}
                onMore={user ? () => showReportDiscussionAction(question, onReported) : undefined}
              />
            )}
          </InfiniteList>
        </div>
      ) : (
        <p className="px-16 py-32 text-center text-12 text-grey">Belum ada diskusi.</p>
      )}
      {/* uncensored messages that arrive while the page is open are read out, including the member's own */}
      <div role="status" aria-atomic="false" className="sr-only">
        {messages
          .filter(({ message }) => (message.id ?? 0) > newest && message.isCensored !== 1)
          .map(({ message }) => (
            <p key={message.id}>{`${writerOf(message, sideOf(message))}: ${message.description || "Foto"}`}</p>
          ))}
      </div>
    </>
  );
}
