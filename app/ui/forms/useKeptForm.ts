import { useEffect, useState } from "react";
import { FormKeeper, type KeptForm, type OpenedForm, openForm } from "@/core/keptForm";
import type { Loaded } from "@/core/loaded";

/**
 * Opens a form that keeps its texts and photos on the phone until they are sent. Otherwise they could get lost: a phone
 * may end the app while the camera is open, and a tap on a push message can close all pages. Returns null at first,
 * while the kept texts are read. Draw the form only after that, so that the user doesn't type over them.
 *
 *     const opened = useOpenedForm(`review/${orderId}`, ReviewTexts);
 *     return opened && <Fields opened={opened} />;
 *     // … in Fields:
 *     const [message, setMessage] = useState(opened.kept?.texts.message ?? "");
 *     useKeptForm(opened, { texts: ReviewTexts({ message }), photos }, sending);
 */
export function useOpenedForm<T>(name: string, model: { fromJson(json: unknown): T }): OpenedForm<T> | null {
  const [opened, setOpened] = useState<OpenedForm<T> | null>(null);
  useEffect(() => {
    let isHere = true;
    openForm(name, model).then((form) => isHere && setOpened(form));
    return () => {
      isHere = false;
    };
  }, [name, model]);
  return opened;
}

/**
 * Keeps a form's texts and photos on the phone until the server has confirmed `sent`, the request with the form. Stores
 * nothing if `isLocked` is set, so that a form that was stored earlier is not overwritten.
 */
export function useKeptForm<T extends { toJSON(): object }>(
  { name, isLocked }: OpenedForm<T>,
  form: KeptForm<T>,
  sent: Loaded<unknown> | null,
) {
  const [keeper] = useState(() => new FormKeeper(name, form));
  const isSent = sent?.status === "there";
  useEffect(() => {
    if (isSent) void keeper.forget();
    else if (!isLocked) keeper.keep(form);
  }, [keeper, isLocked, isSent, form]);
}
