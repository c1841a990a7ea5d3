import { gzipSync } from "node:zlib";

/**
 * Returns the chunks of a build that the browser has to load for a page. `module` is the end of the path of one of the
 * page's modules.
 */
export function chunksFor({ output }, module) {
  const byName = new Map(output.map((file) => [file.fileName, file]));
  const first = output.find(({ moduleIds }) => moduleIds?.some((id) => id.endsWith(module)));
  const needed = new Set([first]);
  for (const chunk of needed) for (const name of chunk.imports) needed.add(byName.get(name));
  return [...needed];
}

/** The compressed size of the chunks in bytes. */
export const sizeOf = (chunks) => chunks.reduce((sum, { code }) => sum + gzipSync(code).length, 0);

/**
 * The compressed size of the features' code in these chunks: their own modules, and their lines in the lists of pages.
 */
export function featuresIn(chunks) {
  const modules = chunks.flatMap((chunk) => Object.entries(chunk.modules));
  const own = modules.filter(([id]) => /\/app\/(modules\/|routes\.ts|screens\.ts)/.test(id));
  return gzipSync(own.map(([, { code }]) => code ?? "").join("")).length;
}
