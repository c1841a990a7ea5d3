/*
 * Offers a logged-in member a row of shortcuts, filled from the user in `ProfileBloc`.
 * `MemberChips` handles waiting, failure and the absence of a member, so `Chips` can rely on a
 * complete user. Most chips open a route, while the leaderboard is a tab and is reached by
 * switching to it.
 */
import TrophyIcon from "icon:trophy";
import UploadIcon from "icon:upload-simple";
import type { ReactNode } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { openConsignForm } from "@/modules/consign/openConsignForm";
import { tierIcon } from "@/modules/membership/tierIcons";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { Button } from "@/ui/buttons/Button";
import { Strip } from "@/ui/content/Strip";
import { LoadedView } from "@/ui/loading/LoadedView";
import { WaitingStrip } from "@/ui/loading/WaitingStrip";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { retryHome, useHomeFailure } from "./homeFailure";

/** The member's shortcuts: to the profile, the membership, the leaderboard and the form to sell a product. */
export function MemberChips() {
  const [user] = useBloc(ProfileBloc, (state) => state.user);
  // A profile that loads without a member leaves the row empty. A failed profile comes before the
  // other failures in `useHomeFailure`, so the message then stands here and not in a section
  // further down.
  return (
    <LoadedView
      of={user}
      retry={retryHome}
      skeleton={<WaitingStrip gap={8} box="h-36 w-100 rounded-4" />}
      failure={useHomeFailure("member")}
    >
      {(member) => member && <Chips user={member} />}
    </LoadedView>
  );
}

function Chips({ user }: { user: UserModel }) {
  // `tierIcon` returns a component, not an element. The variable needs its capital letter, since
  // JSX would take a lowercase name for an HTML tag.
  const LevelIcon = tierIcon(user.level);
  return (
    <nav aria-label="Akun">
      <Strip gap={8}>
        <Chip onPress={() => pushNamedRoute("profile")}>
          <NetworkAvatar url={user.profilePicturePath} size={20} />
          <span className="max-w-120 truncate">{user.name}</span>
        </Chip>
        <Chip onPress={() => pushNamedRoute("membership")}>
          <LevelIcon className={`size-20 ${tierColors[user.level] ?? "text-grey"}`} />
          {user.level}
        </Chip>
        <Chip onPress={() => switchTab(tabIndex("leaderboard"))}>
          <TrophyIcon className="size-20" />
          {user.rankWording}
        </Chip>
        <Button
          label="Upload Produk"
          icon={UploadIcon}
          iconSize={16}
          height={36}
          onPress={() => openConsignForm(user)}
          fullWidth={false}
        />
      </Strip>
    </nav>
  );
}

/**
 * The keys must match the member's level to the letter, including the space in "Priority X". Other
 * levels fall back to grey where the icon is drawn.
 */
const tierColors: Readonly<Record<string, string>> = {
  Gold: "text-amber",
  Diamond: "text-[#35b3cc]",
  "Priority X": "text-ink",
};

function Chip({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  // The height of 36 is also that of the upload button and the waiting boxes, which keeps the row
  // level.
  return (
    <button
      type="button"
      onClick={onPress}
      className="flex h-36 items-center gap-4 rounded-4 border border-line bg-white px-8 font-medium text-12 transition-opacity active:opacity-70"
    >
      {children}
    </button>
  );
}
