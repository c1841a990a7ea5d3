import type { ReactNode } from "react";
import { scaleRadius } from "../scale";
import { AssetImage } from "./AssetImage";
import { NetworkImageView } from "./NetworkImageView";

interface NetworkAvatarProps {
  url: string | null | undefined;
  /** In design units. */
  size: number;
  /** Shown if the picture is missing or can't be loaded. */
  fallback?: ReactNode;
  label?: string;
}

export function NetworkAvatar({ url, size, fallback = <SmileAvatar />, label }: NetworkAvatarProps) {
  return (
    <span className="block shrink-0" style={{ width: scaleRadius(size), height: scaleRadius(size) }}>
      <NetworkImageView url={url} label={label} error={fallback} className="size-full rounded-full" />
    </span>
  );
}

/** The default picture. It fills the avatar's circle. */
function SmileAvatar() {
  return <AssetImage path="image/smile.svg" className="size-full rounded-full border border-line bg-white" />;
}
