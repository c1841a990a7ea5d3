/*
 * Answers GET requests for pictures with SVG drawings made on the spot. The path is split into a
 * kind and names; the kind chooses a drawing function, and the names give it a motif or the text
 * to write. The whole path seeds the dice for details such as angles and sizes, while the path
 * without its last number seeds the choice of colours. An unknown kind or motif gives undefined,
 * which becomes a 404.
 */
import { Hono } from "hono";
import { Dice, seedOf } from "../world/dice";
import { letters } from "./lettering";
import { type Ink, isMotif, motifs } from "./motifs";
import { drawPhoto } from "./photo";

/** Draws the pictures of a storage from their paths alone: the same path always gives the same picture. */
export function pictures(kinds: readonly string[]): Hono {
  return new Hono().get("*", (c) => {
    // The first two parts are skipped: the empty one before the leading slash and the one after
    // it. So /x/produk/cards/3-1.svg gives the kind produk and the names cards and 3-1. Splitting
    // comes before decoding, so that an encoded slash stays inside its name.
    const [, , kind = "", ...names] = c.req.path
      .replace(/\.svg$/, "")
      .split("/")
      .map(decode);
    const drawing = kinds.includes(kind) ? draw(kind, names) : undefined;
    if (!drawing) return c.text("Gambar tidak ditemukan", 404);
    // Caching for a year relies on a path having one fixed picture. After a change to a drawing,
    // browsers may keep showing the old one under the same path.
    return c.body(drawing, 200, {
      "Content-Type": "image/svg+xml; charset=utf-8",
      "Cache-Control": "public, max-age=31536000, immutable",
    });
  });
}

function draw(kind: string, [name = "", ...more]: string[]): string | undefined {
  // When draw calls itself for master or images, the outer kind is gone, so
  // master/produk/cards/3-1 gets the same seeds as produk/cards/3-1 and looks the same.
  const place = [kind, name, ...more].join("/");
  const dice = new Dice(seedOf(place));
  // The drawings of one set, such as "2-1" and "2-2", have the same colours.
  const ink = new Dice(seedOf(place.replace(/-\d+$/, ""))).pick(inks);
  switch (kind) {
    case "produk":
      if (!isMotif(name)) return undefined;
      return isPhotographed(more[0]) ? drawPhoto(name, dice) : drawProduct(name, dice, ink);
    case "master":
    case "images":
      // The next name becomes the kind, and the remaining names move up by one.
      return draw(name, more);
    case "kategori":
    case "topup":
      return isMotif(name) ? drawCategory(name, ink) : undefined;
    case "banner":
      return isMotif(name) ? drawBanner(name, more, ink) : undefined;
    case "banner-toko":
      return isMotif(name) ? drawStoreBanner(name, more, ink) : undefined;
    case "kabar":
      return isMotif(name) ? drawNews(name, more, ink) : undefined;
    case "avatar":
    case "toko":
      return drawInitials(name, kind === "toko", ink);
    case "bank":
      return drawLogo(name, ink);
    case "kurir":
    case "operator":
      return drawWideLogo(name, ink);
    case "kota":
      return drawSkyline(dice, ink);
    case "promo":
      return drawPromo(name, ink);
    default:
      return undefined;
  }
}

/**
 * Whether a product's picture looks like a photo. The name "3-1" means picture 1 of set 3. Of the eight sets, 3 and 7
 * look like photos.
 */
const isPhotographed = (picture = "") => Number.parseInt(picture, 10) % 4 === 3;

const inks: [Ink, ...Ink[]] = [
  { light: "#fff7e8", accent: "#f59f45", deep: "#5a2a27" },
  { light: "#eef6ff", accent: "#4f8df0", deep: "#1b2b5b" },
  { light: "#effdf6", accent: "#2fb98a", deep: "#123f3b" },
  { light: "#fdf0f6", accent: "#ee6a9b", deep: "#56183d" },
  { light: "#f5f1ff", accent: "#8d6cf0", deep: "#2d1b5e" },
  { light: "#fffbe6", accent: "#f0c23a", deep: "#4b3a10" },
  { light: "#eefbfd", accent: "#35b3cc", deep: "#123c4d" },
  { light: "#fff1ee", accent: "#ee6352", deep: "#521d1f" },
];

