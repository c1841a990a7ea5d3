import { Hono } from "hono";
import { expect, test } from "vitest";
import { file, list, number, object, oneOf, optional, readGiven, type Takes, text, truth, whole } from "./contract";

const takes = {
  search: {
    query: { id: whole, max: optional(number), sort: optional(oneOf("new", "old")), ids: optional(list(whole)) },
  },
  upload: { form: { name: text, photos: optional(list(file)) } },
  order: { json: { items: list(object({ id: whole, note: optional(text) })), isGift: optional(truth) } },
} satisfies Record<string, Takes>;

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
const photo = (name: string) => new File(["x"], name);

async function read(call: keyof typeof takes, url: string, request?: RequestInit) {
  const app = new Hono();
  app.all("*", async (c) => Response.json(await readGiven(takes[call], c.req)));
  return (await app.request(url, request)).json();
}

test.each([
  ["search", "/?id=7&max=2.50&sort=old", undefined, { id: 7, max: 2.5, sort: "old" }],
  ["search", "/?id=7&ids[]=1&ids[]=2", undefined, { id: 7, ids: [1, 2] }],
  ["upload", "/", { method: "POST", body: new URLSearchParams({ name: "" }) }, { name: "" }],
  ["upload", "/", form(["name", "Kartu"], ["photos[0]", photo("a")], ["photos[1]", photo("b")]), { photos: [{}, {}] }],
  ["order", "/", json({ items: [{ id: 1, note: null }], isGift: false }), { items: [{ id: 1 }], isGift: false }],
] as const)("%s takes %s", async (call, url, request, given) => {
  expect(await read(call, url, request)).toMatchObject({ faults: [], given });
});

test.each([
  ["search", "/", undefined, ["id wajib diisi"]],
  [
    "search",
    "/?id=7.5&max=&sort=best",
    undefined,
    ["id harus berupa angka bulat", "max harus berupa angka", "sort harus berupa salah satu dari new, old"],
  ],
  ["search", "/?id=7&id=8&colour=red", undefined, ["colour tidak dikenal", "id dikirim lebih dari sekali"]],
  ["search", "/?id=7&ids=1,2", undefined, ["ids harus berupa daftar"]],
  ["search", "/?id=7", form(["page", "1"]), ["page tidak dikenal"]],
  ["upload", "/", json({ name: "Kartu" }), ["isi permintaan harus formulir"]],
  [
    "upload",
    "/",
    form(["name", photo("a")], ["photos[]", "b"]),
    ["name harus berupa teks", "photos[0] harus berupa berkas"],
  ],
  [
    "order",
    "/",
    form(["isGift", "true"]),
    ["isi permintaan harus JSON", "items wajib diisi", "isGift harus berupa true atau false"],
  ],
  [
    "order",
    "/",
    json({ items: [{ id: "1", qty: 2 }] }),
    ["items[0].qty tidak dikenal", "items[0].id harus berupa angka bulat"],
  ],
] as const)("%s refuses %s with %o", async (call, url, request, faults) => {
  expect((await read(call, url, request)).faults).toEqual(faults);
});
