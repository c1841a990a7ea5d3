import type { RefObject } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { ProductModel } from "@/modules/product/product.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { GrowingList } from "@/ui/GrowingList";
import type { DiscussionModel } from "../../discussion.model";
import { canReply } from "../../discussionRights";
import { DiscussionThreadEntry } from "./DiscussionThreadEntry";
import { showReportDiscussionAction } from "./showReportDiscussionAction";

interface DiscussionThreadProps {
  product: ProductModel;
  discussions: readonly DiscussionModel[];
  scrollRef: RefObject<HTMLElement | null>;
  onReply: (question: DiscussionModel) => void;
  onReported: () => void;
}

/** All questions with their answers. Whatever is done with an answer concerns its question. */
export function DiscussionThread({ product, discussions, scrollRef, onReply, onReported }: DiscussionThreadProps) {
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user) ?? null);
  if (!discussions.length) return <p className="px-16 py-32 text-center text-12 text-grey">Belum ada diskusi.</p>;
  const messages = discussions.flatMap((question) => [
    { message: question, question },
    ...(question.child ?? []).map((message) => ({ message, question })),
  ]);
  return (
    <div className="py-8">
      <GrowingList items={messages} keyOf={({ message }) => message.id} scrollRef={scrollRef} skeleton={null}>
        {({ message, question }) => (
          <DiscussionThreadEntry
            message={message}
            isReply={message !== question}
            isBySeller={message.senderId !== null && message.senderId === product.createdUserid}
            isOwn={message.senderId !== null && message.senderId === user?.id}
            onReply={canReply(message, product, user) ? () => onReply(question) : undefined}
            onMore={user ? () => showReportDiscussionAction(question, onReported) : undefined}
          />
        )}
      </GrowingList>
    </div>
  );
}
