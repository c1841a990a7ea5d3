import { useEffect, useEffectEvent, useState } from "react";
import { equal } from "@/core/equal";
import { FormKeeper, type KeptForm, readKeptForm } from "@/core/keptForm";
import type { Loaded } from "@/core/loaded";

interface KeptFormOptions<T> {
  /** The record of its texts. */
  model: { fromJson(json: unknown): T };
  /** Puts back into the form what was kept. */
  restore: (kept: KeptForm<T>) => void;
  /** What the form has sent: nothing is kept of it once it is confirmed. */
  sent: Loaded<unknown> | null;
}

/**
 * Keeps what somebody has typed and photographed until it is sent. Many phones end the app when the camera opens, and a
 * tapped message leads away from every page.
 *
 *     useKeptForm(`review/${orderId}`, { texts: ReviewTexts({ message }), photos }, { model: ReviewTexts, restore, sent });
 */
export function useKeptForm<T extends { toJSON(): object }>(
  name: string,
  form: KeptForm<T>,
  { model, restore, sent }: KeptFormOptions<T>,
) {
  const [first] = useState(form);
  const [keeper] = useState(() => new FormKeeper(name, form));
  const [isRead, setRead] = useState(false);
  const begin = useEffectEvent((kept: KeptForm<T> | null) => {
    // what he has typed meanwhile is newer
    if (kept && equal(form, first)) restore(kept);
    setRead(true);
  });
  useEffect(() => {
    let isHere = true;
    readKeptForm(name, model).then((kept) => isHere && begin(kept));
    return () => {
      isHere = false;
    };
  }, [name, model]);

  const isSent = sent?.status === "there";
  useEffect(() => {
    if (isSent) void keeper.forget();
    else if (isRead) keeper.keep(form);
  }, [keeper, isRead, isSent, form]);
}
