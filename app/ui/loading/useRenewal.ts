import { useEffect, useEffectEvent } from "react";
import { type News, onNews, type Subject } from "@/core/news";
import { usePage } from "@/core/page";
import { onActiveChange } from "@/platform/appState";
import { unsubscribeAll } from "@/platform/runtime";
import { onEachMoment } from "../countdown";

interface Shown {
  /** What the page shows. Without an `id`, this means everything of this kind, as in a list. */
  readonly about?: Subject | readonly Subject[] | "anything";
  readonly id?: number;
  /** When the shown thing changes by itself, for example at a deadline. */
  readonly times?: readonly Date[];
}

/**
 * Keeps a page up to date. Calls `renew` when there is news about the shown thing, such as a push message, when one of
 * its `times` has come, when the page is shown again, and when the user comes back to the app, which gets no messages
 * in the background.
 *
 *     useRenewal(() => bloc.add(OrderEvent.renew()), { about: "order", id, times: [deadline] });
 */
export function useRenewal(renew: () => unknown, { about, id, times = [] }: Shown = {}) {
  const page = usePage();
  const renewSeen = useEffectEvent(() => {
    if (!page.isCovered) renew();
  });

  const hear = useEffectEvent((news: News) => {
    const isMeant = id === undefined || news.id === null || news.id === id;
    if ((about === "anything" || [about].flat().includes(news.about)) && isMeant) renewSeen();
  });

  useEffect(() => {
    return unsubscribeAll(
      onNews((news) => hear(news)),
      onActiveChange((isActive) => isActive && renewSeen()),
      page.onUncover(renewSeen),
    );
  }, [page]);

  const moments = times.map(Number).join();
  useEffect(() => {
    // Renews 2 s after each time, since a countdown ends up to a second early. Renews again after a minute, because the
    // server may react late.
    const looks = moments ? moments.split(",").flatMap((time) => [Number(time) + 2000, Number(time) + 60_000]) : [];
    return onEachMoment(looks, renewSeen);
  }, [moments]);
}
