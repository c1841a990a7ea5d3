import AddIcon from "icon:plus";
import RemoveIcon from "icon:x";
import { Spinner } from "../buttons/Button";
import { tapArea } from "../buttons/tapArea";
import { AssetImage } from "../pictures/AssetImage";
import { NetworkImageView } from "../pictures/NetworkImageView";
import { NoImage } from "../pictures/NoImage";

interface PhotoSlotProps {
  /** What the photo should show. */
  label: string;
  /** The path inside `asset/` of a drawing for the empty slot. Without a drawing, the slot shows a plus. */
  picture?: string;
  /** The photo's URL. Missing while the slot is empty. */
  url: string | undefined;
  /** The photo is being uploaded. */
  isSending?: boolean;
  /** Why the upload has failed. */
  problem?: string;
  /** Called when the empty slot is tapped. */
  onAdd: () => void;
  /** Without this callback, the photo can't be removed. */
  onRemove?: () => void;
  /** Uploads the photo again after a failure. */
  onRetry?: () => void;
}

/** A square slot for one photo of a form. */
export function PhotoSlot({ label, picture, url, ...slot }: PhotoSlotProps) {
  if (!url) return <EmptySlot label={label} picture={picture} onAdd={slot.onAdd} />;
  const { isSending, problem, onRemove, onRetry } = slot;
  return (
    <div className="relative aspect-square overflow-hidden rounded-8">
      <NetworkImageView
        url={url}
        label={`Foto ${label}`}
        error={<NoImage />}
        className="size-full text-12 text-ink-300"
      />
      {isSending && (
        <div className="absolute inset-0 flex items-center justify-center bg-black/50 text-white">
          <Spinner label="Foto sedang di-upload" />
        </div>
      )}
      {problem && (
        <div className="absolute inset-x-0 bottom-0 flex flex-col items-start gap-4 bg-danger px-8 py-6 text-10 text-white">
          <span className="line-clamp-2 leading-12">{problem}</span>
          {onRetry && (
            <button type="button" onClick={onRetry} className={`font-semibold underline ${tapArea}`}>
              Upload Lagi
            </button>
          )}
        </div>
      )}
      {onRemove && (
        <span className="absolute top-6 right-6 flex">
          <button
            type="button"
            aria-label={`Hapus foto ${label}`}
            onClick={onRemove}
            className={`rounded-full bg-white p-4 shadow-card ${tapArea}`}
          >
            <RemoveIcon className="size-16" />
          </button>
        </span>
      )}
    </div>
  );
}

function EmptySlot({ label, picture, onAdd }: Pick<PhotoSlotProps, "label" | "picture" | "onAdd">) {
  return (
    <button
      type="button"
      aria-label={`Tambah foto ${label}`}
      // ignores the second tap of a double tap, which was meant for the photo that the first tap has removed
      onClick={({ detail }) => detail < 2 && onAdd()}
      className="flex aspect-square w-full flex-col items-center justify-center gap-12 rounded-8 bg-surface px-12 text-12 transition-opacity active:opacity-60"
    >
      {picture ? (
        <>
          <AssetImage path={picture} height={76} />
          {label}
        </>
      ) : (
        <AddIcon className="size-24" />
      )}
    </button>
  );
}
