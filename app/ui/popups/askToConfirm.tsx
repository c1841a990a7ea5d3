import type { ReactNode } from "react";
import { ButtonPair } from "../buttons/Button";
import { AssetImage } from "../pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "./sheet";

interface Question {
  /** The picture above the text: its path inside `asset/`. */
  picture?: string;
  title?: string;
  message?: string;
  /** Content below the message, when text alone is not enough. */
  children?: ReactNode;
  yes: string;
  no: string;
  /** Draws the "yes" button in red, for actions that can't be undone. */
  isDangerous?: boolean;
}

/** Asks a yes-or-no question in a bottom sheet. Closing the sheet counts as "no". */
export async function askToConfirm({
  picture,
  title = "Konfirmasi",
  message,
  children,
  yes,
  no,
  isDangerous,
}: Question) {
  const isCentred = picture || !(message || children);
  const answer = showBottomSheetView<true>(
    (close) => (
      <SheetFrame
        footer={
          <ButtonPair
            left={{ label: no, onPress: () => close() }}
            right={{ label: yes, color: isDangerous ? "danger" : "brand", onPress: () => close(true) }}
          />
        }
      >
        <div className={`flex flex-col gap-8 pt-8 ${isCentred ? "items-center text-center" : ""}`}>
          {picture && <AssetImage path={picture} width={168} className="mb-8" />}
          <h2 className="font-medium text-14">{title}</h2>
          {message && <p className="whitespace-pre-line text-12 text-ink-300">{message}</p>}
          {children}
        </div>
      </SheetFrame>
    ),
    { maxHeight: "56.25%" },
  );
  return (await answer) === true;
}
