import { type Api, ok } from "../api";
import type { Discussion } from "../world/discussions";
import { timeText } from "../world/time";
import { advertised } from "./feed";

export function discussionRoutes(api: Api) {
  api.get("/feed/discuss/:id{[0-9]+}", (c) => {
    const product = advertised(c);
    const newestFirst = c.var.world.discussions
      .filter((discussion) => discussion.product === product)
      .sort((one, other) => other.at - one.at);
    return ok(newestFirst.map((discussion) => discussionJson(discussion)));
  });
}

function discussionJson(discussion: Discussion, question?: Discussion): object {
  const { id, product, sender, text, isCensored, at, answers } = discussion;
  return {
    id,
    reply_id: question?.id ?? null,
    product_id: product.id,
    store_id: product.store?.id ?? null,
    description: text,
    sender_id: sender.id,
    receiver_id: question?.sender.id ?? product.store?.owner.id ?? null,
    status: 1,
    st_view: 1,
    is_banned: 0,
    is_censored: Number(isCensored),
    created_at: timeText(at),
    updated_at: timeText(at),
    sender_name: sender.name,
    sender_image: sender.picture ?? null,
    image_path: null,
    type: "text",
    child: answers.map((answer) => discussionJson(answer, discussion)),
  };
}
