import PictureIcon from "icon:image-square";
import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { pictureUrl } from "./pictureUrl";

interface NetworkImageProps {
  /** The full URL of the picture, or a path that `pictureUrl` can complete. */
  url: string | null | undefined;
  /** Sets size and shape, for example `size-48 rounded-4`, so that nothing moves when the picture is loaded. */
  className: string;
  fit?: "cover" | "contain";
  /** The text for screen readers. They skip a picture without a label as decoration. */
  label?: string;
  /** Shown if the picture is missing or can't be loaded. */
  error?: ReactNode;
}

/** A picture that is not part of the app. It loads shortly before it comes into view, and then fades in. */
export function NetworkImageView({ url, error = <NoPicture />, className, ...picture }: NetworkImageProps) {
  const address = pictureUrl(url);
  const [failed, setFailed] = useState<string>();
  const box = `block shrink-0 overflow-hidden ${className}`;
  if (!address || failed === address) return <span className={box}>{error}</span>;
  return <Picture key={address} address={address} box={box} onError={() => setFailed(address)} {...picture} />;
}

interface PictureProps extends Pick<NetworkImageProps, "fit" | "label"> {
  address: string;
  box: string;
  onError: () => void;
}
function Picture({ address, box, fit = "cover", label = "", onError }: PictureProps) {
  const image = useRef<HTMLImageElement>(null);
  const [isLoaded, setLoaded] = useState(false);
  // a cached picture shows at once, for example when the user scrolls back in a list
  useLayoutEffect(() => {
    if (image.current?.complete && image.current.naturalWidth) setLoaded(true);
  }, []);
  return (
    <span className={`${box} transition-colors duration-300 ease-out ${isLoaded ? "" : "bg-surface"}`}>
      <img
        ref={image}
        src={address}
        alt={label}
        loading="lazy"
        decoding="async"
        draggable={false}
        onLoad={() => setLoaded(true)}
        onError={onError}
        className={`size-full transition-opacity duration-200 ease-in ${fit === "cover" ? "object-cover" : "object-contain"} ${isLoaded ? "" : "opacity-0"}`}
      />
    </span>
  );
}

function NoPicture() {
  return (
    <span className="flex size-full items-center justify-center bg-surface text-disabled">
      <PictureIcon className="size-2/5 max-h-40 max-w-40" />
    </span>
  );
}
