import type { ReactNode } from "react";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { StoreShowcaseModel } from "../../showcase.model";

interface ShowcaseFaceProps {
  showcase: StoreShowcaseModel;
  /** Shown at the end of the row. */
  children?: ReactNode;
}

/** A showcase as a row of a list. */
export const ShowcaseFace = ({ showcase: { name, image }, children }: ShowcaseFaceProps) => (
  <div className="flex w-full items-center gap-12 px-16 text-12">
    <NetworkImageView url={image} className="size-42 shrink-0 rounded-8" />
    <div className="flex min-h-58 min-w-0 flex-1 items-center gap-12 border-line border-b leading-135">
      <span className="line-clamp-2 min-w-0 flex-1">{name}</span>
      {children}
    </div>
  </div>
);
