/*
 * Renders a review built without any data to static markup, so no browser page is needed.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { ReviewCard } from "./ReviewCard";
import { RatingModel } from "./rating.model";

test("shows an unknown reviewer as Anonim in the reviews of a store", () => {
  expect(renderToStaticMarkup(<ReviewCard review={RatingModel()} ofStore />)).toContain("Anonim");
});
