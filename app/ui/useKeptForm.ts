import { useEffect, useState } from "react";
import { FormKeeper, type KeptForm, type OpenedForm, openForm } from "@/core/keptForm";
import type { Loaded } from "@/core/loaded";

/**
 * Opens a form that keeps what somebody has typed and photographed until it is sent. Many phones end the app when the
 * camera opens, and a tapped message leads away from every page. It gives null for a moment: the form is drawn after that,
 * and begins with what was kept, so that nothing is typed over it.
 *
 *     const opened = useOpenedForm(`review/${orderId}`, ReviewTexts);
 *     return opened && <Fields opened={opened} />;
 *     // … there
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

/** Keeps what stands in it. Nothing stays of it once it is confirmed: `sent` is what the form has sent. */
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
