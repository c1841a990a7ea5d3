import { scaleRadius } from "../scale";

const addresses = import.meta.glob<string>("/asset/**/*.{svg,png,jpg,webp}", {
  eager: true,
  query: "?url&no-inline",
  import: "default",
});

interface AssetImageProps {
  /** The picture's path inside `asset/`. */
  path: string;
  /** In design units. If only the width or only the height is given, the picture keeps its proportions. */
  width?: number;
  height?: number;
  /** The text for screen readers. They skip a picture without a label as decoration. */
  label?: string;
  className?: string;
}

/** A picture that is part of the app. It is loaded when it is first shown. */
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
