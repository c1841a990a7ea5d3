import { useEffect, useState } from "react";
import type { PickedFile } from "@/platform/files";

interface PhotoOfCardProps {
  photo: PickedFile;
  className: string;
  /** Width by height. */
  ratio: number;
}

/** A photo that is still on the phone. */
export function PhotoOfCard({ photo, className, ratio }: PhotoOfCardProps) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    let made: string | undefined;
    let isShown = true;
    photo.blob().then((content) => {
      if (!isShown) return;
      made = URL.createObjectURL(content);
      setAddress(made);
    });
    return () => {
      isShown = false;
      if (made) URL.revokeObjectURL(made);
    };
  }, [photo]);
  return (
    <img
      src={address}
      alt="Foto KTP kamu"
      className={`bg-white/15 object-cover ${className}`}
      style={{ aspectRatio: ratio }}
    />
  );
}
