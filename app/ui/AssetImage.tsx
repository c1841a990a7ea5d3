import { scaleRadius } from "./scale";

const addresses = import.meta.glob<string>("/asset/**/*.{svg,png,jpg,webp}", {
  eager: true,
  query: "?url&no-inline",
  import: "default",
});

interface AssetImageProps {
  /** The file below `asset/`. */
  path: string;
  /** In design units. One length is enough: the picture keeps its shape. */
  width?: number;
  height?: number;
  /** A picture without a label is decoration. */
  label?: string;
  className?: string;
}

/** One of the app's own pictures, fetched when it is first shown. */
export function AssetImage({ path, width, height, label = "", className = "" }: AssetImageProps) {
  return (
    <img
      src={addresses[`/asset/${path}`]}
      alt={label}
      draggable={false}
      className={`shrink-0 object-contain ${className}`}
      style={{ width: width && scaleRadius(width), height: height && scaleRadius(height) }}
    />
  );
}
