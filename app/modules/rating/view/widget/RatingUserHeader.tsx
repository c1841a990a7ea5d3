/*
 * Draws the picture, name and totals of a rated person from the state of a rating list's bloc. On
 * the member's own page, the loaded profile takes precedence over the person named in the ratings
 * answer. A skeleton fills the place during the first load.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { formatShortNumber } from "@/ui/format/numbers";
import { takeFirstWords } from "@/ui/format/texts";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { RatingBadge } from "@/ui/products/RatingBadge";
import { RegisteredMark } from "@/ui/products/RegisteredMark";
import { RatedUserModel } from "../../rating.model";
import type { RatingListBloc } from "../../ratingList.bloc";

/** The person that the ratings are about. Other people are shown only with their first name. */
export function RatingUserHeader({ bloc, isOwn }: { bloc: RatingListBloc; isOwn: boolean }) {
  const [{ listRating, subData }] = useBloc(bloc);
  const [profile] = useBloc(ProfileBloc, (state) => state.user);
  // Without `subData` there are three cases: a waiting list shows the skeleton, a list that is
  // `there` goes on with default values, and a list in any other state shows no header.
  if (!subData && listRating.status !== "there") return listRating.status === "waiting" && <WaitingHeader />;
  // the server may send no data about a person without ratings
  const { user, totalRate, totalRateCount, totalTransaction } = subData ?? RatedUserModel();
  // Empty for other people and until the profile has loaded; the lines below then use `user`. The
  // picture also falls back on its own, so a profile without one still gets the picture from
  // `user`.
  const own = isOwn ? valueIn(profile) : null;
  // The badge gets null instead of an average when there are no ratings. For example, an average
  // of 4.5 from 12 ratings gives the badge 4.5 and puts the count in brackets after it; with 0 and
  // 0 the badge gets null and the count is left out.
  return (
    <section aria-label="Profil" className="flex items-center gap-12 px-16 pt-8 pb-12 text-12 leading-135">
      <NetworkAvatar url={own?.profilePicturePath ?? user?.picture} size={40} />
      <div className="flex min-w-0 flex-col gap-4">
        <p className="flex items-center gap-4 font-semibold">
          <span className="truncate">{(isOwn ? (own ?? user)?.name : takeFirstWords(user?.name, 1)) || "-"}</span>
          {(own ?? user)?.verificationIdentityStatus === 1 && <RegisteredMark />}
        </p>
        <p className="flex items-center gap-4 text-ink-300">
          <RatingBadge rating={totalRateCount ? totalRate : null} />
          {totalRate > 0 && `(${formatShortNumber(totalRateCount)} rating)`}
        </p>
        <p className="text-ink-300">{totalTransaction} Transaksi</p>
      </div>
    </section>
  );
}

/**
 * Uses the same padding, gap and picture size as the real header, so the content moves little when
 * it arrives.
 */
const WaitingHeader = () => (
  <SkeletonShimmer>
    <div className="flex items-center gap-12 px-16 pt-8 pb-12">
      <SkeletonBox className="size-40 rounded-full" />
      <div className="flex flex-col gap-8">
        <SkeletonBox className="h-14 w-120 rounded-8" />
        <SkeletonBox className="h-14 w-80 rounded-8" />
      </div>
    </div>
  </SkeletonShimmer>
);
