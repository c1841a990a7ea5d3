/** The colours of one picture, from light to dark. */
export interface Ink {
  /**
   * Written as is into fill and stroke attributes, like the other two, so it must be a colour that
   * SVG understands.
   */
  light: string;
  accent: string;
  deep: string;
}

/**
 * Follows the keys of the object below, so a drawing added there is at once a valid name here and
 * in isMotif.
 */
export type Motif = keyof typeof motifs;

/** The drawings of which pictures are made. Each is about 200 units wide or high, with 0,0 near its centre. */
export const motifs = {
  // A drawing takes its colours from the Ink alone, because drawPhoto makes a shadow by calling
  // the same function with black three times. The turns also give the offsets: -18 moves a card 36
  // to the left and 9 down, along its own turned axes. Later cards cover earlier ones, so the
  // right one lies on top. Index 1 is the middle card, which swaps the two fills.
  cards: ({ light, accent, deep }: Ink) =>
    [-18, 0, 18]
      .map(
        (turn, index) => `<g transform="rotate(${turn}) translate(${turn * 2} ${Math.abs(turn) / 2})">
      <rect x="-52" y="-76" width="104" height="152" rx="10" fill="${index === 1 ? light : accent}" stroke="${deep}" stroke-width="4"/>
      <path d="M0-38 11-12 39-10 17 8 24 35 0 20-24 35-17 8-39-10-11-12Z" fill="${index === 1 ? accent : light}"/></g>`,
      )
      .join(""),
  // The outline is repeated in controllerSilhouette, so a change to its shape belongs in both
  // places. The buttons come last, because the body would cover them otherwise.
  controller: ({ light, accent, deep }: Ink) => `
    <path d="M-62-48h124c34 0 46 40 46 92 0 34-36 36-52 4l-10-18h-92l-10 18c-16 32-52 30-52-4 0-52 12-92 46-92z" fill="${light}" stroke="${deep}" stroke-width="5"/>
    <path d="M-62-22v32M-78-6h32" stroke="${deep}" stroke-width="12" stroke-linecap="round"/>
    <g fill="${accent}"><circle cx="62" cy="-22" r="8"/><circle cx="62" cy="10" r="8"/><circle cx="46" cy="-6" r="8"/><circle cx="78" cy="-6" r="8"/></g>`,
  phone: ({ light, accent, deep }: Ink) => `
    <rect x="-48" y="-92" width="96" height="184" rx="18" fill="${deep}"/>
    <rect x="-41" y="-84" width="82" height="168" rx="12" fill="${light}"/>
    <circle cx="14" cy="6" r="44" fill="${accent}" opacity=".8"/><circle cx="-12" cy="-28" r="26" fill="${accent}" opacity=".45"/>
    <rect x="-14" y="-78" width="28" height="7" rx="4" fill="${deep}"/>`,
  // The accent shape ends in the lower corners of the screen with arcs of radius 6, the same as
  // the screen's rx. With square corners it would stick out over the frame.
  tablet: ({ light, accent, deep }: Ink) => `
    <rect x="-96" y="-70" width="192" height="140" rx="14" fill="${deep}"/><rect x="-86" y="-60" width="172" height="120" rx="6" fill="${light}"/>
    <path d="M-86 42c40-60 66-10 92-40s50-18 80-2v54a6 6 0 0 1-6 6H-80a6 6 0 0 1-6-6z" fill="${accent}"/><circle cx="46" cy="-30" r="14" fill="${accent}" opacity=".6"/>`,
  figure: ({ light, accent, deep }: Ink) => `
    <ellipse cy="92" rx="66" ry="12" fill="${deep}"/><path d="M-36-22C-70 10-74 44-84 62l40-8z" fill="${accent}"/>
    <path d="M-24-30h48l10 62H10L14 90H-4L0 40-10 90h-18l4-58h-10z" fill="${light}" stroke="${deep}" stroke-width="4" stroke-linejoin="round"/>
    <path d="M22-24 66-58" stroke="${light}" stroke-width="14" stroke-linecap="round"/><path d="M62-50 82-96" stroke="${accent}" stroke-width="7" stroke-linecap="round"/>
    <circle cy="-54" r="24" fill="${light}" stroke="${deep}" stroke-width="4"/><path d="M-24-56a24 24 0 0 1 48 0l-14-8-10 6-10-6z" fill="${deep}"/>`,
  gem: ({ light, accent, deep }: Ink) => `
    <path d="M-52-62H52L92-14 0 86-92-14z" fill="${accent}" stroke="${deep}" stroke-width="5" stroke-linejoin="round"/>
    <path d="M-52-62-30-14H30L52-62zM-92-14h62L0 86z" fill="${light}" opacity=".65"/><path d="M-30-14h60L0 86z" fill="${light}" opacity=".9"/>`,
  // Drawn upright around x 0 and turned as a whole by the group, which keeps the coordinates
  // simple. The tip at 0,-102 ends up near 68,-76, at the upper right.
  sword: ({ light, accent, deep }: Ink) => `<g transform="rotate(42)">
    <path d="M-13 34v-112L0-102l13 24V34z" fill="${light}" stroke="${deep}" stroke-width="4" stroke-linejoin="round"/><path d="M0-92V30" stroke="${deep}" stroke-width="2"/>
    <rect x="-44" y="34" width="88" height="14" rx="7" fill="${accent}" stroke="${deep}" stroke-width="4"/>
    <rect x="-8" y="48" width="16" height="40" fill="${deep}"/><circle cy="94" r="12" fill="${accent}" stroke="${deep}" stroke-width="4"/></g>`,
  shield: ({ light, accent, deep }: Ink) => `
    <path d="M0-92 76-66V2c0 46-32 72-76 92C-44 74-76 48-76 2v-68z" fill="${light}" stroke="${deep}" stroke-width="6" stroke-linejoin="round"/>
    <path d="M0-74 58-54V2c0 36-24 56-58 72z" fill="${accent}"/><path d="M0-34 12-8l28 2L18 12l8 28L0 24-26 40l8-28L-40-6l28-2z" fill="${deep}"/>`,
  robot: ({ light, accent, deep }: Ink) => `
    <path d="M-30-62-52-96M30-62 52-96" stroke="${accent}" stroke-width="10" stroke-linecap="round"/>
    <rect x="-40" y="-72" width="80" height="54" rx="12" fill="${light}" stroke="${deep}" stroke-width="5"/><path d="M-26-50h52l-8 14h-36z" fill="${accent}"/>
    <path d="M-62-10h124l-16 66h-92z" fill="${light}" stroke="${deep}" stroke-width="5" stroke-linejoin="round"/><circle cy="18" r="14" fill="${accent}"/>
    <rect x="-88" y="-8" width="20" height="62" rx="9" fill="${deep}"/><rect x="68" y="-8" width="20" height="62" rx="9" fill="${deep}"/>
    <path d="M-34 62h24v32h-30zM10 62h24l6 32H10z" fill="${deep}"/>`,
  car: ({ light, accent, deep }: Ink) => `
    <path d="M-98 30c-4-30 10-38 34-42l28-34h60l34 34c30 4 42 14 40 42z" fill="${accent}" stroke="${deep}" stroke-width="5" stroke-linejoin="round"/>
    <path d="M-46-12l18-22h20v22zM4-34h16l22 22H4z" fill="${light}"/><path d="M-96 14h192" stroke="${light}" stroke-width="5"/>
    <g fill="${deep}"><circle cx="-54" cy="34" r="22"/><circle cx="54" cy="34" r="22"/></g><g fill="${light}"><circle cx="-54" cy="34" r="9"/><circle cx="54" cy="34" r="9"/></g>`,
  // Ears and limbs come before the body and head, which hide the inner part of their outlines. An
  // ear's centre is about 50 units from the head's centre and the head's radius is 48, so roughly
  // half of each ear shows.
  bear: ({ light, accent, deep }: Ink) => `
    <g fill="${light}" stroke="${deep}" stroke-width="5"><circle cx="-34" cy="-76" r="17"/><circle cx="34" cy="-76" r="17"/><path d="M-62 2c-22 10-30 30-24 46s22 8 30-6zM62 2c22 10 30 30 24 46s-22 8-30-6z"/>
    <rect x="-52" y="0" width="104" height="92" rx="40"/><circle cy="-40" r="48"/></g>
    <ellipse cy="52" rx="28" ry="30" fill="${accent}"/><g fill="${deep}"><circle cx="-17" cy="-46" r="5"/><circle cx="17" cy="-46" r="5"/><ellipse cy="-30" rx="9" ry="6"/></g>`,
  ball: ({ light, deep, accent }: Ink) => `
    <circle r="86" fill="${light}" stroke="${deep}" stroke-width="6"/><path d="M0-32 30-10 19 26h-38l-11-36z" fill="${accent}" stroke="${deep}" stroke-width="5"/>
    <path d="M0-32v-50M30-10l48-18M19 26l32 42M-19 26l-32 42M-30-10l-48-18" stroke="${deep}" stroke-width="5"/>`,
  // The small controller is drawn around 0,0, then shrunk to 42 percent and moved to the lower
  // right. Its width of 216 units becomes about 91, from x 17 to 107.
  console: ({ light, accent, deep }: Ink) => `
    <path d="M-30-94c24-8 36-8 60 0L22 84h-44z" fill="${light}" stroke="${deep}" stroke-width="5"/><path d="M-12-92h24L8 84H-8z" fill="${deep}"/>
    <path d="M-18-84-14 78M18-84 14 78" stroke="${accent}" stroke-width="4"/><rect x="-44" y="82" width="88" height="12" rx="6" fill="${deep}"/>
    <g transform="translate(62 52) scale(.42)">${controllerSilhouette(light, deep)}</g>`,
  handheld: ({ light, accent, deep }: Ink) => `
    <rect x="-102" y="-52" width="204" height="104" rx="30" fill="${accent}" stroke="${deep}" stroke-width="5"/><rect x="-58" y="-42" width="116" height="84" rx="6" fill="${deep}"/>
    <path d="M-50 34V-34H50l-30 40-24-16-30 44z" fill="${light}"/><g fill="${light}"><circle cx="-80" cy="-18" r="11"/><circle cx="80" cy="16" r="11"/></g>
    <g fill="${deep}"><circle cx="-80" cy="18" r="6"/><circle cx="80" cy="-20" r="6"/></g>`,
  // The case is painted after the disc and hides its left part: the disc reaches from x -48 to
  // 100, and the case ends at 20.
  disc: ({ light, accent, deep }: Ink) => `
    <circle cx="26" r="74" fill="${light}" stroke="${deep}" stroke-width="4"/><path d="M26 0 92-34A74 74 0 0 1 92 34z" fill="${accent}" opacity=".5"/><circle cx="26" r="18" fill="${deep}"/>
    <rect x="-92" y="-84" width="112" height="168" rx="8" fill="${accent}" stroke="${deep}" stroke-width="5"/><rect x="-92" y="-84" width="112" height="24" rx="6" fill="${deep}"/>
    <path d="M-36-38 18 62H-90z" fill="${light}" opacity=".85"/>`,
  laptop: ({ light, accent, deep }: Ink) => `
    <rect x="-84" y="-72" width="168" height="112" rx="10" fill="${deep}"/><rect x="-75" y="-63" width="150" height="94" rx="4" fill="${light}"/>
    <path d="M-75 31 -20-24 14 8 42-18 75 14v17z" fill="${accent}"/><path d="M-108 48h216l-10 18H-98z" fill="${light}" stroke="${deep}" stroke-width="5" stroke-linejoin="round"/>`,
  // Each number gives one vertical and one horizontal line, such as M16-92V92M-92 16H92 for 16.
  // The dark square then hides their middle, so that 22 units (92 less 70) stick out on each side
  // as pins.
  chip: ({ light, accent, deep }: Ink) => `
    <path d="${[-48, -16, 16, 48].map((at) => `M${at}-92V92M-92 ${at}H92`).join("")}" stroke="${light}" stroke-width="10" stroke-linecap="round"/>
    <rect x="-70" y="-70" width="140" height="140" rx="14" fill="${deep}"/><rect x="-42" y="-42" width="84" height="84" rx="8" fill="${accent}"/>
    <path d="M8-30-20 6H0l-8 26 28-36H0z" fill="${light}"/>`,
  monitor: ({ light, accent, deep }: Ink) => `
    <rect x="-104" y="-76" width="208" height="124" rx="10" fill="${deep}"/><rect x="-95" y="-67" width="190" height="106" rx="4" fill="${light}"/>
    <path d="M-95 39C-40-50-10 40 30-20s50-10 65-20v79z" fill="${accent}"/><path d="M-14 48h28l6 32h-40z" fill="${deep}"/><rect x="-50" y="78" width="100" height="12" rx="6" fill="${deep}"/>`,
  // One fan is drawn for each height y. With its radius of 22 and half the stroke, a fan needs
  // 25.5 units each way, so the step of 52 leaves 1 unit between neighbours.
  tower: ({ light, accent, deep }: Ink) => `
    <rect x="-62" y="-94" width="124" height="188" rx="10" fill="${deep}"/><rect x="-52" y="-84" width="104" height="168" rx="4" fill="${light}" opacity=".9"/>
    ${[-52, 0, 52].map((y) => `<circle cx="14" cy="${y}" r="22" fill="none" stroke="${accent}" stroke-width="7"/><path d="M14 ${y - 12}v24M2 ${y}h24" stroke="${deep}" stroke-width="4"/>`).join("")}
    <path d="M-38-70v140" stroke="${accent}" stroke-width="8" stroke-linecap="round"/>`,
  // Each die is drawn around its own centre. SVG applies the last transform of a list first, so
  // the group turns the die there and then moves it. In the other order the die would swing around
  // 0,0.
  dice: ({ light, accent, deep }: Ink) => `
    <g transform="translate(-34 18) rotate(-14)"><rect x="-52" y="-52" width="104" height="104" rx="18" fill="${light}" stroke="${deep}" stroke-width="5"/>
    <g fill="${deep}"><circle cx="-24" cy="-24" r="9"/><circle r="9"/><circle cx="24" cy="24" r="9"/><circle cx="24" cy="-24" r="9"/><circle cx="-24" cy="24" r="9"/></g></g>
    <g transform="translate(52 -34) rotate(18)"><rect x="-38" y="-38" width="76" height="76" rx="14" fill="${accent}" stroke="${deep}" stroke-width="5"/><g fill="${light}"><circle cx="-16" cy="-16" r="7"/><circle cx="16" cy="16" r="7"/></g></g>`,
  cube: ({ light, accent, deep }: Ink) => {
    // Row by row from the upper left, three to a row.
    const colours = [light, accent, light, accent, deep, light, accent, light, accent];
    // A face is about 90 units wide. Squares of 27 in steps of 30 leave gaps between them; index
    // 5, for example, lands at 60,30.
    const face = colours
      .map(
        (fill, at) =>
          `<rect x="${(at % 3) * 30}" y="${Math.floor(at / 3) * 30}" width="27" height="27" rx="4" fill="${fill}"/>`,
      )
      .join("");
    // Three matrices tilt the same flat face into the left, right and top sides. They meet near
    // 0,0: the left side's corner 90,0 goes to about 0,1, the right side's corner 0,0 stays, and
    // the top's corner 90,90 goes to 0,0. With another size of face the sides would no longer join
    // unless the matrices change too.
    return `<g stroke="${deep}" stroke-width="3"><g transform="matrix(.87 .5 0 1 -78 -44)">${face}</g>
      <g transform="matrix(.87 -.5 0 1 0 0)">${face}</g><g transform="matrix(.87 .5 -.87 .5 0 -90)">${face}</g></g>`;
  },
  vinyl: ({ light, accent, deep }: Ink) => `
    <circle cx="22" r="82" fill="${deep}"/><g fill="none" stroke="${light}" stroke-opacity=".35" stroke-width="2"><circle cx="22" r="70"/><circle cx="22" r="58"/><circle cx="22" r="46"/></g>
    <circle cx="22" r="28" fill="${accent}"/><circle cx="22" r="5" fill="${light}"/><rect x="-104" y="-82" width="118" height="164" rx="5" fill="${light}" stroke="${deep}" stroke-width="4"/>
    <circle cx="-45" cy="-14" r="36" fill="${accent}"/><path d="M-92 62c20-50 40-10 56-30s30-6 40 0v42h-96z" fill="${deep}" opacity=".8"/>`,
  tape: ({ light, accent, deep }: Ink) => `
    <rect x="-98" y="-62" width="196" height="124" rx="12" fill="${light}" stroke="${deep}" stroke-width="5"/><rect x="-80" y="-46" width="160" height="66" rx="6" fill="${accent}"/>
    <rect x="-52" y="-28" width="104" height="34" rx="17" fill="${deep}"/><g fill="${light}"><circle cx="-34" cy="-11" r="11"/><circle cx="34" cy="-11" r="11"/></g><path d="M-56 62l8-26h96l8 26z" fill="${deep}"/>`,
  // The keys whose column and row add up to a multiple of 5 get the accent colour: columns 0 and 5
  // in the first row, 4 in the second and 3 in the third.
  keyboard: ({ light, accent, deep }: Ink) => `
    <rect x="-106" y="-50" width="212" height="100" rx="14" fill="${deep}"/>
    ${[0, 1, 2].map((row) => [0, 1, 2, 3, 4, 5, 6].map((at) => `<rect x="${-95 + at * 28}" y="${-39 + row * 27}" width="23" height="22" rx="5" fill="${(at + row) % 5 === 0 ? accent : light}"/>`).join("")).join("")}`,
  // The cable rises to y -122 and the body ends at 82, so the drawing is about 204 high, but its
  // middle lies 20 units above 0,0.
  mouse: ({ light, accent, deep }: Ink) => `
    <path d="M0-88c4-24 30-20 34-34" fill="none" stroke="${deep}" stroke-width="6" stroke-linecap="round"/><rect x="-50" y="-88" width="100" height="170" rx="50" fill="${light}" stroke="${deep}" stroke-width="5"/>
    <path d="M-50-12H50M0-88v76" stroke="${deep}" stroke-width="4"/><rect x="-9" y="-62" width="18" height="36" rx="9" fill="${accent}"/>`,
  // The cups cover the ends of the band and the accent circle covers the end of the thin arm, so
  // both lines have to come first.
  headset: ({ light, accent, deep }: Ink) => `
    <path d="M-74 16v-20a74 74 0 0 1 148 0v20" fill="none" stroke="${deep}" stroke-width="15"/><path d="M66 56c0 26-20 34-46 34" fill="none" stroke="${deep}" stroke-width="7"/>
    <g fill="${light}" stroke="${deep}" stroke-width="5"><rect x="-96" y="0" width="42" height="70" rx="18"/><rect x="54" y="0" width="42" height="70" rx="18"/></g><circle cx="14" cy="90" r="10" fill="${accent}"/>`,
  chair: ({ light, accent, deep }: Ink) => `
    <path d="M-42-96h84l12 104H-54z" fill="${accent}" stroke="${deep}" stroke-width="5" stroke-linejoin="round"/><path d="M-16-94h32l6 100h-44z" fill="${light}"/>
    <rect x="-62" y="8" width="124" height="24" rx="12" fill="${light}" stroke="${deep}" stroke-width="5"/><path d="M0 32v34M-54 88 0 64l54 24" fill="none" stroke="${deep}" stroke-width="9" stroke-linecap="round"/>`,
  book: ({ light, accent, deep }: Ink) => `
    <rect x="-78" y="-78" width="124" height="168" rx="8" fill="${deep}" transform="rotate(-8)"/><rect x="-58" y="-84" width="124" height="168" rx="8" fill="${accent}" stroke="${deep}" stroke-width="5"/>
    <path d="M4-60 16-34l28-6-14 24 22 18-28 4 2 30L4 18l-20 20 0-30-28-6 24-18-14-24 28 6z" fill="${light}"/><rect x="-36" y="54" width="80" height="11" rx="5" fill="${light}"/>`,
};

/**
 * The pictures route passes names from the path of a request. Object.hasOwn accepts only the
 * object's own keys, whereas the in operator would also accept an inherited name such as toString,
 * which is no drawing.
 */
export function isMotif(name: string): name is Motif {
  return Object.hasOwn(motifs, name);
}

/**
 * Shares the controller's outline but has no buttons, so it needs no accent. Shrunk to 42 percent
 * in the console, the stroke of 9 still measures about 3.8.
 */
function controllerSilhouette(light: string, deep: string): string {
  return `<path d="M-62-48h124c34 0 46 40 46 92 0 34-36 36-52 4l-10-18h-92l-10 18c-16 32-52 30-52-4 0-52 12-92 46-92z" fill="${light}" stroke="${deep}" stroke-width="9"/>`;
}
