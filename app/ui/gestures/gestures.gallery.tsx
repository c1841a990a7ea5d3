/*
 * Lets a swipe be tried out: moving the text more than 16 pixels to either side and lifting the
 * finger shows a snack bar.
 */
import { Piece } from "../gallery/GalleryPage";
import { showSnackBar } from "../popups/snackBar";
import { SwipeActionWrapper } from "./SwipeActionWrapper";

export default function Gestures() {
  return (
    <Piece name="SwipeActionWrapper">
      <SwipeActionWrapper onSwiped={() => showSnackBar("Balas pesan ini")}>
        <p className="rounded-4 bg-surface p-12 text-12">Geser untuk membalas</p>
      </SwipeActionWrapper>
    </Piece>
  );
}
