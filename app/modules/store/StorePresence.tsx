import type { StoreDetailModel } from "@/modules/product/store.model";
import { formatTimeAgo } from "@/ui/format/dates";

/** Shows whether the seller is online, or when they were online last. */
export function StorePresence({ store }: { store: Pick<StoreDetailModel, "isOnline" | "lastOnlineAt"> }) {
  if (store.isOnline === 1) return <span className="text-success">● Online</span>;
  return <span>● Online {store.lastOnlineAt && formatTimeAgo(store.lastOnlineAt.toISOString())}</span>;
}
