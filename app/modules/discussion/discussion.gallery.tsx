/*
 * Lays out the discussion widgets with made-up data, one `Piece` for each subject, so that their
 * states can be compared side by side. The preview appears four times: with questions, empty,
 * loading and failed. The retry, reply and more callbacks do nothing, while the last piece opens
 * the rules through its buttons.
 */
import { failed, there, waiting } from "@/core/loaded";
import { NetworkError } from "@/platform/http";
import { Button } from "@/ui/buttons/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { DiscussionPreview } from "./DiscussionPreview";
import { CenterDiscussionModel, DiscussionModel } from "./discussion.model";
import { DiscussionCentreRow } from "./view/widget/DiscussionCentreRow";
import { askToAcceptDiscussionRules, showDiscussionRules } from "./view/widget/DiscussionRulesSheet";
import { DiscussionThreadEntry } from "./view/widget/DiscussionThreadEntry";

/**
 * The second message is censored, so the preview must show the notice instead of "WA saya ya". The
 * thread entries reuse both samples: the first as a question, the second as a reply by the seller.
 */
const samples = [
  DiscussionModel({ id: 1, senderName: "Budi Santoso", description: "Masih ada, kak?" }),
  DiscussionModel({ id: 2, senderName: "Sari", description: "WA saya ya", isCensored: 1 }),
];

export default function Discussions() {
  return (
    <>
      <Piece name="DiscussionPreview">
        {[there(samples), there([]), waiting, failed(new NetworkError())].map((discussions, index) => (
          <DiscussionPreview key={index} productId={7} discussions={discussions} retry={() => {}} />
        ))}
      </Piece>
      <Piece name="DiscussionThreadEntry">
        {samples.map((message, index) => (
          <DiscussionThreadEntry
            key={message.id}
            message={message}
            isReply={index > 0}
            isBySeller={index > 0}
            isOwn={false}
            onReply={() => {}}
            onMore={() => {}}
          />
        ))}
      </Piece>
      <Piece name="DiscussionCentreRow">
        <DiscussionCentreRow
          discussion={CenterDiscussionModel({ senderName: "Budi", description: "Masih ada, kak?" })}
        />
      </Piece>
      <Piece name="Peraturan Diskusi">
        <Button label="Baca peraturan" onPress={showDiscussionRules} />
        <Button label="Setujui peraturan" variant="outlined" onPress={askToAcceptDiscussionRules} />
      </Piece>
    </>
  );
}
