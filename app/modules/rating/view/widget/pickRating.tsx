/*
 * Lets the user narrow reviews to one star rating. A tap on a row changes only the sheet's own
 * state; the footer button closes the page with that value, so the caller learns of the choice
 * just once. The value 0 stands for "no filter".
 */
import StarIcon from "icon:star-fill";
import { useState } from "react";
import { usePage } from "@/core/page";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { RadioRow } from "@/ui/fields/RadioRow";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Opens a bottom sheet to filter reviews. Resolves with the chosen number of stars, or 0 for all reviews. */
export function pickRating(initialRate: number): Promise<number | undefined> {
  // Callers must compare the result with undefined instead of testing its truth, because 0 is a
  // real answer.
  return showBottomSheetView<number>(() => <RatingFilterSheet initialRate={initialRate} />);
}

function RatingFilterSheet({ initialRate }: { initialRate: number }) {
  const page = usePage();
  // `initialRate` only seeds the state. With 4, row 4 starts selected; a second tap on it gives 0,
  // which also hides "Reset".
  const [selectedRate, setSelectedRate] = useState(initialRate);
  return (
    <SheetFrame
      title="Rating"
      action={
        selectedRate > 0 && (
          <TextLink standalone onPress={() => setSelectedRate(0)}>
            Reset
          </TextLink>
        )
      }
      footer={<Button label="Terapkan" onPress={() => page.close(selectedRate)} />}
    >
      <div className="divide-y divide-line">
        {[1, 2, 3, 4, 5].map((rate) => (
          <RadioRow
            key={rate}
            label={String(rate)}
            image={<StarIcon className="size-16 text-star" />}
            selected={rate === selectedRate}
            onPress={() => setSelectedRate(rate === selectedRate ? 0 : rate)}
            mark="end"
          />
        ))}
      </div>
    </SheetFrame>
  );
}
