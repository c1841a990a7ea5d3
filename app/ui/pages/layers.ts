import type { Entry } from "@/core/navigator";

/**
 * A page or sheet as it is drawn. The old page stays visible until the new page has slid over it. A visible page or
 * sheet that is closed stays until it has slid out, or until a new page has slid over it.
 */
export interface Layer {
  readonly entry: Entry;
  /** "pulled" means that the user is swiping the page aside. */
  readonly motion: "in" | "out" | "pulled" | null;
  /** The time of the frame in which the layer began to slide in or out. */
  readonly since: number;
  /** Whether the content is mounted. A parent page of a deep link is mounted only when the user goes back to it. */
  readonly isBuilt: boolean;
}

/** Returns the layers after a change of the stack, in drawing order. */
export function follow(layers: readonly Layer[], stack: readonly Entry[], now: number): readonly Layer[] {
  const isNew = (entry: Entry) => layers.every((layer) => layer.entry !== entry);
  const all: readonly Layer[] = [
    ...layers.filter(({ entry }, index) => entry.isOpen || !isHidden(layers, index)),
    ...stack
      .filter(isNew)
      .map((entry): Layer => ({ entry, motion: entry.isOnTop ? "in" : null, since: now, isBuilt: false })),
  ];
  return all.map((layer, index) => {
    const { entry, motion, since } = layer;
    if (entry.isOpen) return { ...layer, isBuilt: layer.isBuilt || !entry.isCovered };
    if (motion === "out" && since < now) return layer;
    // a closed page stays in place while another page slides over it
    const isWaiting = isPage(layer) && all.slice(index + 1).some((above) => isPage(above) && above.entry.isOpen);
    return { ...layer, motion: isWaiting ? null : "out", since: now };
  });
}

/** Returns the layers after the animation of one of them has ended. */
export function settle(layers: readonly Layer[], settled: Entry): readonly Layer[] {
  const next = move(layers, settled, null);
  return next.filter(({ entry }, index) => entry.isOpen || (entry !== settled && !isHidden(next, index)));
}

export function move(layers: readonly Layer[], moved: Entry, motion: Layer["motion"]): readonly Layer[] {
  return layers.map((layer) => (layer.entry === moved ? { ...layer, motion } : layer));
}

/** Returns the layers as they are when all animations have ended. */
export function withoutMotion(layers: readonly Layer[]): readonly Layer[] {
  return layers.filter(({ entry }) => entry.isOpen).map((layer) => ({ ...layer, motion: null }));
}

/** A layer is hidden if its content is not mounted, or if a mounted page above it doesn't move. */
export function isHidden(layers: readonly Layer[], index: number): boolean {
  const above = layers.slice(index + 1);
  return !layers[index]?.isBuilt || above.some((layer) => isPage(layer) && layer.isBuilt && !layer.motion);
}

const isPage = ({ entry }: Layer) => entry.kind === "page";
