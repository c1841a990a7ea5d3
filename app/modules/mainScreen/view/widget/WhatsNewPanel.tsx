/*
 * Lays the news over the main screen when `useIsWhatsNewDue` says so, with shortened text and a
 * way to the full page. The wrapper decides whether the panel is there and runs its closing
 * animation, while `Panel` draws the content. Closing hides the panel until it is mounted again;
 * only the "Close" button also stores that this build's news was closed.
 */
import { useState } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { useBack } from "@/core/page";
import type { WhatsNewModel } from "@/modules/navigation/navigation.model";
import { ButtonPair } from "@/ui/buttons/Button";
import { ServerHtml } from "@/ui/documents/ServerHtml";
import { isMotionUnwanted } from "@/ui/motion";
import { rememberWhatsNewClosed, useIsWhatsNewDue } from "../../whatsNew";
import { WhatsNewPictures } from "./WhatsNewPictures";

/**
 * In characters: a text of 249 is shown whole, and one of 400 is cut to its first 250 plus "...".
 */
const shortText = 250;

/** If the news is due on this phone, shows it in a panel that slides down when the main screen opens. */
export function WhatsNewPanel({ news }: { news: WhatsNewModel }) {
  const isDue = useIsWhatsNewDue();
  // Goes from "in" to "out" to null, and null removes the panel. Users who don't want motion skip
  // "out", because that step waits for the end of an animation to be removed.
  const [motion, setMotion] = useState<"in" | "out" | null>("in");
  const close = () => setMotion(isMotionUnwanted() ? null : "out");
  const isShown = isDue && motion === "in";
  // Returning true uses up the press, so "back" closes the panel first. Once the panel is on its
  // way out, the press is left to other handlers.
  useBack(() => {
    if (isShown) close();
    return isShown;
  });
  if (!isDue || !motion) return null;
  // The end of the slide-in arrives here too, as animation events bubble up from the children. The
  // check of `isShown` ignores it, so only the closing animation removes the panel. `inert` blocks
  // further presses meanwhile.
  return (
    <div
      role="dialog"
      aria-label="What's New"
      data-motion={motion}
      inert={!isShown}
      onAnimationEnd={() => isShown || setMotion(null)}
      className="absolute inset-0 flex flex-col"
    >
      <Panel news={news} onClose={close} />
    </div>
  );
}

function Panel({ news, onClose }: { news: WhatsNewModel; onClose: () => void }) {
  const closeForGood = () => {
    void rememberWhatsNewClosed();
    onClose();
  };
  const readMore = () => {
    onClose();
    pushNamedRoute("whats-new");
  };
  const text = news.text ?? "";
  return (
    <>
      <button
        type="button"
        aria-label="Tutup"
        tabIndex={-1}
        onClick={onClose}
        className="absolute inset-0 lights-up cursor-default bg-black/50"
      />
      <div className="relative moves-down flex max-h-full flex-col rounded-2 bg-white pt-(--safe-top) shadow-card">
        <WhatsNewPictures images={news.image ?? []} height={240} />
        {/* biome-ignore lint/a11y/useKeyWithClickEvents lint/a11y/noStaticElementInteractions: a larger target for taps; keyboard users have "Close" */}
        <div onClick={onClose} className="min-h-0 overflow-y-auto px-16 pt-12">
          <ServerHtml
            html={text.length < shortText ? text : `${text.slice(0, shortText)}...`}
            className="text-justify text-12 text-black"
          />
        </div>
        <div className="px-16 pt-12 pb-16">
          <ButtonPair
            left={{ label: "Close", onPress: closeForGood }}
            right={{ label: "Read More", onPress: readMore }}
          />
        </div>
      </div>
    </>
  );
}
