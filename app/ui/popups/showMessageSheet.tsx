import type { ReactNode } from "react";
import type { Opened } from "@/core/navigator";
import { settings } from "@/core/settings";
import { Button } from "../buttons/Button";
import { openSupportMail } from "../support";
import { SheetFrame, showBottomSheetView } from "./sheet";

interface NoticeSheet {
  body: ReactNode;
  align?: "start" | "center";
  buttonText?: string;
  /** Called after the button has closed the sheet. */
  onButtonPress?: () => void;
  /** Replaces the button. With null, the sheet has no button. */
  footer?: ReactNode;
  /** Lets the sheet take the full height. By default, it takes at most 9/16 of the screen. */
  fullHeight?: boolean;
  dismissible?: boolean;
  draggable?: boolean;
  routeName?: string;
}

interface MessageSheet extends Omit<NoticeSheet, "body"> {
  title: string;
  message: string;
  image?: ReactNode;
}

/** Opens a sheet with a message. By default, it has a button that closes it. */
export function showMessageSheet({ title, message, image, align = "center", ...sheet }: MessageSheet): Opened<unknown> {
  const body = (
    <div className={`flex flex-col gap-8 pt-8 ${align === "center" ? "items-center text-center" : ""}`}>
      {image && <div className="mb-[24px] flex justify-center self-stretch">{image}</div>}
      <h2 className="font-medium text-14">{title}</h2>
      <MessageText>{message}</MessageText>
    </div>
  );
  return showNoticeSheet({ ...sheet, align, body });
}

/** Like `showMessageSheet`, for any content. Its heading names the sheet for screen readers. */
export function showNoticeSheet({ fullHeight = false, dismissible, draggable, routeName, ...notice }: NoticeSheet) {
  return showBottomSheetView((close) => <Notice {...notice} onClose={close} />, {
    dismissible,
    draggable,
    routeName,
    maxHeight: fullHeight ? undefined : "56.25%",
  });
}

function Notice({
  body,
  align,
  buttonText = "Tutup",
  onButtonPress,
  footer,
  onClose,
}: NoticeSheet & { onClose: () => void }) {
  const press = () => {
    onClose();
    onButtonPress?.();
  };
  return (
    <SheetFrame align={align} footer={footer === undefined ? <Button label={buttonText} onPress={press} /> : footer}>
      {body}
    </SheetFrame>
  );
}

/** Shows a message. If the message contains the support e-mail address, a tap on the address opens the mail app. */
function MessageText({ children: message }: { children: string }) {
  const [before = "", after] = settings.supportEmail ? message.split(settings.supportEmail) : [message];
  if (after === undefined) return <p className="whitespace-pre-line text-12 text-grey">{message}</p>;
  return (
    <p className="self-stretch whitespace-pre-line text-center text-12 text-grey">
      {before}
      <button type="button" onClick={() => openSupportMail()} className="text-brand">
        {settings.supportEmail}
      </button>
      {after}
    </p>
  );
}
