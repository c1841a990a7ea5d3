import { failed, there, waiting } from "@/core/loaded";
import { NetworkError } from "@/platform/http";
import { Button } from "@/ui/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { DiscussionPreview } from "./DiscussionPreview";
import { DiscussionModel } from "./discussion.model";
import { askToAcceptDiscussionRules, showDiscussionRules } from "./view/widget/DiscussionRulesSheet";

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
      <Piece name="Peraturan Diskusi">
        <Button label="Baca peraturan" onPress={showDiscussionRules} />
        <Button label="Setujui peraturan" variant="outlined" onPress={askToAcceptDiscussionRules} />
      </Piece>
    </>
  );
}
