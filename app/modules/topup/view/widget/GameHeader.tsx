/*
 * Draws the top of a game's page: picture, name, shortened description, badges and instruction. It
 * also has the placeholder for the time before the category is loaded. Badges and instruction are
 * left out if there are none, while a missing name or description becomes "-". `Description`
 * measures its own paragraph to find out whether it needs a link to the rest.
 */
import { useLayoutEffect, useRef, useState } from "react";
import { TextLink } from "@/ui/buttons/TextLink";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { Skeleton } from "@/ui/loading/Skeleton";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { categoryPictureUrl } from "../../TopupCategoryCard";
import type { VoucherTopupCategoryModel } from "../../topup.model";

/** Describes the game and how its top-up or voucher works. */
export function GameHeader({ category }: { category: VoucherTopupCategoryModel }) {
  const { name, image, description, badges, instruction } = category;
  // The row of badges cancels the side padding with a negative margin and adds it again inside, so
  // badges can scroll up to the edge. Labels are the keys of that list, so they must differ within
  // a game.
  return (
    <div className="flex flex-col gap-16 p-16">
      <div className="flex gap-12">
        <NetworkImageView url={categoryPictureUrl(image)} className="h-68 w-101 rounded-8" />
        <div className="flex min-w-0 flex-1 flex-col gap-8">
          <h2 className="font-bold text-14 leading-135">{name ?? "-"}</h2>
          <Description text={description ?? "-"} />
        </div>
      </div>
      {badges.length > 0 && (
        <ul className="-mx-16 scrollbar-none flex gap-8 overflow-x-auto px-16">
          {badges.map(({ icon, label }) => (
            <li key={label} className="flex h-28 shrink-0 items-center gap-4 rounded-8 bg-surface px-8 text-10">
              {icon && (
                <NetworkImageView url={marketplacePictureUrl(`master/images${icon}`)} className="size-16 rounded-2" />
              )}
              {label}
            </li>
          ))}
        </ul>
      )}
      {instruction && (
        <SideStatusCard type="custom" backgroundColor="#3a70c50f" sideColor="var(--color-brand)">
          <h3 className="font-bold">{instruction.title ?? "-"}</h3>
          <p className="mt-4 line-clamp-3 text-grey-mid">{instruction.description ?? "-"}</p>
        </SideStatusCard>
      )}
    </div>
  );
}

/** The placeholder while the game loads, with the name and picture of the tapped card. */
export const WaitingGame = ({ name, image }: Pick<VoucherTopupCategoryModel, "name" | "image">) => (
  <>
    <div className="flex gap-12 px-16 pt-16">
      <NetworkImageView url={categoryPictureUrl(image)} className="h-68 w-101 rounded-8" />
      <h2 className="font-bold text-14 leading-135">{name ?? "-"}</h2>
    </div>
    <Skeleton preset="cardList" count={4} cardHeight={90} />
  </>
);

/** Shows only the first two lines of a text that is longer than three, with a link to the rest. */
function Description({ text }: { text: string }) {
  // Must start as false, because the measurement below needs the cut at three lines.
  const [isLong, setLong] = useState(false);
  const [expanded, setExpanded] = useState(false);
  const paragraph = useRef<HTMLParagraphElement>(null);
  // measured after the first render, while the text is cut to three lines
  useLayoutEffect(() => {
    const { scrollHeight = 0, clientHeight = 0 } = paragraph.current ?? {};
    // A layout effect runs before the browser paints, so the change from three lines to two isn't
    // seen.
    setLong(scrollHeight > clientHeight + 1);
  }, []);
  // `expanded` comes first and removes the limit. A long text is cut to two lines, which leaves
  // the place of the third for the link; a text of up to three lines is shown whole, without a
  // link.
  const clamp = expanded ? "" : isLong ? "line-clamp-2" : "line-clamp-3";
  return (
    <div className="text-12 leading-135">
      <p ref={paragraph} className={`text-ink-300 ${clamp}`}>
        {text}
      </p>
      {isLong && (
        <span className="text-brand">
          <TextLink standalone onPress={() => setExpanded(!expanded)}>
            {expanded ? "Baca Lebih Sedikit" : "Selengkapnya"}
          </TextLink>
        </span>
      )}
    </div>
  );
}
