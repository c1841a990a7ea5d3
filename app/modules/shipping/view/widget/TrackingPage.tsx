/*
 * Puts a title bar, a loading skeleton and a padded body around tracking data of any type. The
 * type parameter ties the data to both render functions, so each page works with its own model.
 * ParcelSummary is separate: a page places it in the body itself.
 */
import type { ReactNode } from "react";
import type { Loaded } from "@/core/loaded";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { pageBody } from "@/ui/pages/pageBody";

interface TrackingPageProps<T> {
  title: string;
  /**
   * The data with its loading state; children and foot receive the value inside it.
   */
  news: Loaded<T>;
  retry: () => void;
  children: (news: T) => ReactNode;
  /** A bar at the bottom that doesn't scroll. */
  foot?: (news: T) => ReactNode;
}

/** The frame of the pages that track a parcel. */
export function TrackingPage<T>({ title, news, retry, children, foot }: TrackingPageProps<T>) {
  // The foot is rendered from the loaded value, as a sibling of the body, so the body's padding
  // doesn't apply to it.
  return (
    <>
      <AppTopBar title={title} />
      <LoadedView of={news} retry={retry} skeleton={<Skeleton preset="tracking" />}>
        {(value) => (
          <>
            <div className={`${pageBody} gap-24 px-16 pt-12 pb-16`}>{children(value)}</div>
            {foot?.(value)}
          </>
        )}
      </LoadedView>
    </>
  );
}

interface ParcelSummaryProps {
  label?: string;
  number: string | null;
  status: string | null;
}

/** Shows the number and the status of a parcel. */
export function ParcelSummary({ label = "No. Resi", number, status }: ParcelSummaryProps) {
  // The fallback uses || and not ??, so an empty string becomes "-" just like null.
  return (
    <div>
      <LabelValueRow layout="spread" label={label} value={<strong className="font-medium">{number || "-"}</strong>} />
      <LabelValueRow layout="spread" label="Status" value={<strong className="font-medium">{status || "-"}</strong>} />
    </div>
  );
}
