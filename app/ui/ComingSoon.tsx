import { EmptyState } from "./EmptyState";

/** Stands for a page that is still to come. */
export function ComingSoon({ title }: { title: string }) {
  return (
    <EmptyState
      title="Segera Hadir"
      message={`${title} sedang kami siapkan untukmu.`}
      picture="image/maintenance.svg"
    />
  );
}
