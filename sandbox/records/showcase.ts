import type { Showcase } from "../world/showcases";
import { timeText } from "../world/time";

/** A showcase as a row of a list. The call for a single showcase adds its products. */
export function showcaseJson({ id, store, name, picture, createdAt }: Showcase) {
  return {
    id,
    name,
    store_id: store.id,
    description: null,
    link: null,
    image_path: picture,
    created_at: timeText(createdAt),
    updated_at: timeText(createdAt),
  };
}
