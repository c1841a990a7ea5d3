import { AssetImage } from "../pictures/AssetImage";

interface IllustratedMessageProps {
  /** The picture's path inside `asset/`. */
  image: string;
  imageHeight?: number;
  title?: string;
  message: string;
}

/** A picture with a title and a text below, for example for a sheet. */
export function IllustratedMessage({ image, imageHeight = 180, title, message }: IllustratedMessageProps) {
  return (
    <div className="flex flex-col items-center gap-8 text-center">
      <AssetImage path={image} height={imageHeight} className="mb-8 max-w-full" />
      {title && <h2 className="font-semibold text-14 leading-135">{title}</h2>}
      <p className="text-12 text-ink-300 leading-135">{message}</p>
    </div>
  );
}
