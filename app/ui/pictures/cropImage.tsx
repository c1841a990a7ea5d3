/*
 * Opens a sheet in which the user picks a part of a picture, and returns that part as a new JPEG.
 * `CropView` holds the current picture and the area last reported by the cropper, while
 * `CropFrame` holds position, zoom and frame size. The area is in pixels of the picture, so `cut`
 * needs to know nothing about the screen. Turning makes a new file, whose path is the key of
 * `CropFrame`, so position, zoom and frame start afresh.
 */
import TurnIcon from "icon:arrow-clockwise";
import DoneIcon from "icon:check-bold";
import WholeIcon from "icon:corners-out";
import CancelIcon from "icon:x-bold";
import { lazy, type PointerEvent, type ReactNode, useState } from "react";
import type { Area, Size } from "react-easy-crop";
import { pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { drawJpeg } from "@/platform/canvas";
import { type PickedFile, releaseFile } from "@/platform/files";
import { WhiteStatusBarText } from "../bars/WhiteStatusBarText";
import type { Icon } from "../icon";

/**
 * Fetched when the cropper is first rendered, which suspends until the module has arrived.
 */
const Cropper = lazy(() => import("react-easy-crop"));

/**
 * Lets the user crop a picture. The frame starts as a square whose width and height the user can change, unless
 * `lockedRatio` (width divided by height) is given. Returns null if the user leaves.
 */
export async function cropImage(picture: PickedFile, lockedRatio?: number): Promise<PickedFile | null> {
  const view = () => <CropView original={picture} lockedRatio={lockedRatio} />;
  return (await pushSheet<PickedFile>("crop-image", view, "Potong Foto")) ?? null;
}

function CropView({ original, lockedRatio }: { original: PickedFile; lockedRatio?: number }) {
  const page = usePage();
  const [picture, setPicture] = useState(original);
  // Undefined until the cropper reports an area. Until then the done button gets no `onPress` and
  // is disabled.
  const [area, setArea] = useState<Area>();
  const turn = async () => {
    setPicture(await turned(picture));
    // Only the results of earlier turns are released, and only after `turned` has finished reading
    // them. The original belongs to the caller.
    if (picture !== original) releaseFile(picture);
  };
  return (
    <div className="flex size-full lights-up flex-col bg-black pt-(--safe-top) pb-(--safe-bottom) text-white">
      <WhiteStatusBarText />
      <div className="flex justify-between">
        <BarButton icon={CancelIcon} label="Batal" onPress={() => page.back()} />
        <BarButton
          icon={DoneIcon}
          label="Selesai"
          onPress={area && (async () => page.close(await cut(picture, area)))}
        />
      </div>
      <CropFrame key={picture.path} picture={picture} lockedRatio={lockedRatio} onChange={setArea}>
        <BarButton icon={TurnIcon} label="Putar foto" onPress={turn} />
      </CropFrame>
    </div>
  );
}

function BarButton({ icon: ButtonIcon, label, onPress }: { icon: Icon; label: string; onPress?: () => void }) {
  return (
    <button
      type="button"
      aria-label={label}
      disabled={!onPress}
      onClick={onPress}
      className="p-16 active:text-brand disabled:opacity-50"
    >
      <ButtonIcon className="size-24" />
    </button>
  );
}

interface CropFrameProps {
  picture: PickedFile;
  lockedRatio?: number;
  onChange: (area: Area) => void;
  /** Further buttons below the picture. */
  children: ReactNode;
}
function CropFrame({ picture, lockedRatio, onChange, children }: CropFrameProps) {
  const [crop, setCrop] = useState({ x: 0, y: 0 });
  const [zoom, setZoom] = useState(1);
  // The size at which the picture appears on the screen at zoom 1, not its natural size. It is
  // also the limit for the frame.
  const [shown, setShown] = useState<Size>();
  // Undefined at first, so the cropper derives a frame from `aspect` and reports it through
  // `onCropSizeChange`. From then on, unless the ratio is locked, this state decides the size.
  const [frame, setFrame] = useState<Size>();
  // All three are needed: only a centred picture at zoom 1 coincides with a frame of its shown
  // size.
  const showWhole = () => {
    setCrop({ x: 0, y: 0 });
    setZoom(1);
    setFrame(shown);
  };
  return (
    <>
      <div className="relative flex-1">
        <Cropper
          image={picture.url}
          aspect={lockedRatio ?? 1}
          cropSize={lockedRatio ? undefined : frame}
          crop={crop}
          zoom={zoom}
          onCropChange={setCrop}
          onZoomChange={setZoom}
          onMediaLoaded={setShown}
          onCropSizeChange={setFrame}
          onCropComplete={(_, pixels) => onChange(pixels)}
        />
        {!lockedRatio && frame && shown && <Corners frame={frame} largest={shown} onResize={setFrame} />}
      </div>
      <div className="flex justify-center">
        {children}
        {!lockedRatio && <BarButton icon={WholeIcon} label="Seluruh foto" onPress={showWhole} />}
      </div>
    </>
  );
}

const corners = [
  "top-0 left-0 border-t-3 border-l-3",
  "top-0 right-0 border-t-3 border-r-3",
  "bottom-0 left-0 border-b-3 border-l-3",
  "right-0 bottom-0 border-r-3 border-b-3",
];
/**
 * In pixels on the screen, for width and height alike.
 */
const smallestFrame = 80;

/** Handles at the corners of the frame. Dragging a handle resizes the frame around its centre. */
function Corners({ frame, largest, onResize }: { frame: Size; largest: Size; onResize: (frame: Size) => void }) {
  const resize = ({ currentTarget: corner, pointerId, clientX, clientY }: PointerEvent) => {
    const box = corner.parentElement?.getBoundingClientRect();
    // Moves also arrive when a mouse merely passes over a handle. Only a pressed handle has
    // captured the pointer.
    if (!box || !corner.hasPointerCapture(pointerId)) return;
    // The upper limit is applied last, so a picture shown only 60 pixels high gets a frame of 60,
    // not 80.
    const between = (length: number, most: number) => Math.min(Math.max(length, smallestFrame), most);
    // The frame stays centred, so the pointer's distance from the middle is half the new size: 120
    // pixels across and 70 down give 240 by 140. The absolute value makes this work for all four
    // corners.
    onResize({
      width: between(2 * Math.abs(clientX - box.left - box.width / 2), largest.width),
      height: between(2 * Math.abs(clientY - box.top - box.height / 2), largest.height),
    });
  };
  return (
    <div className="pointer-events-none absolute inset-0 m-auto" style={{ width: frame.width, height: frame.height }}>
      {corners.map((place) => (
        <button
          key={place}
          type="button"
          tabIndex={-1}
          aria-hidden // works only by dragging; for keyboard and screen reader users, a button chooses the whole photo
          onPointerDown={({ currentTarget, pointerId }) => currentTarget.setPointerCapture(pointerId)}
          onPointerMove={resize}
          className={`pointer-events-auto absolute size-[32px] touch-none ${place}`}
        />
      ))}
    </div>
  );
}

/** Returns the part of the picture that is inside the frame. */
async function cut(picture: PickedFile, area: Area): Promise<PickedFile> {
  const image = await load(picture);
  // The canvas is as large as the area, and the negative offsets move the area's corner to its
  // origin. For an area at 200, 100 the picture is drawn at -200, -100, and what lies outside the
  // canvas is cut off.
  const canvas = draw(area, (drawing) => drawing.drawImage(image, -area.x, -area.y));
  return drawJpeg(canvas, area, 70);
}

/** Returns the picture, rotated clockwise by 90 degrees. */
async function turned(picture: PickedFile): Promise<PickedFile> {
  const image = await load(picture);
  // A quarter turn swaps the sides: 4000 by 3000 becomes 3000 by 4000.
  const size = { width: image.naturalHeight, height: image.naturalWidth };
  const canvas = draw(size, (drawing) => {
    // The shift is set first but takes effect after the rotation, which swings the picture to the
    // left of the canvas. With a new width of 3000, the bottom left corner at 0, 3000 rotates to
    // -3000, 0 and is shifted to 0, 0, the new top left.
    drawing.translate(size.width, 0);
    drawing.rotate(Math.PI / 2);
    drawing.drawImage(image, 0, 0);
  });
  return drawJpeg(canvas, size, 95);
}

async function load({ url }: PickedFile): Promise<HTMLImageElement> {
  const image = Object.assign(new Image(), { src: url });
  // Drawing needs decoded pixels, and `turned` needs the natural size. If the file can't be
  // decoded, this rejects, and `cut` or `turned` rejects with it.
  await image.decode();
  return image;
}

function draw({ width, height }: Size, paint: (drawing: CanvasRenderingContext2D) => void): HTMLCanvasElement {
  // The size is set before painting, because setting it later would clear the canvas and reset its
  // transform.
  const canvas = Object.assign(document.createElement("canvas"), { width, height });
  const drawing = canvas.getContext("2d");
  if (drawing) paint(drawing);
  return canvas;
}
