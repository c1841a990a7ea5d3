import type { ReactNode } from "react";
import { Button, type ButtonProps } from "../buttons/Button";
import { AssetImage } from "../pictures/AssetImage";
import { scaleFontSize } from "../scale";

/** Either a noun for the missing items, which completes the default texts, or a title and a message. */
type Texts =
  { noun: string; title?: string; message?: ReactNode } | { noun?: never; title: string; message: ReactNode };

type EmptyStateProps = Texts & {
  /** The picture's path inside `asset/`. */
  picture?: string;
  /** Moves the content a little above the middle. */
  bottomSpace?: boolean;
  button?: ButtonProps;
};

/** Shown where there is no content: for an empty list, a failure or a guest, for example. */
export function EmptyState({
  picture = "image/result_not_found.svg",
  bottomSpace = false,
  button,
  ...texts
}: EmptyStateProps) {
  const { title, message } = textsOf(texts);
  return (
    <div
      className={`flex flex-1 flex-col items-center justify-center px-20 py-16 text-center ${bottomSpace ? "pb-[20%]" : ""}`}
    >
      {/* has a fixed size, so that the text doesn't move when the picture is loaded */}
      <AssetImage path={picture} width={200} height={167} className="mb-16" />
      <h2 className="font-medium leading-135" style={{ fontSize: scaleFontSize(16) }}>
        {title}
      </h2>
      <p className="mt-[4px] text-grey leading-135" style={{ fontSize: scaleFontSize(13) }}>
        {message}
      </p>
      {button && (
        <div className="mt-16">
          <Button {...button} fullWidth={false} />
        </div>
      )}
    </div>
  );
}

function textsOf(texts: Texts) {
  if (texts.noun === undefined) return texts;
  const { noun, title = `Oops, Belum Ada ${capitalise(noun)}`, message = `Kamu belum mempunyai ${noun}.` } = texts;
  return { title, message };
}

const capitalise = (words: string) => words.replace(/(^|\s)\S/g, (start) => start.toUpperCase());
