import type { ReactNode } from "react";
import type { Opened } from "@/core/navigator";
import { settings } from "@/core/settings";
import { Button } from "../buttons/Button";
import { openSupportMail } from "../support";
import { SheetFrame, showBottomSheetView } from "./sheet";

interface MessageSheet {
  title: string;
  message: string;
  image?: ReactNode;
  align?: "start" | "center";
  buttonText?: string;
  /** Called after the button has closed the sheet. */
  onButtonPress?: () => void;
  /** Replaces the button. With null, the sheet has no button. */
  footer?: ReactNode;
  /** Replaces the picture, the title and the message. */
  body?: ReactNode;
  /** Lets the sheet take the full height. By default, it takes at most 9/16 of the screen. */
  fullHeight?: boolean;
  dismissible?: boolean;
  draggable?: boolean;
  routeName?: string;
}

/** Opens a sheet with a message. By default, it has a button that closes it. */
export function showMessageSheet({ fullHeight = false, ...sheet }: MessageSheet): Opened<unknown> {
  const { dismissible, draggable, routeName } = sheet;
  return showBottomSheetView((close) => <MessageSheetView {...sheet} onClose={close} />, {
    dismissible,
    draggable,
    routeName,
    maxHeight: fullHeight ? undefined : "56.25%",
  });
}

function MessageSheetView({
  title,
  message,
  image,
  align = "start",
  buttonText = "Tutup",
  onButtonPress,
  footer,
  body,
  onClose,
}: MessageSheet & { onClose: () => void }) {
  const press = () => {
    onClose();
    onButtonPress?.();
  };
  const button = footer === undefined ? <Button label={buttonText} fullWidth onPress={press} /> : footer;
  return (
    <SheetFrame align={align} footer={button}>
      {body ?? (
        <div className={`flex flex-col gap-8 pt-8 ${align === "center" ? "items-center text-center" : ""}`}>
          {image && <div className="mb-[24px] flex justify-center self-stretch">{image}</div>}
          <h2 className="font-medium text-14">{title}</h2>
          <MessageText>{message}</MessageText>
        </div>
      )}
    </SheetFrame>
  );
}

/** Shows a message. If the message contains the support e-mail address, a tap on the address opens the mail app. */
function MessageText({ children: message }: { children: string }) {
  const [before = "", after] = settings.supportEmail ? message.split(settings.supportEmail) : [message];
  if (after === undefined) return <p className="whitespace-pre-line text-12 text-grey">{message}</p>;
  return (
    <p className="self-stretch text-center text-12 text-grey">
      {before}
      <button type="button" onClick={() => openSupportMail()} className="text-brand">
        {settings.supportEmail}
      </button>
      {after}
    </p>
  );
}
