import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { ReviewCard } from "./ReviewCard";
import { RatingModel } from "./rating.model";

test("whoever is known no longer has a name below a store, too", () => {
  expect(renderToStaticMarkup(<ReviewCard review={RatingModel()} ofStore />)).toContain("Anonim");
});
