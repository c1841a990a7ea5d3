import { type ReactNode, useEffect, useRef } from "react";
import { isGone, messageOf, needsSignIn, signInForThis } from "@/core/api";
import type { Failed, Loaded, Waiting } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useIsMember } from "@/core/useIsMember";
import { useRetry } from "@/core/useRetry";
import { NetworkError } from "@/platform/http";
import { EmptyState } from "./EmptyState";
import { isPulled } from "./PullToRefresh";
import { SkeletonBox, SkeletonShimmer } from "./SkeletonShimmer";
import { showFailure } from "./showFailure";
import { TextLink } from "./TextLink";

interface LoadedViewProps<T> {
  of: Loaded<T>;
  /** Asks again. It is also called when the connection returns, and when the page is seen again after a failure. */
  retry: () => void;
  /** Stands in the content's place until it is there. */
  skeleton?: ReactNode;
  /** A section tells its failure in one line, a page in its middle; null tells none, for what nobody would miss. */
  failure?: "page" | "section" | null;
  children: (value: T) => ReactNode;
}

/** Draws what is loaded: waiting, failed with its reason, or there. What is there stays when a newer answer fails. */
export function LoadedView<T>({
  of: loaded,
  retry,
  skeleton = <WaitingPage />,
  failure = "page",
  children,
}: LoadedViewProps<T>) {
  useRetry(loaded, retry);
  useTellFailure(loaded.status === "there" && failure ? loaded.renewal : null);

  if (loaded.status === "there") return children(loaded.value);
  const Failure = failure === "page" ? FailedPage : FailedSection;
  return (
    <>
      {loaded.status === "waiting" && skeleton}
      {failure && <Heard>{loaded.status === "failed" && <Failure reason={loaded.reason} retry={retry} />}</Heard>}
    </>
  );
}

/** What comes to stand in here is read out to those who don't see it. For that, it must be there before. */
export const Heard = ({ children }: { children: ReactNode }) => (
  <div role="alert" className="contents">
    {children}
  </div>
);

/** Only who has pulled the page down hears that it couldn't be renewed; nobody else has asked for that. */
function useTellFailure(renewal: Waiting | Failed | null) {
  const page = usePage();
  const told = useRef(renewal);
  useEffect(() => {
    if (renewal === told.current) return;
    told.current = renewal;
    if (renewal?.status === "failed" && isPulled(page)) showFailure(renewal.reason);
  }, [renewal, page]);
}

/** The outline of a page that has none of its own. */
const WaitingPage = () => (
  <SkeletonShimmer>
    <div className="flex flex-col gap-16 p-16">
      {[1, 2, 3, 4].map((key) => (
        <div key={key} className="flex flex-col gap-8">
          <SkeletonBox className="h-14 w-2/5 rounded-2" />
          <SkeletonBox className="h-40 rounded-4" />
        </div>
      ))}
    </div>
  </SkeletonShimmer>
);

interface FailureProps {
  reason: unknown;
  retry: () => void;
}

const signInFirst = {
  picture: "image/img_verified_illustration.svg",
  title: "Masuk Dulu Ya",
  message: "Masuk ke akun Velunda kamu untuk melihat ini.",
  button: { label: "Masuk", onPress: signInForThis },
};

/** What is for members. A guest sees the way to sign in in its place, and comes back to it. */
export function MembersOnly({ children }: { children: ReactNode }) {
  return useIsMember() ? children : <EmptyState {...signInFirst} />;
}

/** A guest signs in for what only members get; anybody else tries again. */
function wayOn({ reason, retry }: FailureProps) {
  if (needsSignIn(reason)) return signInFirst;
  return {
    picture: reason instanceof NetworkError ? "image/no_internet.svg" : "image/img_illustration_alert_information.svg",
    title: "Gagal Memuat",
    message: messageOf(reason),
    button: { label: "Coba Lagi", onPress: retry },
  };
}

/** Whoever asks again for what is gone gets the same answer: he is led back. */
function FailedPage(failure: FailureProps) {
  const page = usePage();
  const wayBack = { title: "Tidak Tersedia", button: { label: "Kembali", onPress: () => void page.back() } };
  return <EmptyState {...wayOn(failure)} {...(isGone(failure.reason) && wayBack)} />;
}

/** One line, for a section or for the end of a list. */
export function FailedSection(failure: FailureProps) {
  const { message, button } = wayOn(failure);
  return (
    <div className="flex items-center justify-center gap-8 py-16 text-12 text-ink-300">
      <span className="min-w-0 leading-135">{message}</span>
      <span className="shrink-0 text-brand">
        <TextLink onPress={button.onPress} standalone>
          {button.label}
        </TextLink>
      </span>
    </div>
  );
}