/** Draws a product on a table in soft light. Its angle differs a little from picture to picture. */
function drawProduct(motif: keyof typeof motifs, dice: Dice, ink: Ink): string {
  const spot = `<circle cx="${dice.between(60, 340)}" cy="${dice.between(40, 160)}" r="${dice.between(90, 170)}" fill="#fff" opacity=".28"/>`;
  const turn = dice.between(-10, 10);
  const size = dice.between(118, 140) / 100;
  return svg(
    400,
    400,
    `${ground(ink)}${spot}<ellipse cx="200" cy="330" rx="130" ry="16" fill="${ink.deep}" opacity=".16"/>
    <g transform="translate(200 200) rotate(${turn}) scale(${size})">${motifs[motif](ink)}</g>`,
  );
}

function drawCategory(motif: keyof typeof motifs, ink: Ink): string {
  // A copy, so that the entry in inks keeps its own light colour.
  const dark = { ...ink, light: "#fff" };
  return svg(
    400,
    400,
    `<rect width="400" height="400" fill="${ink.deep}"/><circle cx="290" cy="110" r="190" fill="${ink.accent}" opacity=".55"/>
    <g transform="translate(262 140) rotate(8) scale(1.15)">${motifs[motif](dark)}</g>`,
  );
}

/**
 * Missing names become empty strings, so a path with only a motif still gives a banner, just
 * without text.
 */
function drawBanner(motif: keyof typeof motifs, [title = "", line = ""]: string[], ink: Ink): string {
  return svg(
    984,
    330,
    `<rect width="984" height="330" fill="${ink.deep}"/><circle cx="800" cy="150" r="260" fill="${ink.accent}" opacity=".7"/>
    <circle cx="650" cy="330" r="120" fill="${ink.accent}" opacity=".35"/><g transform="translate(780 165) rotate(-6) scale(1.25)">${motifs[motif](ink)}</g>
    <g fill="#fff">${letters(title, { x: 56, y: 150, size: 62, weight: 700 })}</g>
    <g fill="#fff" opacity=".85">${letters(line, { x: 56, y: 210, size: 34, weight: 400 })}</g>`,
  );
}

/**
 * Draws a store's banner. It is narrower than the marketplace's banners, because the carousel also shows parts of the
 * banners before and after it.
 */
function drawStoreBanner(motif: keyof typeof motifs, [title = "", line = ""]: string[], ink: Ink): string {
  // Titles of up to 14 characters get the full size of 62. Longer ones shrink: 30 characters give
  // 900 / 30 = 30. An empty title gives Infinity, which Math.min turns into 62.
  return svg(
    880,
    330,
    `<rect width="880" height="330" fill="${ink.deep}"/><circle cx="730" cy="150" r="250" fill="${ink.accent}" opacity=".7"/>
    <g transform="translate(715 165) rotate(-6) scale(1.1)">${motifs[motif](ink)}</g>
    <g fill="#fff">${letters(title, { x: 56, y: 150, size: Math.min(62, 900 / title.length), weight: 700 })}</g>
    <g fill="#fff" opacity=".85">${letters(line, { x: 56, y: 210, size: 34, weight: 400 })}</g>`,
  );
}

/** Draws the picture of a news item, high enough to fill the top of the page. */
function drawNews(motif: keyof typeof motifs, [title = "", line = ""]: string[], ink: Ink): string {
  return svg(
    720,
    480,
    `<rect width="720" height="480" fill="${ink.deep}"/><circle cx="470" cy="400" r="250" fill="${ink.accent}" opacity=".7"/>
    <g transform="translate(400 320) rotate(-6) scale(1.1)">${motifs[motif](ink)}</g>
    <g fill="#fff">${letters(title, { x: 48, y: 110, size: 60, weight: 700 })}</g>
    <g fill="#fff" opacity=".85">${letters(line, { x: 48, y: 164, size: 32, weight: 400 })}</g>`,
  );
}

function drawPromo(text: string, ink: Ink): string {
  return svg(
    1080,
    168,
    `<rect width="1080" height="168" fill="${ink.accent}"/><path d="M760 0h320v168H690z" fill="${ink.deep}" opacity=".25"/>
    <g fill="#fff">${letters(text, { x: 48, y: 98, size: 42, weight: 600 })}</g>`,
  );
}

