import { useState } from "react";
import type { ComplaintSubject } from "../../complaintForm.bloc";
import type { ComplaintWish } from "../../complaintWish";

/** What a buyer puts together in a form. A choice that is no longer offered is none. */
export function useWish(
  { order, types }: ComplaintSubject,
  begin: (order: ComplaintSubject["order"]) => ComplaintWish,
) {
  const [wish, setWish] = useState(() => begin(order));
  const change = (changes: Partial<ComplaintWish>) => setWish((last) => ({ ...last, ...changes }));
  const isOffered = types.some(({ id }) => id === wish.typeId);
  return [isOffered ? wish : { ...wish, typeId: null }, change] as const;
}
