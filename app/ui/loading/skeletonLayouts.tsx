/*
 * Maps the name of each preset to a function that draws the grey boxes of a placeholder.
 * `SkeletonOptions` sets the names and their options, and `layouts` must have a function for each,
 * so a new preset has to be added to both. `Skeleton` picks the function by its name and puts the
 * result into a `SkeletonShimmer`, which is why the layouts don't do so themselves. Repeated parts
 * are drawn with `times`.
 */
import { Fragment, type ReactNode } from "react";
import { scaleRadius } from "../scale";
import { SkeletonBox as Box } from "./SkeletonShimmer";

/**
 * Presets without options. `Skeleton` still hands them its properties, which they ignore.
 */
type FixedLayout =
  | "cardStrip"
  | "cart"
  | "chat"
  | "detailPage"
  | "discussion"
  | "image"
  | "noticePage"
  | "productDetail"
  | "storeForm"
  | "tracking";

/** The options of each preset. */
export interface SkeletonOptions extends Record<FixedLayout, object> {
  cardList: {
    count?: number;
    cardHeight?: number;
    gap?: number;
    /** Leaves the usual space between a title and the first card. */
    gapAbove?: boolean;
    /** Space at the sides. */
    padded?: boolean;
  };
  grid: { count?: number; tileHeight?: number; columns?: number; gap?: number };
  /** White cards with these heights. They may overlap a dark header. */
  cards: { heights: readonly number[] };
  horizontalGrid: { rows?: number };
  /** A list without cards. A row has lines of text, and up to two pictures, whose classes set their size and shape. */
  rows: { count?: number; lines?: number; picture?: string; endPicture?: string };
  /**
   * Required, because the layout has no default. With 0, `SkeletonBox` would set no height at all.
   */
  sectionBlock: { height: number };
  /** `isCertified` adds two lines for the store's description. */
  storeHeader: { isCertified?: boolean };
}

/**
 * The mapped type ties each function to the options of its own preset, and a preset without a
 * function doesn't compile. The functions use constants that are declared further down. This works
 * because they run only when a skeleton is drawn, after the whole module has been evaluated.
 */
