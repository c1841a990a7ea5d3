/*
 * Draws one tier as a card for the carousel. The position in `tiers` gives the name, and with it
 * the icon and the gradient, while the model compares that position with the user to get the
 * standing. The standing then decides what is added: points and progress on the current tier, a
 * lock on a locked one, and neither otherwise.
 */
import OpenIcon from "icon:caret-right";
import LockIcon from "icon:lock-simple";
import type { UserModel } from "@/modules/profile/profile.model";
import { standingOf, tiers, wordsOf } from "../../membership.model";
import { tierIcon } from "../../tierIcons";
import { openPointsHistory, pointsText } from "./Points";
import { TierTerms } from "./TierTerms";

/**
 * Looked up by tier name without a fallback, so a tier that is added to the model needs a gradient
 * here too.
 */
const grounds = {
  Silver: "from-[#5b6068] to-[#a6adb6]",
  Gold: "from-[#8a6420] to-[#d9a441]",
  Diamond: "from-[#125a94] to-[#3aa5f5]",
  "Priority X": "from-[#1b1f3b] to-[#7a3350]",
};

/** A tier with its conditions, and whether the member has reached it. */
export function MembershipTierCard({ tier, user }: { tier: number; user: UserModel }) {
  // `tier` is a position in `tiers`, not a level. A position outside the list shows the first
  // tier.
  const about = tiers[tier] ?? tiers[0];
  const TierIcon = tierIcon(about.name);
  const standing = standingOf(tier, user);
  // The terms can contain markup, which is why they go through `TierTerms` below and not straight
  // into the card.
  const { terms } = wordsOf(about, user);
  return (
    <article
      className={`mx-4 flex h-full min-h-190 flex-col gap-12 overflow-hidden rounded-8 bg-gradient-to-br p-16 text-12 text-white leading-135 ${grounds[about.name]}`}
    >
      <header className="flex items-center gap-8">
        <TierIcon className="size-30" />
        <h2 className="min-w-0 flex-1 font-semibold text-16">{about.name} Membership</h2>
        {standing === "current" && (
          <button
            type="button"
            onClick={openPointsHistory}
            className="flex items-center gap-4 rounded-full bg-white/30 px-10 py-4 font-medium"
          >
            {pointsText(user.point)}
            <OpenIcon className="size-12" />
          </button>
        )}
      </header>
      {standing === "current" && <Progress tier={tier} share={user.membershipProgress ?? 0} />}
      <div className="mt-auto flex items-center gap-12 rounded-8 border border-white/50 bg-white/20 px-12 py-10">
        {standing === "locked" && <LockIcon className="size-32 shrink-0" />}
        <div className="flex min-w-0 flex-1 flex-col">
          {standing === "locked" && <b className="font-semibold">Locked!</b>}
          <TierTerms text={terms} />
        </div>
      </div>
    </article>
  );
}

/** Shows the progress towards the next tier. */
function Progress({ tier, share }: { tier: number; share: number }) {
  // The last tier has no successor, so the bar names that tier itself.
  const next = tiers[tier + 1] ?? tiers[tier];
  const NextIcon = tierIcon(next?.name);
  // `share` is a percentage. Limiting it keeps the bar inside its track: 130 becomes 100, and -5
  // becomes 0. The width keeps fractions, while the value for screen readers is rounded, so 62.4
  // is drawn as 62.4% and announced as 62.
  const filled = Math.min(100, Math.max(0, share));
  return (
    <div className="flex flex-col gap-6">
      <span className="flex items-center gap-4 self-end font-medium">
        {next?.name}
        <NextIcon className="size-24" />
      </span>
      <span
        role="progressbar"
        aria-label={`Menuju ${next?.name}`}
        aria-valuenow={Math.round(filled)}
        className="h-6 overflow-hidden rounded-full bg-[#e6eff7]"
      >
        <span className="block h-full rounded-full bg-success" style={{ width: `${filled}%` }} />
      </span>
    </div>
  );
}
