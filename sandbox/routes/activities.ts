/*
 * Builds a member's activity feed anew for each request, from the world's discussions and orders
 * plus one fixed piece of news, and stores nothing. The route cuts the sorted list into windows of
 * age and turns the entries of each window into the app's fields.
 */
import { type Api, type ApiCall, member, ok } from "../api";
import { oneOf, optional } from "../contract";
import { messagesOf, threadsOf } from "../world/discussions";
import { dealsOf } from "../world/orders";
import { DAY, timeText } from "../world/time";

/** A member's activities: messages from others in discussions, arrived orders, and news about the app. */
export function activityRoutes(api: Api) {
  api.get("/profile/activity", { query: { type: optional(oneOf("older")) } }, (c, { type }) => {
    const all = activitiesOf(c);
    // The lower bound belongs to the window and the upper one doesn't: an entry that is exactly
    // one day old goes to `older`, not to `current`.
    const between = (from: number, to: number) =>
      all.filter(({ at }) => Date.now() - at >= from && Date.now() - at < to).map(activityJson);
    if (type === "older") return ok({ data: between(8 * DAY, 90 * DAY) });
    return ok({ current: between(0, DAY), older: between(DAY, 8 * DAY) });
  });
}

interface Activity {
  at: number;
  type: string;
  name: string;
  message: string;
  /** The id of the product or order that the activity is about. */
  subject: number | null;
  picture?: string;
  thumbnail?: string;
}

function activitiesOf(c: ApiCall): Activity[] {
  const user = member(c);
  const { world } = c.var;
  // A member can be the buyer in some threads and the seller in others, so both sides are read,
  // and the member's own messages are dropped.
  const answers = [...threadsOf(world, user, "buy"), ...threadsOf(world, user, "sell")]
    .flatMap(messagesOf)
    .filter(({ sender }) => sender !== user)
    .map(
      ({ sender, product, text, at }): Activity => ({
        at,
        type: "product_discussion",
        name: sender.name,
        message: `Menulis di diskusi ${product.title}: ${text}`,
        subject: product.id,
        picture: sender.picture,
        thumbnail: product.pictures[0]?.path,
      }),
    );
  const parcels = dealsOf(world)
    .filter(({ order }) => order.buyer === user)
    .flatMap(({ part }) =>
      part.steps
        .filter(({ state }) => state === "arrived")
        .map(
          ({ at }): Activity => ({
            at,
            type: "notification_order",
            name: part.store.name,
            message: "Pesananmu sudah sampai.",
            subject: part.id,
            thumbnail: part.items[0]?.product.pictures[0]?.path,
          }),
        ),
    );
  // The news is two days older than the world, so it stays in the default answer's `older` window
  // until the world has been open for six days.
  const news = { at: world.openedAt - 2 * DAY, type: "whats_new", name: "Velunda", message: "", subject: null };
  // The limit of 60 applies before the split by age, so it counts for all windows together.
  return [...answers, ...parcels, news].sort((one, other) => other.at - one.at).slice(0, 60);
}

/**
 * `index` is the position within the window. Adding it gives entries of the same moment different
 * ids.
 */
const activityJson = ({ at, type, name, message, subject, picture, thumbnail }: Activity, index: number) => ({
  id: at + index,
  activityable_id: subject,
  type,
  message,
  is_read: false,
  created_at: timeText(at),
  updated_at: timeText(at),
  profile_picture_path: picture ?? null,
  second_profile_picture_path: null,
  name,
  thumbnail: thumbnail ?? null,
});
