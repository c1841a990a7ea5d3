import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

/** An import from another module. */
interface Import {
  readonly file: string;
  readonly path: string;
  /** The module that contains the file. */
  readonly from: string;
  /** The imported module. */
  readonly to: string;
}

/** Returns the module to which an import in a file leads; undefined for anything outside `app/modules`. */
function moduleAt(path: string, file: string): string | undefined {
  const [, folder, module] = new URL(path.replace("@/", "/"), `file:///modules/${file}`).pathname.split("/");
  return folder === "modules" ? module : undefined;
}

function importsIn(file: string): Import[] {
  const from = moduleAt("", file)!;
  const code = readFileSync(`app/modules/${file}`, "utf8");
  return [...code.matchAll(/(?:from |import\()"([^"]+)"/g)].flatMap(([, path = ""]) => {
    const to = moduleAt(path, file);
    return to && to !== from ? { file, path, from, to } : [];
  });
}

/** Leaves out the modules that import no other module or that no other module imports, until only circles remain. */
function circlesIn(imports: readonly Import[]): readonly Import[] {
  const [importing, imported] = [new Set(imports.map(({ from }) => from)), new Set(imports.map(({ to }) => to))];
  const rest = imports.filter(({ from, to }) => imported.has(from) && importing.has(to));
  return rest.length < imports.length ? circlesIn(rest) : rest;
}

test("has no modules that depend on each other in a circle", () => {
  const files = readdirSync("app/modules", { recursive: true, encoding: "utf8" });
  const code = files.filter((file) => /\.tsx?$/.test(file) && !/\.(test|gallery)\./.test(file));
  const circles = circlesIn(code.flatMap(importsIn));
  const countAlike = (one: Import) => circles.filter(({ from, to }) => from === one.from && to === one.to).length;
  // If one module imports another only once, that import is probably the mistake. The list begins with such imports.
  const suspects = circles.toSorted((one, other) => countAlike(one) - countAlike(other));
  expect(suspects.map(({ file, path }) => `${file} imports ${path}`)).toEqual([]);
});
