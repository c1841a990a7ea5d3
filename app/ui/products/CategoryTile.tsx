import ArrowIcon from "icon:arrow-up-right-bold";
import { NetworkImageView } from "../pictures/NetworkImageView";

interface CategoryTileProps {
  imageUrl: string | null | undefined;
  title: string;
  onPress: () => void;
  /** A short text at the corner, such as "Diskon". */
  ribbon?: string | null;
}

/** A button with a picture and a title, for example for a category. It fills its parent element. */
export function CategoryTile({ imageUrl, title, onPress, ribbon }: CategoryTileProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className="relative flex size-full flex-col justify-end rounded-8 text-left text-white transition-opacity active:opacity-80"
    >
      <NetworkImageView url={imageUrl} className="absolute inset-0 rounded-8" />
      <span className="relative flex flex-col gap-2 rounded-b-8 bg-linear-to-t from-black/70 to-transparent px-8 pt-20 pb-8">
        <span className="line-clamp-2 break-words font-bold text-12 leading-135">{title}</span>
        <span aria-hidden className="flex items-center gap-2 text-8 leading-12">
          <ArrowIcon className="size-8" />
          EXPLORE MORE
        </span>
      </span>
      {ribbon && (
        <span className="absolute -top-4 -right-4 max-w-full truncate rounded-4 bg-alert px-6 py-2 font-semibold text-8 leading-135">
          {ribbon}
        </span>
      )}
    </button>
  );
}
