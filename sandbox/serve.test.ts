/*
 * Starts the server on a free port with a tiny built app, and checks over real connections what
 * belongs to the sandbox and what to the app. The tests share one server, except the last, which
 * closes its own.
 */
import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { serveSandbox } from "./serve";

let server: Awaited<ReturnType<typeof serveSandbox>>;
beforeAll(async () => {
  const dist = mkdtempSync(join(tmpdir(), "velunda-"));
  writeFileSync(join(dist, "index.html"), "<title>Velunda</title>");
  writeFileSync(join(dist, "app.js"), "start()");
  server = await serveSandbox({ port: 0, dist });
});
afterAll(() => server.close());

test("serves the sandbox at its own addresses, and the app at others, such as /webapp", async () => {
  const read = async (path: string) => (await fetch(server.url + path)).text();
  expect(await read("/")).toBe("<title>Velunda</title>");
  expect(await read("/webapp?path=terms")).toBe("<title>Velunda</title>");
  expect(await read("/app.js")).toBe("start()");
  expect(await read("/web/terms")).toContain('<h2 id="tikung">');
  expect(await read("/storage/produk/cards/7-1.svg")).toContain("<svg");
  expect(await read("/master-storage/bank/BCA.svg")).toContain("<svg");
  // Bank pictures are found under `/master-storage` only, so the same path under `/storage` must
  // fail.
  expect(await read("/storage/bank/BCA.svg")).toBe("Gambar tidak ditemukan");
});

test("can cut connections, and answer with statuses that only the marketplace uses", async () => {
  const rule = (body: object) => fetch(`${server.url}/__sandbox/rules`, { method: "POST", body: JSON.stringify(body) });
  // A rule with `times` is used up before the others. The first call is therefore cut off, and the
  // second gets the 902.
  await rule({ path: "/login", drop: true, times: 1 });
  await rule({ path: "/login", status: 902 });
  const call = () => fetch(`${server.url}/v1/login`, { method: "POST", body: new URLSearchParams({ email: "a" }) });
  await expect(call()).rejects.toThrow();
  expect((await call()).status).toBe(902);
});

test("closes while a client is still listening to events", async () => {
  const other = await serveSandbox({ port: 0, dist: tmpdir() });
  // `fetch` resolves once the headers are there, so the body is still open when the server closes.
  const events = await fetch(`${other.url}/__sandbox/events`);
  await other.close();
  await expect(events.text()).rejects.toThrow();
});
