/*
 * Turns a line of text into one SVG path element: fontkit lays out the glyphs, and each outline is
 * scaled, placed on the baseline and joined to the rest. Fonts are kept by weight, so later calls
 * with the same weight don't read the file again.
 */
import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { create, type Font } from "fontkit";

interface Lettering {
  x: number;
  /** The baseline of the letters. */
  y: number;
  size: number;
  weight: number;
  centred?: boolean;
}

/** Draws text in the app's font as outlines, because an SVG picture can't load the font. */
export function letters(text: string, { x, y, size, weight, centred = false }: Lettering): string {
  const font = inWeight(weight);
  const scale = size / font.unitsPerEm;
  const { glyphs, positions, advanceWidth } = font.layout(text);
  let at = centred ? x - (advanceWidth * scale) / 2 : x;
  const outlines = glyphs.map(({ path }, index) => {
    // Font outlines have y pointing up and SVG has it pointing down, so the negative scale keeps
    // the letters upright.
    const outline = path.scale(scale, -scale).translate(at, y).toSVG();
    at += (positions[index]?.xAdvance ?? 0) * scale;
    return outline;
  });
  return `<path d="${outlines.join("")}"/>`;
}

const file = createRequire(import.meta.url).resolve("@fontsource-variable/outfit/files/outfit-latin-wght-normal.woff2");
const weights = new Map<number, Font>();

function inWeight(weight: number): Font {
  const known = weights.get(weight);
  if (known) return known;
  const opened = create(readFileSync(file));
  if (!("getVariation" in opened)) throw new Error("The font has no weights");
  const font = opened.getVariation({ wght: weight });
  weights.set(weight, font);
  return font;
}
