import { NeedsResponseSummary } from "@/modules/notification/view/widget/NeedsResponseSummary";
import { Piece } from "@/ui/gallery/GalleryPage";
import { NewUploadsSection } from "./NewUploadsSection";

/** Sections that are used on other pages than the home page. */
export default function Explore() {
  return (
    <>
      <Piece name="NewUploadsSection">
        <NewUploadsSection />
      </Piece>
      <Piece name="NeedsResponseSummary">
        <NeedsResponseSummary />
      </Piece>
    </>
  );
}
