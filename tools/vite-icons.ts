import { readFile } from "node:fs/promises";
import type { Plugin } from "vite";

const weights = ["thin", "light", "bold", "fill", "duotone"];

/**
 * `import CloseIcon from "icon:x"` imports one Phosphor icon as a component, and the build contains only the imported
 * icons. The ending of the name sets the weight, as in "icon:house-fill"; the default is the regular weight.
 */
export function icons(): Plugin {
  return {
    name: "icons",
    enforce: "pre",
    resolveId: (id) => (id.startsWith("icon:") ? `\0${id}.js` : undefined),
    async load(id) {
      const name = /^\0icon:(.+)\.js$/.exec(id)?.[1];
      if (!name) return;
      const weight = weights.find((ending) => name.endsWith(`-${ending}`)) ?? "regular";
      const file = await this.resolve(`@phosphor-icons/core/${weight}/${name}.svg`);
      if (!file) throw new Error(`There is no icon "${name}"`);
      const svg = await readFile(file.id, "utf8");
      const drawing = svg.replace(/^<svg[^>]*>|<\/svg>$/g, "");
      return `import { icon } from "/app/ui/icon.tsx"; export default icon(${JSON.stringify(drawing)});`;
    },
  };
}
