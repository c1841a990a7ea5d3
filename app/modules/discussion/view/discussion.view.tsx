/*
 * Joins the thread about a product with the area for writing in it. The page owns both blocs and
 * the question being answered: the thread sets that question, and the write area clears it. After
 * sending, the message bloc reloads the discussion bloc, so a new message reaches the thread
 * through the same state as the first load. The rules are put to the user on top of all this.
 */
import { useEffect, useRef, useState } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { DiscussionBloc, DiscussionEvent } from "../discussion.bloc";
import type { DiscussionModel } from "../discussion.model";
import { MessageBloc } from "../message.bloc";
import { DiscussedProduct } from "./widget/DiscussedProduct";
import { DiscussionRulesPanel } from "./widget/DiscussionRulesPanel";
import { askToAcceptDiscussionRules } from "./widget/DiscussionRulesSheet";
import { DiscussionThread } from "./widget/DiscussionThread";
import { WriteArea } from "./widget/WriteArea";

/** All questions and answers about one product. */
export default function ProductDiscussionPage({ product_id: productId }: { product_id: number }) {
  const bloc = usePageBloc(() => new DiscussionBloc(productId));
  const [discussed] = useBloc(bloc, (state) => state.discussed);
  // Null means that the next message is a new question.
  const [replyTarget, setReplyTarget] = useState<DiscussionModel | null>(null);
  // Created here and not in the write area, which is rendered only while the discussion has a
  // value. The typed text thus doesn't depend on that area staying mounted.
  const writing = usePageBloc(() => new MessageBloc());
  const scroller = useRef<HTMLDivElement>(null);
  const field = useRef<HTMLTextAreaElement>(null);
  const reply = (question: DiscussionModel) => {
    setReplyTarget(question);
    // Focus is set during the tap itself, since mobile browsers may not open the keyboard outside
    // a user gesture.
    field.current?.focus();
  };
  // Serves pulling down, retrying after a failure, renewal, and the update after a report.
  const load = () => bloc.add(DiscussionEvent.getDiscussionData());
  // Nothing below waits for the answer, so the page is rendered behind the sheet.
  useConsent();
  useRenewal(load, { about: "discussion", id: productId });

  // Also serves to look up the reply target by its id, so that after a reload the write area gets
  // the current question with its new answers. If the id is no longer in the list, the tapped
  // object is used, and without a target the result stays null.
  const there = valueIn(discussed);
  return (
    <>
      <AppTopBar title="Diskusi" />
      <PullToRefresh onRefresh={load} scrollRef={scroller}>
        <LoadedView of={discussed} retry={load} skeleton={<WaitingDiscussion />}>
          {({ product, discussions }) => (
            <>
              <div className="flex flex-col gap-12 px-16 pt-8">
                <DiscussedProduct product={product} />
                <DiscussionRulesPanel />
              </div>
              <DiscussionThread product={product} discussions={discussions} onReply={reply} onReported={load} />
            </>
          )}
        </LoadedView>
      </PullToRefresh>
      {there && (
        <WriteArea
          discussion={bloc}
          writing={writing}
          fieldRef={field}
          product={there.product}
          replyTarget={there.discussions.find(({ id }) => id === replyTarget?.id) ?? replyTarget}
          onStopReplying={() => setReplyTarget(null)}
          onAsked={() => scroller.current?.scrollTo({ top: 0, behavior: "smooth" })}
        />
      )}
    </>
  );
}

/** Asks the user to accept the rules, and closes the page if they refuse. */
function useConsent() {
  const page = usePage();
  // The effect depends on the page alone, so rendering again, for instance after a reload, doesn't
  // ask again.
  useEffect(() => {
    askToAcceptDiscussionRules().then((accepts) => {
      if (!accepts) page.close();
    });
  }, [page]);
}

const WaitingDiscussion = () => (
  <>
    <Skeleton preset="cardList" count={1} cardHeight={72} />
    <Skeleton preset="rows" picture="size-32 rounded-full" />
  </>
);
