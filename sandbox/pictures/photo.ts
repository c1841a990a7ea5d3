import type { Dice } from "../world/dice";
import { type Ink, type Motif, motifs } from "./motifs";

/**
 * Draws a picture that looks like a member's photo, with varying format, light and background. Clean drawings make
 * every layout look good; these pictures show whether text on a photo is still readable.
 */
export function drawPhoto(motif: Motif, dice: Dice): string {
  const [width, height] = dice.pick(shapes);
  const { ground, ink, light } = dice.pick(scenes);
  const middle = `translate(${width / 2 + dice.between(-20, 20)} ${height / 2 + dice.between(-10, 25)})`;
  const pose = `${middle} rotate(${dice.between(-24, 24)}) skewX(${dice.between(-8, 8)}) scale(${dice.between(105, 150) / 100})`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
    <defs>
      <filter id="ground" x="0" y="0" width="1" height="1">
        <feTurbulence type="fractalNoise" baseFrequency="${ground.grain}" numOctaves="2" seed="${dice.between(1, 99)}"/>
        <feColorMatrix values="${ground.colours}"/>
      </filter>
      <radialGradient id="light" cx="${dice.between(15, 80)}%" cy="${dice.between(5, 40)}%" r="95%">
        <stop stop-color="#fff" stop-opacity="${light}"/>
        <stop offset=".5" stop-color="#fff" stop-opacity="0"/>
        <stop offset="1" stop-opacity=".45"/>
      </radialGradient>
      ${roundness}
    </defs>
    <rect width="100%" height="100%" filter="url(#ground)"/>
    <g transform="translate(14 18)" filter="url(#shadow)" opacity=".55"><g transform="${pose}">${motifs[motif](shadow)}</g></g>
    <g filter="url(#solid)"><g transform="${pose}">${motifs[motif](ink)}</g></g>
    <rect width="100%" height="100%" fill="url(#light)"/>
  </svg>`;
}

const shadow = { light: "#000", accent: "#000", deep: "#000" };

/** SVG filters for a blurred shadow, and for light from the upper left that makes a flat drawing look solid. */
const roundness = `
  <filter id="shadow" x="-.5" y="-.5" width="2" height="2"><feGaussianBlur stdDeviation="9"/></filter>
  <filter id="solid" x="-.2" y="-.2" width="1.4" height="1.4">
    <feGaussianBlur in="SourceAlpha" stdDeviation="5" result="shape"/>
    <feDiffuseLighting in="shape" surfaceScale="7" diffuseConstant="1.15" result="shade">
      <feDistantLight azimuth="235" elevation="58"/>
    </feDiffuseLighting>
    <feSpecularLighting in="shape" surfaceScale="6" specularConstant=".7" specularExponent="28" result="shine">
      <feDistantLight azimuth="235" elevation="48"/>
    </feSpecularLighting>
    <feComposite in="SourceGraphic" in2="shade" operator="arithmetic" k1="1" result="lit"/>
    <feComposite in="lit" in2="shine" operator="arithmetic" k2="1" k3=".8"/>
    <feComposite in2="SourceAlpha" operator="in"/>
  </filter>`;

const shapes: [[number, number], ...[number, number][]] = [
  [400, 400],
  [360, 480],
  [480, 360],
];

interface Scene {
  ground: { grain: string; colours: string };
  ink: Ink;
  light: number;
}
/** The values of a colour matrix that turns noise into shades of one colour. */
const shades = (red: number, green: number, blue: number, contrast: number) =>
  `${[red, green, blue].map((colour) => `${contrast} 0 0 0 ${colour - contrast / 2}`).join(" ")} 0 0 0 0 1`;

const scenes: [Scene, ...Scene[]] = [
  // a wooden table
  {
    ground: { grain: ".006 .16", colours: shades(0.55, 0.38, 0.25, 0.5) },
    ink: { light: "#d9d4c7", accent: "#a33b32", deep: "#3a2a28" },
    light: 0.45,
  },
  // a dark cloth by night
  {
    ground: { grain: ".5 .5", colours: shades(0.1, 0.11, 0.13, 0.12) },
    ink: { light: "#e6dfcf", accent: "#d9573a", deep: "#22262e" },
    light: 0.25,
  },
  // a white box with a lamp
  {
    ground: { grain: ".02 .02", colours: shades(0.94, 0.94, 0.92, 0.06) },
    ink: { light: "#f2f0ea", accent: "#c9b37a", deep: "#8d8676" },
    light: 0.6,
  },
  // the tiles of a terrace
  {
    ground: { grain: ".05 .06", colours: shades(0.6, 0.6, 0.57, 0.45) },
    ink: { light: "#e4e9e4", accent: "#3f8a63", deep: "#27352e" },
    light: 0.5,
  },
];
