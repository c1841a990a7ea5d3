import { drawJpeg, fitInto } from "./canvas";
import { fileFromBlob, type PickedFile } from "./files";

/** Returns the first frame of the video as a picture. */
export async function videoThumbnail(file: PickedFile): Promise<PickedFile> {
  const video = await load(file);
  return drawJpeg(video, { width: video.videoWidth, height: video.videoHeight }, 80);
}

/** The video could not be compressed. The message says why. */
export class CompressionError extends Error {
  override name = "CompressionError";
}
/** The file is not a video, or this phone can't play its format. */
export class UnreadableVideo extends Error {
  override name = "UnreadableVideo";
}

export interface VideoWork {
  readonly signal?: AbortSignal;
  /** Called with the progress, from 0 to 1. */
  readonly onProgress?: (progress: number) => void;
}

let lastTurn: Promise<unknown> = Promise.resolve();

/**
 * Records the video again while it plays, with at most 1280 × 720 pixels, into a file of at most the given size. This
 * takes as long as the video plays, and the app has to stay in the foreground. Videos are recorded one after the other.
 */
export function compressVideo(file: PickedFile, maximumSize: number, work: VideoWork = {}): Promise<PickedFile> {
  const turn = lastTurn.then(async () => {
    work.signal?.throwIfAborted();
    const content = await film(await load(file), maximumSize, work);
    if (content.size > maximumSize) throw new CompressionError("The video stays too large");
    return fileFromBlob(content, file.name.replace(/\.\w+$/, ".mp4"));
  });
  lastTurn = turn.catch(() => {});
  return turn;
}

/** In order of preference. Every phone can play the first format. */
const writableKinds = ["video/mp4;codecs=avc1.42E01F,mp4a.40.2", "video/mp4"];
const soundBits = 96_000;
const goodPictureBits = 2_500_000;
const poorPictureBits = 150_000;

async function film(video: HTMLVideoElement, maximumSize: number, work: VideoWork): Promise<Blob> {
  const bitsPerSecond = (maximumSize * 8 * 0.9) / video.duration - soundBits;
  if (bitsPerSecond < poorPictureBits) throw new CompressionError("The video is too long");
  const mimeType = writableKinds.find((kind) => MediaRecorder.isTypeSupported(kind));
  if (!mimeType) throw new CompressionError("This device can't write MP4");

  const isUpright = video.videoHeight > video.videoWidth;
  const limit = isUpright ? { width: 720, height: 1280 } : { width: 1280, height: 720 };
  const size = fitInto({ width: video.videoWidth, height: video.videoHeight }, limit);
  const canvas = Object.assign(document.createElement("canvas"), size);
  const sound = new AudioContext();
  const soundTrack = sound.createMediaStreamDestination();
  sound.createMediaElementSource(video).connect(soundTrack);
  const tracks = [...canvas.captureStream(30).getTracks(), ...soundTrack.stream.getTracks()];
  const recorder = new MediaRecorder(new MediaStream(tracks), {
    mimeType,
    videoBitsPerSecond: Math.min(goodPictureBits, bitsPerSecond),
    audioBitsPerSecond: soundBits,
  });

  const recorded = new Promise<Blob>((done) => {
    recorder.addEventListener("dataavailable", ({ data }) => done(data));
  });
  const drawing = canvas.getContext("2d");
  const draw = () => {
    drawing?.drawImage(video, 0, 0, size.width, size.height);
    if (recorder.state === "recording") requestAnimationFrame(draw);
  };
  recorder.start();
  draw();
  try {
    await playToTheEnd(video, work);
  } finally {
    recorder.stop();
    void sound.close();
  }
  return recorded;
}

function playToTheEnd(video: HTMLVideoElement, { signal, onProgress }: VideoWork): Promise<void> {
  return new Promise((done, fail) => {
    video.addEventListener("timeupdate", () => onProgress?.(video.currentTime / video.duration));
    signal?.addEventListener("abort", () => {
      fail(signal.reason);
      video.pause();
    });
    // The system pauses the video when the user leaves the app.
    video.addEventListener("pause", () => {
      if (video.ended) done();
      else fail(new CompressionError("The video was interrupted"));
    });
    video.play().catch(fail);
  });
}

function load(file: PickedFile): Promise<HTMLVideoElement> {
  const video = Object.assign(document.createElement("video"), { preload: "auto", playsInline: true, src: file.url });
  return new Promise((done, fail) => {
    video.addEventListener("loadeddata", () => done(video), { once: true });
    video.addEventListener("error", () => fail(new UnreadableVideo(file.name)), { once: true });
    // without this call, iPhones load no picture before the video is played
    video.load();
  });
}
