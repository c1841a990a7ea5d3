/*
 * Shows a member's picture, name, email and phone number in one row, with a mark beside the name
 * of a verified member.
 */
import { type UserModel, verificationOf } from "@/modules/profile/profile.model";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { RegisteredIcon } from "@/ui/products/RegisteredMark";

export function UserSummaryCard({ user }: { user: UserModel | null }) {
  // Without a user there is no mark, and the row stays in place with empty texts.
  const isVerified = user !== null && verificationOf(user) === "VERIFIED";
  return (
    <div className="flex items-center gap-12 text-12 leading-135">
      <NetworkAvatar url={user?.profilePicturePath} size={50} />
      <div className="min-w-0 flex-1">
        <p className="flex items-center gap-4 font-semibold text-14">
          <span className="truncate">{user?.name}</span>
          {isVerified && <RegisteredIcon />}
        </p>
        <p className="truncate text-ink-300">{user?.email}</p>
        <p className="text-ink-300">{user?.phone}</p>
      </div>
    </div>
  );
}
