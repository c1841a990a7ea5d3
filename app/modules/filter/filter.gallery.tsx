import { useState } from "react";
import { Button } from "@/ui/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { openFilterSheet } from "./openFilterSheet";
import { openSortSheet } from "./openSortSheet";
import { FilterButton } from "./view/widget/FilterButton";
import { pickRating } from "./view/widget/RatingFilterSheet";

const nothing = () => {};
const pages = ["feeds", "search", "categories"] as const;

export default function FilterGallery() {
  const [rating, setRating] = useState(4);
  return (
    <>
      <Piece name="FilterButton">
        <FilterButton opens="filter" onPress={nothing} />
        <FilterButton opens="sort" labelled onPress={nothing} />
      </Piece>
      <Piece name="FilterSheet">
        {pages.map((page) => (
          <Button
            key={page}
            label={page}
            onPress={() =>
              openFilterSheet({ page, isCertified: page === "search", onApply: nothing, onReset: nothing })
            }
          />
        ))}
      </Piece>
      <Piece name="SortSheet">
        <Button label="rating" onPress={() => openSortSheet({ page: "rating", onApply: nothing })} />
      </Piece>
      <Piece name="RatingFilterSheet">
        <Button label={String(rating)} onPress={async () => setRating((await pickRating(rating)) ?? rating)} />
      </Piece>
    </>
  );
}
