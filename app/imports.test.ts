import { readdirSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path/posix";
import { expect, test } from "vitest";

const modules = (names: string) => names.split(" ").map((name) => `app/modules/${name}`);

/**
 * The layers of the code. A file imports only from its own layer and from the layers above it in this list. Logic tests
 * may import more: see `openToLogicTests`.
 */
const layers = [
  ["app/platform"],
  ["app/core"],
  ["app/ui"],
  ["app/services"],
  // modules that several features need: records, services, components
  [
    ...modules("access banner map media navigation notification profile reason region webPage"),
    ...modules("filter payment product productList transaction"),
  ],
  // features: all other modules
  ["app/modules"],
  // pages that bring many features together
  modules("explore feed mainScreen paymentPages productConsign productDetail profilePages queue transactionPages"),
  // the start of the app
  ["app"],
  // the sandbox, and code for tests
  ["app/marketForTests", "sandbox", "tests"],
];

/** What logic tests may import from any layer: the addresses of the pages, and the sandbox with its helpers. */
const openToLogicTests = ["app/routes", "app/marketForTests", "sandbox/"];

/** Packages that use the device or its storage, by the beginnings of their names. */
const devicePackages = [
  "@aparajita/",
  "@capacitor",
  "@capawesome/",
  "@capgo/",
  "barcode-detector",
  "firebase",
  "idb-keyval",
  "zxing-wasm",
];

interface Rule {
  readonly rule: string;
  readonly isBrokenBy: (one: Import) => boolean;
  /** Imports that break the rule: a file, and the path that it must not import. */
  readonly examples: readonly (readonly [file: string, path: string])[];
}

const rules: readonly Rule[] = [
  {
    rule: "Except for `openToLogicTests`, files import only from their own layer and the layers above it in `layers`.",
    isBrokenBy: ({ file, target }) =>
      layerOf(target) > layerOf(file) && !(file.includes(".test.") && beginsWithAny(target, openToLogicTests)),
    examples: [
      ["app/platform/http.ts", "@/core/api"],
      ["app/core/api.test.ts", "@/ui/Button"],
      ["app/ui/Button.tsx", "@/services/links"],
      ["app/services/links.ts", "@/modules/product/product.model"],
      ["app/modules/product/ProductCard.tsx", "@/modules/cart/cart.bloc"],
      ["app/modules/cart/cart.bloc.ts", "@/modules/mainScreen/whatsNew"],
      ["app/modules/mainScreen/whatsNew.ts", "@/push"],
      ["app/push.ts", "../sandbox/api"],
      ["app/push.ts", "./marketForTests"],
    ],
  },
  {
    rule: "The sandbox imports nothing from other folders, and the journeys import only the sandbox.",
    isBrokenBy: ({ path, target, from, to }) =>
      ["sandbox", "tests"].includes(from) && path !== target && ![from, "sandbox"].includes(to),
    examples: [
      ["sandbox/api.ts", "../tests/journey"],
      ["tests/journey.ts", "@/core/clock"],
    ],
  },
  {
    rule: "Only app/platform imports packages that use the device.",
    isBrokenBy: ({ target, from }) => from !== "app/platform" && beginsWithAny(target, devicePackages),
    examples: [["app/core/storage.ts", "@capacitor/filesystem"]],
  },
  {
    rule: "A module's view/ folder is private. Other modules use the files at the top of the module's folder.",
    isBrokenBy: ({ file, target, from, to }) =>
      from !== to && target.startsWith(`${to}/view/`) && layerOf(file) < layerOf("app"),
    examples: [["app/modules/cart/cart.bloc.ts", "@/modules/address/view/address.view"]],
  },
  {
    rule: "A module's logic doesn't depend on its pages: only components import from view/.",
    isBrokenBy: ({ file, target, from }) =>
      target.startsWith(`${from}/view/`) && !file.startsWith(`${from}/view/`) && !file.endsWith(".tsx"),
    examples: [["app/modules/cart/cart.bloc.ts", "./view/cart.view"]],
  },
  {
    rule: "Between the folders of app/, and between modules, paths begin with `@/`. Within them, paths are relative.",
    isBrokenBy: ({ file, path, from, to }) =>
      to.startsWith("app/") && path.startsWith("@/") === (from === to) && layerOf(file) < layerOf("app"),
    examples: [
      ["app/modules/cart/cart.bloc.ts", "@/modules/cart/cart.model"],
      ["app/modules/cart/cart.bloc.ts", "../product/product.model"],
    ],
  },
];

test("all imports follow the rules", () => {
  expect(imports.flatMap(mistakesIn)).toEqual([]);
});

test("modules don't depend on each other in a circle", () => {
  // no other module imports tests and gallery files, so they can't close a circle
  const code = imports.filter(({ file }) => file.startsWith("app/modules/") && !/\.(test|gallery)\./.test(file));
  const circles = circlesIn(code);
  const countAlike = (one: Import) => circles.filter(({ from, to }) => from === one.from && to === one.to).length;
  // If one module imports another only once, that import is probably the mistake. The list begins with such imports.
  const suspects = circles.toSorted((one, other) => countAlike(one) - countAlike(other));
  expect(suspects.map(({ file, path }) => `${file} imports ${path}`)).toEqual([]);
});

test.each(rules)("finds imports that break the rule: $rule", ({ rule, examples }) => {
  const mistakes = examples.flatMap(([file, path]) => mistakesIn(importOf(file, path)));
  expect(mistakes).toEqual(examples.map(([file, path]) => `${file} imports ${path}. ${rule}`));
});

test("finds a circle of modules, but not a module that only imports from the circle", () => {
  const outside = importOf("app/modules/queue/queue.bloc.ts", "@/modules/cart/cart.bloc");
  const there = importOf("app/modules/cart/cart.bloc.ts", "@/modules/wishlist/wishlist.bloc");
  const back = importOf("app/modules/wishlist/wishlist.bloc.ts", "@/modules/cart/cart.bloc");
  expect(circlesIn([outside, there, back])).toEqual([there, back]);
});

test("reads static and dynamic imports, and exports from other files", () => {
  const code = 'import a from "a"; import "b"; export * from "c"; const d = import("d");';
  expect(importsIn("app/main.tsx", code).map(({ path }) => path)).toEqual(["a", "b", "c", "d"]);
});

interface Import {
  readonly file: string;
  /** The path as written in the file. */
  readonly path: string;
  /** The path from the project's folder, such as `app/core/api`. The name of a package stays as it is. */
  readonly target: string;
  /** The module or folder that contains the file. */
  readonly from: string;
  /** The module or folder that contains the target. */
  readonly to: string;
}

function importOf(file: string, path: string): Import {
  const target = path.startsWith(".") ? join(dirname(file), path) : path.replace(/^@\//, "app/");
  return { file, path, target, from: folderOf(file), to: folderOf(target) };
}

function importsIn(file: string, code: string): Import[] {
  return [...code.matchAll(/\b(?:from|import)[\s(]*"([^"]+)"/g)].map(([, path = ""]) => importOf(file, path));
}

const imports = ["app", "sandbox", "tests"].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .filter((name) => /\.tsx?$/.test(name))
    .map((name) => `${folder}/${name.replaceAll("\\", "/")}`)
    .flatMap((file) => importsIn(file, readFileSync(file, "utf8"))),
);

const mistakesIn = (one: Import) =>
  rules.filter(({ isBrokenBy }) => isBrokenBy(one)).map(({ rule }) => `${one.file} imports ${one.path}. ${rule}`);

/** Returns `app/modules/cart` for a file of this module, and `app/core` for a file of the kernel. */
function folderOf(path: string): string {
  return /^app\/modules\/\w+|^app\/\w+(?=\/)|^[^/]+/.exec(path)?.[0] ?? "";
}

/** Returns the layer of a file or folder as a place in the list `layers`; -1 for packages. */
function layerOf(path: string): number {
  // gallery files show the components of many modules on the page /kit, so they belong to the layer of the app's start
  if (/^app\/modules\/.*\.gallery\.tsx$/.test(path)) return layerOf("app");
  const layer = layers.findIndex((folders) => folders.includes(path.replace(/\.ts$/, "")));
  return layer >= 0 || path === dirname(path) ? layer : layerOf(dirname(path));
}

const beginsWithAny = (text: string, beginnings: readonly string[]) => beginnings.some((one) => text.startsWith(one));

/**
 * Leaves out the modules that import no other module or that no other module imports, until only circles remain, and
 * the modules that connect them.
 */
function circlesIn(some: readonly Import[]): readonly Import[] {
  const [importing, imported] = [new Set(some.map(({ from }) => from)), new Set(some.map(({ to }) => to))];
  const rest = some.filter(({ from, to }) => from !== to && imported.has(from) && importing.has(to));
  return rest.length < some.length ? circlesIn(rest) : rest;
}
