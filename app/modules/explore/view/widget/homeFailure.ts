import { read } from "@/core/blocs";
import { failureOf } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { VoucherTopupBloc, VoucherTopupEvent } from "@/modules/topup/topup.bloc";
import { ExploreBloc, ExploreEvent, type Section, unrolledSections } from "../../explore.bloc";

/** The home page's sections from `ExploreBloc` that can show an error message, from top to bottom. */
const tellers: readonly Section[] = [
  "needResponse",
  "categories",
  "brandCategories",
  "specialCategories",
  "lastSeen",
  ...unrolledSections,
];

/**
 * Returns how the section at `place` shows a failure: "section" for a message with a retry, null to hide the section.
 * In an outage all sections fail, so only one of them shows the message.
 */
export function useHomeFailure(place: Section | "member" | "topup"): "section" | null {
  const [member] = useBloc(ProfileBloc, ({ user }) => user.status === "failed" && "member");
  const [section] = useBloc(ExploreBloc, ({ sections }) => tellers.find((name) => sections[name]?.status === "failed"));
  return (member || section || place) === place ? "section" : null;
}

/** Reloads all failed sections of the home page, since only one of them offers a retry. */
export function retryHome() {
  const [member, topups] = [read(ProfileBloc), read(VoucherTopupBloc)];
  if (failureOf(member.state.user)) member.add(ProfileEvent.started());
  if (failureOf(topups.state.topup) || failureOf(topups.state.voucher)) topups.add(VoucherTopupEvent.started());
  read(ExploreBloc).add(ExploreEvent.retry());
}
