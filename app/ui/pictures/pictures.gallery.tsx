/*
 * Presents the picture components with sample data, including empty addresses, so that the
 * fallbacks can be seen too. `Banners` and `Photos` hold the state and callbacks that a carousel
 * and a viewer need from their surroundings. The sample video is recorded from a canvas when its
 * button is pressed, so the viewer opens only after the recording is finished.
 */
import { useState } from "react";
import { Button } from "../buttons/Button";
import { Piece } from "../gallery/GalleryPage";
import { showSnackBar } from "../popups/snackBar";
import { PageDots } from "../progress/PageDots";
import { scaleHeight } from "../scale";
import { BannerCarousel } from "./BannerCarousel";
import { showImageGallery } from "./ImageGalleryViewer";
import { NetworkAvatar } from "./NetworkAvatar";
import { NetworkImageView } from "./NetworkImageView";
import { NoImage } from "./NoImage";
import { showVideo } from "./VideoViewerPage";

/**
 * `%25` is the encoded percent sign: the last part of the path decodes to `Diskon sampai 50%.svg`.
 * A bare `%` would not be a valid escape in an address.
 */
const banners = ["cards", "console", "figure"].map(
  (motif) => `banner/${motif}/Promo Akhir Pekan/Diskon sampai 50%25.svg`,
);
const pictures = [1, 2, 3, 4, 5].map((index) => `produk/cards/12-${index}.svg`);

export default function Pictures() {
  return (
    <>
      <Piece name="NetworkImageView">
        <div className="flex gap-8">
          <NetworkImageView url="/produk/cards/7-1.svg" label="Kartu" className="size-75 rounded-8" />
          <NetworkImageView url="/produk/cards/7-1.svg" label="Kartu" fit="contain" className="h-75 w-60" />
          <NetworkImageView url="" className="size-75 rounded-8" />
          <NetworkImageView
            url="/tidak/ada.svg"
            error={<NoImage />}
            className="size-75 rounded-8 text-10 text-ink-300"
          />
        </div>
      </Piece>
      <Piece name="NetworkAvatar">
        <div className="flex gap-8">
          <NetworkAvatar url="/avatar/Budi Santoso.svg" size={48} label="Budi Santoso" />
          <NetworkAvatar url={null} size={48} />
        </div>
      </Piece>
      <Piece name="BannerCarousel">
        <Banners />
        <Banners share={0.8} enlarge={0.3} />
      </Piece>
      <Piece name="ImageGalleryViewer">
        <Photos />
      </Piece>
      <Piece name="VideoViewerPage">
        <Button label="Putar video" onPress={async () => showVideo(await filmDots())} />
      </Piece>
    </>
  );
}

/**
 * Each use has its own page state, so the two carousels in the gallery turn independently, while
 * the dots follow the carousel above them.
 */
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

function Photos() {
  const open = async (initialIndex: number) => {
    // Waits until the viewer is closed. Whoever opens the second picture, index 1, and swipes on
    // to the fourth gets the number 4. The viewer has all five pictures although only three are
    // offered here; their indexes agree because the slice starts at the first.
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

/** Records a video of three seconds, in which a row of coloured bars grows. */
async function filmDots(): Promise<string> {
  const canvas = Object.assign(document.createElement("canvas"), { width: 640, height: 360 });
  const drawing = canvas.getContext("2d");
  const recorder = new MediaRecorder(canvas.captureStream(30));
  // Recording starts without a time slice, so the data comes in one piece after `stop`, and the
  // first event holds the whole film. The listener is added before the start so that it can't miss
  // that event.
  const film = new Promise<Blob>((done) => recorder.addEventListener("dataavailable", ({ data }) => done(data)));
  recorder.start();
  // Thirty bars at 100 milliseconds each make up the three seconds. They are 16 pixels wide and 20
  // apart, so the last one spans 600 to 616 and still fits into the width of 640.
  for (let dot = 0; dot < 30; dot++) {
    if (drawing) drawing.fillStyle = `hsl(${dot * 12} 70% 60%)`;
    drawing?.fillRect(20 + dot * 20, 100, 16, 160);
    // The recorder captures in real time. Without this pause, the bars would be drawn at once and
    // the film would show no growth.
    await new Promise((wait) => setTimeout(wait, 100));
  }
  recorder.stop();
  // The film is awaited only after `stop`, because the promise is fulfilled by the data that
  // stopping releases. Awaiting it earlier would never end.
  return URL.createObjectURL(await film);
}
