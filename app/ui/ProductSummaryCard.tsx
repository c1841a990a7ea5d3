import { NetworkImageView } from "./NetworkImageView";

interface ProductSummaryCardProps {
  imageUrl: string | null | undefined;
  name: string | null;
  /** Stands under the name, as its price does. */
  line: string;
  extraLine?: string;
}

/** A product in short, on top of what is done with it. */
export function ProductSummaryCard({ imageUrl, name, line, extraLine }: ProductSummaryCardProps) {
  return (
    <div className="flex items-center gap-12 rounded-8 border border-line p-12 text-12 leading-135">
      <NetworkImageView url={imageUrl} className="size-48 rounded-4" />
      <div className="flex min-w-0 flex-1 flex-col gap-2">
        <span className="line-clamp-2 font-medium">{name ?? "-"}</span>
        <span className="text-ink-300">{line}</span>
        {extraLine && <span className="text-ink-300">{extraLine}</span>}
      </div>
    </div>
  );
}