function drawInitials(name: string, isStore: boolean, ink: Ink): string {
  // Takes the first letters of at most two words: "toko maju jaya" becomes TM. Destructuring a
  // word takes a whole code point, so a surrogate pair isn't cut in half, and the empty part
  // between two spaces adds no letter.
  const initials = name
    .split(" ")
    .slice(0, 2)
    .map(([letter = ""]) => letter.toUpperCase())
    .join("");
  // Five half circles of 40 units, drawn from right to left, add up to the width of 200.
  const awning = `<path d="M0 0h200v44a20 20 0 0 1-40 0 20 20 0 0 1-40 0 20 20 0 0 1-40 0 20 20 0 0 1-40 0 20 20 0 0 1-40 0z" fill="${ink.accent}"/>`;
  return svg(
    200,
    200,
    `<rect width="200" height="200" fill="${isStore ? ink.light : ink.accent}"/>${isStore ? awning : ""}
    <g fill="${isStore ? ink.deep : "#fff"}">${letters(initials, { x: 100, y: isStore ? 148 : 127, size: 76, weight: 600, centred: true })}</g>`,
  );
}

/** Draws a square logo, such as a bank's: the name on a tile. */
function drawLogo(name: string, ink: Ink): string {
  // Names of up to 3 characters get size 36; 5 characters get 130 / 5 = 26.
  return svg(
    100,
    100,
    `<rect width="100" height="100" rx="18" fill="${ink.deep}"/><path d="M12 74h76" stroke="${ink.accent}" stroke-width="8" stroke-linecap="round"/>
    <g fill="#fff">${letters(name, { x: 50, y: 56, size: Math.min(36, 130 / name.length), weight: 700, centred: true })}</g>`,
  );
}

/** Draws the wide logo of a courier or a mobile operator. */
function drawWideLogo(name: string, ink: Ink): string {
  return svg(
    160,
    60,
    `<rect width="160" height="60" rx="10" fill="${ink.deep}"/><path d="M14 48h132" stroke="${ink.accent}" stroke-width="4" stroke-linecap="round"/>
    <g fill="#fff">${letters(name, { x: 80, y: 36, size: Math.min(30, 250 / name.length), weight: 700, centred: true })}</g>`,
  );
}

/** Draws a city at dusk. */
function drawSkyline(dice: Dice, ink: Ink): string {
  // Houses stand 34 units apart and are 31 wide. The last one begins at 374 and is cut off at the
  // edge of the picture.
  const houses = Array.from({ length: 12 }, (_, at) => {
    const height = dice.between(60, 230);
    // Each full 34 units of height give one row of two windows. A house of 100 gets 2 rows, at y
    // 312 and 346, below its roof at 300. The dice are asked once per row, so both windows of a
    // row are equally bright.
    const windows = Array.from(
      { length: Math.floor(height / 34) },
      (_, row) =>
        `<path d="M${at * 34 + 8} ${412 - height + row * 34}h6m6 0h6" stroke="${ink.light}" stroke-width="9" opacity="${dice.chance(0.6) ? 0.5 : 0.15}"/>`,
    );
    return `<rect x="${at * 34}" y="${400 - height}" width="31" height="${height}" fill="${ink.deep}"/>${windows.join("")}`;
  });
  return svg(
    400,
    400,
    `${ground(ink)}<circle cx="${dice.between(90, 310)}" cy="120" r="46" fill="${ink.light}"/>${houses.join("")}`,
  );
}

/**
 * The white rectangle must come first, because the gradient ends at 62 percent opacity and would
 * otherwise let the background of the page through. The size is fixed, so this suits only pictures
 * of 400 by 400.
 */
function ground({ light, accent }: Ink): string {
  return `<defs><linearGradient id="ground" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${accent}" stop-opacity=".62"/></linearGradient></defs>
    <rect width="400" height="400" fill="#fff"/><rect width="400" height="400" fill="url(#ground)"/>`;
}

function svg(width: number, height: number, content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`;
}

/**
 * A stray percent sign, as in "100%", makes decodeURIComponent throw. The part is then used as it
 * came, and the request doesn't fail.
 */
function decode(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}
