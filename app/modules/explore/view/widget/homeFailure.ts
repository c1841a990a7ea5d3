import { read } from "@/core/blocs";
import { failureOf } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { VoucherTopupBloc, VoucherTopupEvent } from "@/modules/topup/topup.bloc";
import { ExploreBloc, ExploreEvent, type Section, unrolledSections } from "../../explore.bloc";

/** The sections that tell of their failure, from the top of the page to its end. */
const tellers: readonly Section[] = [
  "needResponse",
  "categories",
  "brandCategories",
  "specialCategories",
  "lastSeen",
  ...unrolledSections,
];

/** In an outage all of the page fails, and one word is enough: the uppermost that has failed says it, the others hide. */
export function useHomeFailure(place: Section | "member" | "topup"): "section" | null {
  const [member] = useBloc(ProfileBloc, ({ user }) => user.status === "failed" && "member");
  const [section] = useBloc(ExploreBloc, ({ sections }) => tellers.find((name) => sections[name]?.status === "failed"));
  return (member || section || place) === place ? "section" : null;
}

/** Whoever tries again at one place means all of the page that has failed. What is on its way isn't asked for twice. */
export function retryHome() {
  const [member, topups] = [read(ProfileBloc), read(VoucherTopupBloc)];
  if (failureOf(member.state.user)) member.add(ProfileEvent.started());
  if (failureOf(topups.state.topup) || failureOf(topups.state.voucher)) topups.add(VoucherTopupEvent.started());
  read(ExploreBloc).add(ExploreEvent.retry());
}
