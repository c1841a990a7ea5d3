import PictureIcon from "icon:image-square";
import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { pictureUrl } from "./pictureUrl";

interface NetworkImageProps {
  /** An address, or the path of a picture in the storage. */
  url: string | null | undefined;
  /** Size and shape, as in `size-48 rounded-4`: the place is taken before the picture has come. */
  className: string;
  fit?: "cover" | "contain";
  /** A picture without a label is decoration. */
  label?: string;
  /** Stands in for a picture that is missing or can't be loaded. */
  error?: ReactNode;
}

/** A picture from the storage. It fades in over a grey box, and is loaded when it comes near the screen. */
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
  // One that the browser still holds shows at once, as when a list scrolls back.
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
