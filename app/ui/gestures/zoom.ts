/** A picture's position in its frame: moved by x and y from the frame's centre, and scaled around its own centre. */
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

/** Shows the whole picture. */
export const wholeView: View = { x: 0, y: 0, scale: 1 };

/** Zooms a picture so that the given point stays in place. The point is relative to the centre of the frame. */
export function zoomAround(view: View, point: Point, scale: number): View {
  const growth = scale / view.scale;
  return { x: point.x + (view.x - point.x) * growth, y: point.y + (view.y - point.y) * growth, scale };
}

/**
 * Limits the zoom and the position of a picture. It can get twice as large as needed to fill the frame. Its edges can't
 * be moved into the frame, and a side that is shorter than the frame is centred.
 */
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
