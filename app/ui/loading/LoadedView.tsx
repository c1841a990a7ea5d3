import { type ReactNode, useEffect, useRef } from "react";
import { isGone, messageOf, needsSignIn, signInForThis } from "@/core/api";
import type { Failed, Loaded, Waiting } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useIsMember } from "@/core/useIsMember";
import { useRetry } from "@/core/useRetry";
import { NetworkError } from "@/platform/http";
import { TextLink } from "../buttons/TextLink";
import { showFailure } from "../popups/showFailure";
import { EmptyState } from "./EmptyState";
import { isPulled } from "./PullToRefresh";
import { SkeletonBox, SkeletonShimmer } from "./SkeletonShimmer";

interface LoadedViewProps<T> {
  of: Loaded<T>;
  /** Loads again. After a failure, also called when the connection returns or the user comes back to the page. */
  retry: () => void;
  skeleton?: ReactNode;
  /** "page" shows a failure in the middle of the page, "section" as a short text with a button, null not at all. */
  failure?: "page" | "section" | null;
  children: (value: T) => ReactNode;
}

/** Draws a `Loaded` value: its skeleton, failure or content. The content stays visible when loading it again fails. */
export function LoadedView<T>({
  of: loaded,
  retry,
  skeleton = <DefaultSkeleton />,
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
      {failure && (
        <LiveRegion>{loaded.status === "failed" && <Failure reason={loaded.reason} retry={retry} />}</LiveRegion>
      )}
    </>
  );
}

/** Screen readers announce content that appears in this element. The element itself must be mounted before. */
export const LiveRegion = ({ children }: { children: ReactNode }) => (
  <div role="alert" className="contents">
    {children}
  </div>
);

/** Reports that a reload has failed, but only if the user has pulled the page down to reload it. */
function useTellFailure(renewal: Waiting | Failed | null) {
  const page = usePage();
  const told = useRef(renewal);
  useEffect(() => {
    if (renewal === told.current) return;
    told.current = renewal;
    if (renewal?.status === "failed" && isPulled(page)) showFailure(renewal.reason);
  }, [renewal, page]);
}

/** The skeleton of pages that have none of their own. */
const DefaultSkeleton = () => (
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

/** Shown to guests in place of something for members. They return to this page after signing in. */
export const SignInFirst = () => <EmptyState {...signInFirst} />;

/** Shows its content to members only. */
export const MembersOnly = ({ children }: { children: ReactNode }) => (useIsMember() ? children : <SignInFirst />);

/** Returns the message and button for a failure: to sign in if the content is for members, otherwise to try again. */
function wayOn({ reason, retry }: FailureProps) {
  if (needsSignIn(reason)) return signInFirst;
  return {
    picture: reason instanceof NetworkError ? "image/no_internet.svg" : "image/img_illustration_alert_information.svg",
    title: "Gagal Memuat",
    message: messageOf(reason),
    button: { label: "Coba Lagi", onPress: retry },
  };
}

/** If the content doesn't exist, trying again is useless: the button then leads back. */
function FailedPage(failure: FailureProps) {
  const page = usePage();
  const wayBack = { title: "Tidak Tersedia", button: { label: "Kembali", onPress: () => void page.back() } };
  return <EmptyState {...wayOn(failure)} {...(isGone(failure.reason) && wayBack)} />;
}

/** Shows a failure as a short text with a button, for example in a section or at the end of a list. */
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
