import { useState } from "react";
import type { KeptForm } from "@/core/keptForm";
import type { ComplaintSubject } from "../../complaintForm.bloc";
import { type ComplaintWish, keptWish, type WishTexts } from "../../complaintWish";

/**
 * The values of a complaint form, starting with those that the phone has kept from an unsent form. A problem or
 * solution that is no longer offered is deselected.
 */
export function useWish(
  { order, types }: ComplaintSubject,
  begin: (order: ComplaintSubject["order"]) => ComplaintWish,
  kept: KeptForm<WishTexts> | null,
) {
  const [wish, setWish] = useState(() => (kept ? keptWish(kept.texts, begin(order)) : begin(order)));
  const change = (changes: Partial<ComplaintWish>) => setWish((last) => ({ ...last, ...changes }));
  const isOffered = types.some(({ id }) => id === wish.typeId);
  return [isOffered ? wish : { ...wish, typeId: null }, change] as const;
}
