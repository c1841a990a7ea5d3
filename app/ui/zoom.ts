/** How a picture lies in its frame: moved from the middle by x and y, then enlarged around its own middle. */
export interface View {
  readonly x: number;
  readonly y: number;
  readonly scale: number;
}
export interface Size {
  readonly width: number;
  readonly height: number;
}
interface Point {
  readonly x: number;
  readonly y: number;
}

/** The whole picture can be seen. */
export const wholeView: View = { x: 0, y: 0, scale: 1 };

/** Enlarges the picture and keeps what lies at the point where it is. The point counts from the frame's middle. */
export function zoomAround(view: View, point: Point, scale: number): View {
  const growth = scale / view.scale;
  return { x: point.x + (view.x - point.x) * growth, y: point.y + (view.y - point.y) * growth, scale };
}

/** Twice the size at which the picture fills its frame is the most. No edge is drawn further in than it must be. */
export function keepInside(view: View, frame: Size, picture: Size): View {
  const filling = Math.max(frame.width / picture.width, frame.height / picture.height);
  const scale = clamp(view.scale, 1, 2 * filling);
  const { x, y } = zoomAround(view, { x: 0, y: 0 }, scale);
  const space = (inFrame: number, inPicture: number) => Math.max(0, (inPicture * scale - inFrame) / 2);
  const spaceX = space(frame.width, picture.width);
  const spaceY = space(frame.height, picture.height);
  return { x: clamp(x, -spaceX, spaceX), y: clamp(y, -spaceY, spaceY), scale };
}

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);
