import { NetworkImageView } from "../pictures/NetworkImageView";

interface ProductSummaryCardProps {
  imageUrl: string | null | undefined;
  name: string | null;
  /** A text below the name, such as the price. */
  line: string;
  extraLine?: string;
  onPress?: () => void;
}

/** A short summary of a product, for example at the top of a chat. */
export function ProductSummaryCard({ imageUrl, name, line, extraLine, onPress }: ProductSummaryCardProps) {
  const content = (
    <>
      <NetworkImageView url={imageUrl} className="size-48 rounded-8" />
      <span className="flex min-w-0 flex-1 flex-col gap-2">
        <span className="line-clamp-2 font-medium">{name ?? "-"}</span>
        <span className="text-ink-300">{line}</span>
        {extraLine && <span className="truncate text-ink-300">{extraLine}</span>}
      </span>
    </>
  );
  const look = "flex items-center gap-12 rounded-8 border border-line p-12 text-left text-12 leading-135";
  if (!onPress) return <div className={look}>{content}</div>;
  return (
    <button type="button" onClick={onPress} className={`${look} active:bg-surface`}>
      {content}
    </button>
  );
}
