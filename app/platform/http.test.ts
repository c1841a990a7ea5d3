import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from "vitest";
import { fileFromBlob } from "./files";
import { NetworkError, send } from "./http";
import { steering } from "./steering";

/** Answers with what it was sent, or never. */
const server = createServer((request, response) => {
  if (request.url === "/silence") return;
  let body = "";
  request.on("data", (piece) => {
    body += piece;
  });
  request.on("end", () => {
    response.writeHead(request.url === "/broken" ? 502 : 200, { "X-Type": request.headers["content-type"] ?? "none" });
    response.end(body);
  });
});
let base = "";
beforeAll(async () => {
  await new Promise<void>((listening) => server.listen(0, "127.0.0.1", listening));
  base = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});
afterEach(() => {
  steering.online = true;
});

const post = { method: "POST", headers: {} };

test("every status is an answer, and a text goes out as a form unless it says otherwise", async () => {
  const answer = await send({ ...post, url: `${base}/broken`, body: "email=budi%40velunda.test" });
  expect(answer).toMatchObject({ status: 502, text: "email=budi%40velunda.test" });
  expect(answer.headers["x-type"]).toContain("application/x-www-form-urlencoded");

  const json = { ...post, headers: { "Content-Type": "application/json" }, body: "{}" };
  expect((await send({ ...json, url: base })).headers["x-type"]).toBe("application/json");
});

test("an upload carries its fields and any number of files under their names", async () => {
  const file = fileFromBlob(new Blob(["isi"], { type: "image/png" }), "ktp.png");
  const files = [
    { name: "multifile[0]", file },
    { name: "thumbnail", file },
  ];
  const { text } = await send({ ...post, url: base, body: { fields: [["type", "image"]], files } });
  expect(text).toMatch(/name="type"\r\n\r\nimage/);
  expect(text).toMatch(
    /name="multifile\[0\]"; filename="ktp.png"\r\nContent-Type: application\/octet-stream\r\n\r\nisi/,
  );
  expect(text).toContain('name="thumbnail"; filename="ktp.png"');
});

describe("without an answer", () => {
  test("a silent server, a dead one and a phone without network give a network error", async () => {
    await expect(send({ ...post, url: `${base}/silence`, timeoutMs: 20 })).rejects.toThrow(NetworkError);
    await expect(send({ ...post, url: "http://127.0.0.1:1" })).rejects.toThrow(NetworkError);
    steering.online = false;
    await expect(send({ ...post, url: base })).rejects.toThrow(NetworkError);
  });

  test("giving up is no network error", async () => {
    const stop = new AbortController();
    const waiting = send({ ...post, url: `${base}/silence`, signal: stop.signal });
    stop.abort();
    await expect(waiting).rejects.toMatchObject({ name: "AbortError" });
    await expect(send({ ...post, url: base, signal: stop.signal })).rejects.toMatchObject({ name: "AbortError" });
  });
});

describe("on a phone", () => {
  async function sendWith(request: () => Promise<unknown>) {
    vi.resetModules();
    vi.doMock("@capacitor/core", () => ({
      Capacitor: { isNativePlatform: () => true, getPlatform: () => "android" },
      CapacitorHttp: { request },
    }));
    return (await import("./http")).send;
  }

  test.each([
    [{ success: true, data: [1] }, '{"success":true,"data":[1]}'],
    [null, "null"],
    ["<h1>Bad gateway</h1>", "<h1>Bad gateway</h1>"],
    [undefined, ""],
  ])("the answer %j, which the system has decoded, is a text again", async (data, text) => {
    const phoneSend = await sendWith(async () => ({ status: 200, headers: { "Content-Type": "x" }, data }));
    const answer = await phoneSend({ ...post, url: "https://api.test/v1" });
    expect(answer).toEqual({ status: 200, headers: { "content-type": "x" }, text });
  });

  test("giving up doesn't wait for the system", async () => {
    const phoneSend = await sendWith(() => new Promise(() => {}));
    const stop = new AbortController();
    const waiting = phoneSend({ ...post, url: "https://api.test/v1", signal: stop.signal });
    stop.abort();
    await expect(waiting).rejects.toMatchObject({ name: "AbortError" });
  });
});
