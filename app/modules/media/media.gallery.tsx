/*
 * Shows the media pickers and the document menu as pieces of the gallery, to be tried by hand. The
 * first piece opens a sheet with three sources, which all end in one `picture` state shown below
 * the button. The second opens the document menu with fixed sample values.
 */
import MoreIcon from "icon:dots-three";
import { useState } from "react";
import { settings } from "@/core/settings";
import type { PickedFile } from "@/platform/files";
import { showDocumentMenu } from "@/services/downloads";
import {
  identityCardRatio,
  pickChatVideo,
  pickCroppedImage,
  pickIdentityCardPhoto,
  prepareVideo,
} from "@/services/media";
import { Button } from "@/ui/buttons/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { showMediaPickerSheet } from "@/ui/popups/showMediaPickerSheet";

export default function Media() {
  return (
    <>
      <Piece name="showMediaPickerSheet, cropImage, camera-view">
        <Pickers />
      </Piece>
      <Piece name="showDocumentMenu">
        <DocumentButton />
      </Piece>
    </>
  );
}

function Pickers() {
  const [picture, setPicture] = useState<PickedFile | null>(null);
  // A result of null is stored as well, so it removes the picture that was shown before.
  const show = (picked: Promise<PickedFile | null>) => void picked.then(setPicture);
  // A video appears as the thumbnail that `prepareVideo` makes, because `picture` holds a single
  // image. If no video was picked, `prepareVideo` is skipped and the empty result goes to `show`
  // as it is.
  const openSheet = () =>
    showMediaPickerSheet({
      onCamera: () => show(pickIdentityCardPhoto("camera", identityCardRatio)),
      onGallery: () => show(pickCroppedImage("gallery")),
      onVideo: () => show(pickChatVideo().then(async (video) => video && (await prepareVideo(video)).thumbnail)),
    });
  return (
    <>
      <Button label="Pilih media" onPress={openSheet} />
      {picture && <NetworkImageView url={picture.url} fit="contain" className="h-120 w-full" label={picture.name} />}
    </>
  );
}

function DocumentButton() {
  // a public page, because the web site shows invoices only to members
  const url = `${settings.webUrl}/terms`;
  // Has the type of a PDF but no bytes. That is enough to open the menu, but a document taken from
  // it has no content.
  const pdf = new Blob([], { type: "application/pdf" });
  return (
    <button
      type="button"
      aria-label="Lainnya"
      onClick={({ currentTarget }) => showDocumentMenu(currentTarget, { pdf, url, name: "Invoice", number: "7" })}
      className="self-end"
    >
      <MoreIcon className="size-24" />
    </button>
  );
}