export const layouts: { [P in keyof SkeletonOptions]: (options: SkeletonOptions[P]) => ReactNode } = {
  // The gap lies only between cards. With the defaults, the height is 8 + 5 * 130 + 4 * 16 = 722
  // design units.
  cardList: ({ count = 5, cardHeight = 130, gap = 16, gapAbove = true, padded = true }) => (
    <div
      className={`flex flex-col ${padded ? "px-16" : ""}`}
      style={{ gap: scaleRadius(gap), paddingTop: gapAbove ? scaleRadius(8) : undefined }}
    >
      {times(count, (key) => (
        <Box key={key} height={cardHeight} className="shrink-0 rounded-4" />
      ))}
    </div>
  ),

  // The defaults give 10 / 2 = 5 rows. If `count` isn't a multiple of `columns`, the last row
  // stays partly empty.
  grid: ({ count = 10, tileHeight = 250, columns = 2, gap = 24 }) => (
    <div className="grid px-16 py-8" style={{ gap: scaleRadius(gap), gridTemplateColumns: `repeat(${columns}, 1fr)` }}>
      {times(count, (key) => (
        <Box key={key} height={tileHeight} className="rounded-2" />
      ))}
    </div>
  ),

  // A height is that of the whole card. The upper box keeps its size, and the lower one takes what
  // the padding, the gap and the upper box leave over, so a very small height leaves nothing for
  // it.
  cards: ({ heights }) => (
    <div className="relative flex flex-col gap-12 px-16 pt-8 pb-16">
      {heights.map((height, key) => (
        <div
          key={key}
          className="flex flex-col gap-12 rounded-8 bg-white p-16 shadow-card"
          style={{ height: scaleRadius(height) }}
        >
          <Box className="h-12 w-120 shrink-0 rounded-4" />
          <Box className="flex-1 rounded-4" />
        </div>
      ))}
    </div>
  ),

  // Boxes fill a column from top to bottom before the next one starts. Three boxes for each row
  // thus make three columns: 2 rows give 6 boxes, in 3 columns of 2. The boxes set no height,
  // since they stretch to that of their row.
  horizontalGrid: ({ rows = 1 }) => (
    <div
      className="grid w-max grid-flow-col gap-6 pl-16"
      style={{ gridTemplateRows: `repeat(${rows}, calc(100 * var(--u)))` }}
    >
      {times(rows * 3, (key) => (
        <Box key={key} className="w-140 rounded-8" />
      ))}
    </div>
  ),

  // Returns an array without an element around it. The first line of text is 4/5 wide and the
  // second 3/5; from the third on, the lookup finds nothing and `??` makes it 1/4. Only `picture`
  // removes the border between rows, `endPicture` doesn't.
  rows: ({ count = 6, lines = 2, picture, endPicture }) =>
    times(count, (key) => (
      <div key={key} className={`mx-16 flex items-center gap-12 py-8 ${picture ? "" : "border-line border-b"}`}>
        {picture && <Box className={`shrink-0 ${picture}`} />}
        <div className="flex flex-1 flex-col gap-8">
          {times(lines, (line) => (
            <Box key={line} className={`h-12 rounded-4 ${["w-4/5", "w-3/5"][line] ?? "w-1/4"}`} />
          ))}
        </div>
        {endPicture && <Box className={`shrink-0 ${endPicture}`} />}
      </div>
    )),

  sectionBlock: ({ height }) => <Box height={height} className="mx-16 mt-16 rounded-8" />,

  // A card takes 100% / 1.3, about 77% of the width, so that a part of the second one shows.
  // Without `shrink-0`, all three would be squeezed into the strip.
  cardStrip: () => (
    <div className="flex gap-8 pl-16">
      {times(3, (key) => (
        <Box key={key} className="h-70 w-[calc(100%/1.3)] shrink-0 rounded-2" />
      ))}
    </div>
  ),

  // One row for the store, then two for products. The ticks are plain frames and don't gleam like
  // the boxes.
  cart: () => (
    <div className="flex flex-col pt-16">
      <div className="mb-26 flex items-center gap-8 px-16">
        <Tick />
        <Box className="h-12 w-100 rounded-full" />
      </div>
      {times(2, (key) => (
        <div key={key} className="mb-26 flex items-center gap-12 px-16">
          <Tick />
          <Box className="size-48" />
          <div className="flex flex-1 flex-col gap-14">
            <Box className="h-12 w-150 rounded-full" />
            <div className="flex items-center justify-between">
              <Box className="h-12 w-80 rounded-full" />
              <Box className="h-24 w-80" />
            </div>
          </div>
        </div>
      ))}
      <Box className="h-8" />
    </div>
  ),

  // The boxes with `self-end` stand on the right, like one side of a conversation. The fragment
  // carries the key and adds no element, so all 14 boxes remain children of the column, which
  // `gap-12` and `self-end` depend on.
  chat: () => (
    <div className="flex flex-col gap-12 px-16 pt-24">
      {times(2, (key) => (
        <Fragment key={key}>
          <Box className="h-24 w-240 rounded-8" />
          <Box className="h-24 w-200 rounded-8" />
          <Box className="h-24 w-240 self-end rounded-8" />
          <Box className="h-24 w-200 self-end rounded-8" />
          <Box className="h-24 w-280 rounded-8" />
          <Box className="h-24 w-120 rounded-8" />
          <Box className="h-24 w-210 self-end rounded-8" />
        </Fragment>
      ))}
    </div>
  ),

  // The distances differ, so each part sets its own margin below instead of a common gap.
  detailPage: () => (
    <div className="flex flex-col px-16 pt-16">
      <Box className="mb-8 h-144 rounded-8" />
      <div className="mb-16 flex items-center gap-8">
        <Box className="size-48 rounded-full" />
        <div className="flex flex-1 flex-col gap-4">
          <Box className="h-16 rounded-8" />
          <Box className="h-16 w-180 rounded-8" />
        </div>
      </div>
      <Box className="mb-4 h-16 w-56 rounded-8" />
      <Box className="mb-2 h-16 rounded-8" />
      <Box className="mb-16 h-16 w-180 rounded-8" />
      <Box className="mb-8 h-70 rounded-8" />
      <Box className="mb-8 h-70 rounded-8" />
      <Box className="h-16 rounded-8" />
    </div>
  ),

  discussion: () => (
    <div className="flex flex-col gap-4 p-12">
      <Box className="mb-4 h-12 w-120 rounded-4" />
      <Comment />
      <Comment isReply />
      <Comment />
    </div>
  ),

  image: () => <Box className="size-100 rounded-8" />,

  noticePage: () => (
    <div className="flex flex-col gap-16 p-16">
      <Box className="h-60 rounded-8" />
      {times(3, (key) => (
        <Box key={key} className="h-100 rounded-8" />
      ))}
    </div>
  ),

  productDetail: () => (
    <div className="flex flex-col gap-14 p-16">
      <Box className="h-300 rounded-8" />
      <div className="flex flex-col gap-8">
        <Box className="h-24 w-120 rounded-8" />
        <Box className="h-24 w-200 rounded-8" />
        <Box className="h-24 w-45 rounded-8" />
      </div>
      <Box className="h-150 rounded-8" />
      <div className="flex gap-12 px-6">
        {times(3, (key) => (
          <Box key={key} className="h-200 w-150 shrink-0 rounded-8" />
        ))}
      </div>
    </div>
  ),

  storeForm: () => (
    <div className="flex flex-col gap-4 px-16">
      <Box className="mt-16 mb-12 h-20 w-80 rounded-8" />
      <Box className="mb-8 h-50 rounded-8" />
      {times(3, (key) => (
        <div key={key} className="mb-4 flex flex-col gap-4">
          <Box className="h-16 w-80 rounded-8" />
          <Box className="h-30 rounded-8" />
        </div>
      ))}
    </div>
  ),

  // `lh` is the line height of the box itself. The text classes on the empty box are therefore
  // needed: they make `2lh` as high as two lines of text in that size.
  storeHeader: ({ isCertified }) => (
    <div className="flex flex-col gap-8 px-16 pt-8">
      <div className="flex items-center gap-12">
        <Box className="size-46 rounded-full" />
        <div className="flex flex-col gap-8">
          {times(3, (key) => (
            <Box key={key} className="h-12 w-100 rounded-full" />
          ))}
        </div>
      </div>
      {isCertified && <Box className="h-[2lh] rounded-4 text-12 leading-135" />}
    </div>
  ),

  tracking: () => (
    <div className="flex flex-col px-16">
      {times(2, (key) => (
        <div key={key} className="flex justify-between pt-16">
          <Box className="h-16 w-100 rounded-8" />
          <Box className="h-16 w-75 rounded-8" />
        </div>
      ))}
      {times(5, (key) => (
        <div key={key} className="mt-32 flex flex-col gap-8">
          <div className="flex justify-between">
            <Box className="h-16 w-160 rounded-8" />
            <Box className="h-16 w-40 rounded-8" />
          </div>
          <Box className="h-16 w-240 rounded-8" />
        </div>
      ))}
    </div>
  ),
};

/** The check box of a store or a product in the cart. */
const Tick = () => <div className="size-18 rounded-4 border-2 border-[#eaeaea]" />;

/**
 * Within this module, the name hides the global `Comment` of the DOM.
 */
const Comment = ({ isReply = false }) => (
  <div className={`flex items-center gap-4 ${isReply ? "pl-20" : ""}`}>
    <Box className="size-24 rounded-full" />
    <Box className="h-12 w-180 rounded-4" />
  </div>
);

/**
 * Calls `draw` with 0 to `count` - 1: a count of 3 gives the keys 0, 1 and 2, and 0 gives an empty
 * array. An index is enough as a key here, since the placeholders hold no state and don't change
 * their order.
 */
const times = (count: number, draw: (key: number) => ReactNode) => Array.from({ length: count }, (_, key) => draw(key));
