/*
 * Tests how `readGiven` turns a request into typed values or a list of faults. Two tables hold the
 * cases, one for accepted requests and one for refused ones, and `read` sends each through a real
 * Hono app, so queries, forms and JSON are parsed as they are for a route. The declarations at the
 * top are shared by both tables.
 */
import { Hono } from "hono";
import { expect, test } from "vitest";
import {
  byName,
  file,
  flag,
  list,
  number,
  numbers,
  object,
  oneOf,
  optional,
  readGiven,
  type Takes,
  text,
  whole,
} from "./contract";

const search: Takes = {
  query: { id: whole, max: optional(number), sort: optional(oneOf("new", "old")), near: optional(numbers) },
};
const upload: Takes = { form: { name: text, is_new: optional(flag), photos: optional(list(file)) } };
/**
 * Declared without a kind of body, so that the same shape can be read from a form, where names
 * such as `items[0][id]` carry the nesting, and from JSON.
 */
const order = { answers: byName(text), items: optional(list(object({ id: whole, note: optional(text) }))) };

/**
 * Takes pairs, not an object, so a name could occur twice. No content type is set: the request
 * adds it itself, with the boundary that separates the parts.
 */
const form = (...entries: [string, string | File][]) => {
  const body = new FormData();
  for (const [name, value] of entries) body.append(name, value);
  return { method: "POST", body };
};
const json = (value: unknown) => ({
  method: "POST",
  headers: { "Content-Type": "application/json" },
  body: JSON.stringify(value),
});
const photo = new File(["x"], "a.jpg");

/**
 * The handler keeps what it read in an array outside the app, because the response can't carry
 * maps and files. The result is undefined if the handler never ran.
 */
async function read(takes: Takes, url: string, request?: RequestInit) {
  const results: Awaited<ReturnType<typeof readGiven>>[] = [];
  const app = new Hono().all("*", async (c) => {
    results.push(await readGiven(takes, c.req));
    return c.body(null);
  });
  await app.request(url, request);
  return results[0];
}

// Each row has a name, the declaration, the address, the request and the expected values. Texts
// become typed values: "2.50" gives 2.5, the flag "0" gives false, and "-6.9,107" gives two
// numbers. In JSON, null counts as leaving out an optional field.
test.each<[string, Takes, string, RequestInit | undefined, object]>([
  ["numbers and a word in a query", search, "/?id=7&max=2.50&sort=old", undefined, { id: 7, max: 2.5, sort: "old" }],
  ["several numbers in one parameter", search, "/?id=7&near=-6.9,107", undefined, { near: [-6.9, 107] }],
  ["an empty text", upload, "/", { method: "POST", body: new URLSearchParams({ name: "" }) }, { name: "" }],
  ["a single file", upload, "/", form(["name", "Kartu"], ["photos[]", photo]), { photos: [photo] }],
  [
    "several files and a flag",
    upload,
    "/",
    form(["name", "Kartu"], ["is_new", "0"], ["photos[0]", photo], ["photos[1]", photo]),
    { is_new: false, photos: [photo, photo] },
  ],
  [
    "nested objects and lists in a form",
    { form: order },
    "/",
    form(["answers[12]", "Budi"], ["items[0][id]", "1"], ["items[0][note]", "x"], ["items[1][id]", "2"]),
    { answers: new Map([["12", "Budi"]]), items: [{ id: 1, note: "x" }, { id: 2 }] },
  ],
  [
    "nested objects and lists in JSON",
    { json: order },
    "/",
    json({ answers: { 12: "Budi" }, items: [{ id: 1, note: null }] }),
    { answers: new Map([["12", "Budi"]]), items: [{ id: 1 }] },
  ],
])("accepts %s", async (_, takes, url, request, given) => {
  // Compares only the fields that a row names, but the empty `faults` must match exactly.
  expect(await read(takes, url, request)).toMatchObject({ faults: [], given });
});

// The expected faults are complete and in order: unknown names come before faults in declared
// ones, as with `qty` before `id`. A list item is reported with its index, even if the form sent
// it as `photos[]`.
test.each<[string, Takes, string, RequestInit | undefined, string[]]>([
  ["a request without a required parameter", search, "/", undefined, ["id wajib diisi"]],
  [
    "unknown and repeated parameters",
    search,
    "/?id=7&id=8&x=1",
    undefined,
    ["x tidak dikenal", "id dikirim lebih dari sekali"],
  ],
  [
    "query parameters of the wrong type",
    search,
    "/?id=7.5&max=&sort=best&near=1;2",
    undefined,
    [
      "id harus berupa angka bulat",
      "max harus berupa angka",
      "sort harus berupa salah satu dari new, old",
      "near harus berupa angka yang dipisahkan koma",
    ],
  ],
  ["a body that the route doesn't take", search, "/?id=7", form(["page", "1"]), ["page tidak dikenal"]],
  [
    "a file in place of a text, and a text in place of a file",
    upload,
    "/",
    form(["name", photo], ["photos[]", "b"]),
    ["name harus berupa teks", "photos[0] harus berupa berkas"],
  ],
  ["JSON in place of a form", upload, "/", json({ name: "Kartu" }), ["isi permintaan harus formulir"]],
  ["a form in place of JSON", { json: order }, "/", form(["answers[1]", "x"]), ["isi permintaan harus JSON"]],
  [
    "invalid values in nested objects and lists",
    { json: order },
    "/",
    json({ answers: "x", items: [{ id: "1", qty: 2 }] }),
    ["answers harus berupa objek", "items[0][qty] tidak dikenal", "items[0][id] harus berupa angka bulat"],
  ],
  [
    "an object in place of a list",
    { json: order },
    "/",
    json({ answers: {}, items: { id: 1 } }),
    ["items harus berupa daftar"],
  ],
])("reports %s", async (_, takes, url, request, faults) => {
  expect((await read(takes, url, request))?.faults).toEqual(faults);
});
