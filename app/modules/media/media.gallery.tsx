import MoreIcon from "icon:dots-three";
import { useState } from "react";
import { settings } from "@/core/settings";
import type { PickedFile } from "@/platform/files";
import { showDocumentMenu } from "@/services/downloads";
import { identityCardRatio, pickCroppedImage, pickIdentityCardPhoto, pickVideoUpload } from "@/services/media";
import { Button } from "@/ui/buttons/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { showImageGallery } from "@/ui/pictures/ImageGalleryViewer";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { showVideo } from "@/ui/pictures/VideoViewerPage";
import { showMediaPickerSheet } from "@/ui/popups/showMediaPickerSheet";
import { showSnackBar } from "@/ui/popups/snackBar";
import { PageDots } from "@/ui/progress/PageDots";
import { scaleHeight } from "@/ui/scale";

const banners = ["cards", "console", "figure"].map(
  (motif) => `banner/${motif}/Promo Akhir Pekan/Diskon sampai 50%25.svg`,
);
const pictures = [1, 2, 3, 4, 5].map((index) => `produk/cards/12-${index}.svg`);

export default function Media() {
  return (
    <>
      <Piece name="BannerCarousel">
        <Banners />
        <Banners share={0.8} enlarge={0.3} />
      </Piece>
      <Piece name="ImageGalleryViewer">
        <Pictures />
      </Piece>
      <Piece name="VideoViewerPage">
        <Button label="Putar video" onPress={async () => showVideo(await filmDots())} />
      </Piece>
      <Piece name="showMediaPickerSheet, cropImage, camera-view">
        <Pickers />
      </Piece>
      <Piece name="showDocumentMenu">
        <DocumentButton />
      </Piece>
    </>
  );
}

function Banners({ share = 1, enlarge }: { share?: number; enlarge?: number }) {
  const [page, setPage] = useState(0);
  return (
    <>
      <BannerCarousel
        height={scaleHeight(110)}
        share={share}
        enlarge={enlarge}
        autoPlayMs={4000}
        page={page}
        onPageChange={setPage}
        pages={banners.map((url) => (
          <NetworkImageView key={url} url={url} className="h-full w-full px-4 *:rounded-8" />
        ))}
      />
      <PageDots count={banners.length} current={page} />
    </>
  );
}

function Pictures() {
  const open = async (initialIndex: number) => {
    const number = await showImageGallery({ imageUrls: pictures, initialIndex, caption: "Kartu langka, kondisi baik" });
    showSnackBar(`Terakhir dilihat: gambar ${number}`);
  };
  return (
    <div className="flex gap-8">
      {pictures.slice(0, 3).map((url, index) => (
        <button key={url} type="button" aria-label={`Lihat gambar ${index + 1}`} onClick={() => open(index)}>
          <NetworkImageView url={url} className="size-56 rounded-8" />
        </button>
      ))}
    </div>
  );
}

function Pickers() {
  const [picture, setPicture] = useState<PickedFile | null>(null);
  const show = (picked: Promise<PickedFile | null>) => void picked.then(setPicture);
  const openSheet = () =>
    showMediaPickerSheet({
      onCamera: () => show(pickIdentityCardPhoto("camera", identityCardRatio)),
      onGallery: () => show(pickCroppedImage("gallery")),
      onVideo: () => show(pickVideoUpload().then((upload) => upload?.thumbnail ?? null)),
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

/** Records a video of three seconds, in which a row of coloured bars grows. */
async function filmDots(): Promise<string> {
  const canvas = Object.assign(document.createElement("canvas"), { width: 640, height: 360 });
  const drawing = canvas.getContext("2d");
  const recorder = new MediaRecorder(canvas.captureStream(30));
  const film = new Promise<Blob>((done) => recorder.addEventListener("dataavailable", ({ data }) => done(data)));
  recorder.start();
  for (let dot = 0; dot < 30; dot++) {
    if (drawing) drawing.fillStyle = `hsl(${dot * 12} 70% 60%)`;
    drawing?.fillRect(20 + dot * 20, 100, 16, 160);
    await new Promise((wait) => setTimeout(wait, 100));
  }
  recorder.stop();
  return URL.createObjectURL(await film);
}
