import { pushNamedRoute } from "@/core/navigator";
import { formatTimeAgo } from "@/ui/format/dates";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { NoImage } from "@/ui/pictures/NoImage";
import { marketplacePictureUrl, pictureUrl } from "@/ui/pictures/pictureUrl";
import type { UserActivityModel } from "../../activity.model";

/** Shows who did what, and when. A tap opens the discussion or the app's news. Other activities open no page. */
export function ActivityTile({ activity }: { activity: UserActivityModel }) {
  const { type, name, message, createdAt, thumbnail } = activity;
  const isNews = type === "whats_new";
  const open = openerOf(activity);
  const reply = isNews || type?.includes("notification_") ? null : type === "product_discussion" ? "Balas" : "Tanggapi";
  const content = (
    <>
      <People activity={activity} />
      <span className="flex min-w-0 flex-1 flex-col gap-4">
        <b className="font-semibold">{name}</b>
        <span className="line-clamp-4 break-words">
          {isNews ? "Klik activity ini untuk melihat fitur terbaru Velunda." : message}
        </span>
        <span className="text-ink-300">
          {reply && (
            <>
              <span className={open ? "font-semibold text-brand" : ""}>{reply}</span>
              {" | "}
            </>
          )}
          {formatTimeAgo(createdAt, { form: "activity" })}
        </span>
      </span>
      {thumbnail && (
        <NetworkImageView
          url={pictureUrl(thumbnail)}
          error={<NoImage />}
          className="size-40 shrink-0 rounded-4 text-8 text-black/30"
        />
      )}
    </>
  );
  const look = "flex w-full items-center gap-12 text-left text-12 leading-135";
  if (!open) return <div className={look}>{content}</div>;
  return (
    <button type="button" onClick={open} className={`${look} active:opacity-70`}>
      {content}
    </button>
  );
}

function openerOf({ type, activityableId }: UserActivityModel) {
  if (type === "whats_new") return () => void pushNamedRoute("whats-new");
  if (type === "product_discussion" && activityableId)
    return () => void pushNamedRoute("discussion", { product_id: activityableId });
  return null;
}

/** Shows who has caused the activity. The pictures of two people overlap. */
function People({ activity }: { activity: UserActivityModel }) {
  const { profilePicturePath: first, secondProfilePicturePath: second } = activity;
  return (
    <span className="flex shrink-0">
      <NetworkAvatar url={addressOf(first)} size={second === null ? 48 : 36} />
      {second !== null && (
        <span className="-ml-16 rounded-full border-2 border-white">
          <NetworkAvatar url={addressOf(second)} size={36} />
        </span>
      )}
    </span>
  );
}

/**
 * People's pictures in activities are not where their paths suggest: paths with "/master/" are in the members' storage,
 * and all others in the marketplace's own.
 */
const addressOf = (path: string | null) =>
  path?.includes("/master/") ? pictureUrl(path) : marketplacePictureUrl(path);
