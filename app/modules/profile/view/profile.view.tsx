/*
 * Shows the account page: picture, name, rating, balance and points, with menu rows below. Profile
 * and notification counts come from two separate blocs. The menu stands outside the `LoadedView`,
 * so settings stay within reach while the profile is loading, has failed or is null for a guest.
 * Pulling down and retrying take the same path, an event that makes the bloc load the profile
 * again and so renders the page anew.
 */
import SettingsIcon from "icon:gear-six";
import StarIcon from "icon:star";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { SectionBand } from "@/ui/DividerLine";
import { formatRupiah, formatShortNumber, formatThousands } from "@/ui/format/numbers";
import { LabelValueRow } from "@/ui/LabelValueRow";
import { LoadedView } from "@/ui/LoadedView";
import { MenuRow } from "@/ui/MenuRow";
import { NetworkAvatar } from "@/ui/NetworkAvatar";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { pictureUrl } from "@/ui/pictureUrl";
import { RatingBadge } from "@/ui/RatingBadge";
import { SkeletonBox, SkeletonShimmer } from "@/ui/SkeletonShimmer";
import { tapArea } from "@/ui/tapArea";
import { NotificationBloc } from "../../notification/notification.bloc";
import { ProfileBloc, ProfileEvent } from "../profile.bloc";
import type { UserModel } from "../profile.model";

/** The signed-in user, and the way to all that is his. */
export default function AccountPage() {
  const [user, bloc] = useBloc(ProfileBloc, (state) => state.user);
  // Loading and failure of the counts aren't shown here: without a value, the rating row just gets
  // no count.
  const [counts] = useBloc(NotificationBloc, (state) => valueIn(state.notifications));
  // It hands back what `add` returns, which `signedInMember` awaits for the same event, so the
  // pull gesture gets it as well. The event goes to the profile's bloc alone and doesn't ask for
  // new counts.
  const load = () => bloc.add(ProfileEvent.started());
  return (
    <>
      <AppTopBar title="Profil" />
      <PullToRefresh onRefresh={load}>
        <LoadedView of={user} retry={load} skeleton={<WaitingAccount />} failure="section">
          {(member) => member && <Account user={member} />}
        </LoadedView>
        <SectionBand />
        <div className="px-16">
          <MenuRow
            icon={StarIcon}
            title="Rating"
            count={counts?.feedRating}
            onPress={() => pushNamedRoute("pending-rating-view")}
          />
          <MenuRow icon={SettingsIcon} title="Pengaturan" onPress={() => pushNamedRoute("settings")} />
        </div>
      </PullToRefresh>
    </>
  );
}

/**
 * Rendered only for a loaded member who isn't null, so it needs no guest case of its own.
 */
function Account({ user }: { user: UserModel }) {
  // `rate`, `totalRate` and `point` fall back to 0 in the model. The other four have no such
  // fallback and may reach the components below as null.
  const { profilePicturePath, name, email, rate, totalRate, balance, point } = user;
  // Without ratings the badge gets null instead of the fallback rate 0, which would look like a
  // bad score: a total of 0 gives null, while a total of 12 with a rate of 4.5 gives 4.5. The text
  // column needs `min-w-0`, because a flex item otherwise won't shrink below its content and a
  // long name or email would push out of the row instead of being cut off.
  return (
    <section aria-label="Akun" className="flex flex-col gap-16 px-16 pt-8 pb-16">
      <div className="flex items-center gap-12">
        <NetworkAvatar url={pictureUrl(profilePicturePath)} size={44} />
        <div className="min-w-0 flex-1 leading-135">
          <p className="truncate font-semibold text-14">{name}</p>
          <p className="truncate text-12 text-ink-300">{email}</p>
          <button
            type="button"
            onClick={() => pushNamedRoute("rating-user-view")}
            className={`mt-4 flex items-center gap-4 text-12 text-ink-300 ${tapArea}`}
          >
            <RatingBadge rating={totalRate ? rate : null} />({formatShortNumber(totalRate)} rating)
          </button>
        </div>
      </div>
      <div>
        <LabelValueRow layout="spread" label="Saldo" value={formatRupiah(balance)} />
        <LabelValueRow layout="spread" label="Poin" value={`${formatThousands(point)} pts`} />
      </div>
    </section>
  );
}

/**
 * Repeats the spacing of `Account`, its avatar of size 44 and its two rows for balance and points,
 * so that little moves when the profile arrives. A change to that layout belongs here too. Being a
 * constant, it can stand below the page that uses it, since it is first read when the page
 * renders.
 */
const WaitingAccount = () => (
  <SkeletonShimmer>
    <div className="flex flex-col gap-16 px-16 pt-8 pb-16">
      <div className="flex items-center gap-12">
        <SkeletonBox className="size-44 rounded-full" />
        <div className="flex flex-col gap-6">
          <SkeletonBox className="h-14 w-120 rounded-4" />
          <SkeletonBox className="h-12 w-160 rounded-4" />
        </div>
      </div>
      <div className="flex flex-col gap-8">
        <SkeletonBox className="h-16 rounded-4" />
        <SkeletonBox className="h-16 rounded-4" />
      </div>
    </div>
  </SkeletonShimmer>
);
