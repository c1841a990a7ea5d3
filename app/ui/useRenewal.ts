import { useEffect, useEffectEvent } from "react";
import { type News, onNews, type Subject } from "@/core/news";
import { usePage } from "@/core/page";
import { onActiveChange } from "@/platform/appState";
import { onEachMoment } from "./countdown";

interface Shown {
  /** What the page shows; all of this kind, as a list does, unless it says which. */
  readonly about?: Subject | readonly Subject[] | "anything";
  readonly id?: number;
  /** When something happens to it by itself. */
  readonly times?: readonly Date[];
}

/**
 * Keeps true what a page shows of the server: renews it when a push message concerns it, when one of its own times has
 * come, when the page is seen again, and when somebody comes back to the app, which hears nothing while it rests.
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
    const stops = [
      onNews((news) => hear(news)),
      onActiveChange((isActive) => isActive && renewSeen()),
      page.onUncover(renewSeen),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [page]);

  const moments = times.map(Number).join();
  useEffect(() => {
    // not in its last second, and once more, for the server may take a minute to notice
    const looks = moments ? moments.split(",").flatMap((time) => [Number(time) + 2000, Number(time) + 60_000]) : [];
    return onEachMoment(looks, renewSeen);
  }, [moments]);
}
