/*
 * Tests `send` against a real local server that returns what it receives, so the assertions see
 * the request as it was transmitted. The first tests take the browser's path through `fetch`.
 * Those for phones load the modules again with a simulated plugin, which passes the request on to
 * the same server where a body has to be checked. The server must be listening before `base` is
 * known, and the simulated connection is switched on again after each test.
 */
import { getEventListeners } from "node:events";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from "vitest";
import { fileFromBlob } from "./files";
import { NetworkError, send } from "./http";
import { simulatedDevice } from "./simulatedDevice";

/** Returns the body of the request. At some paths, it adds an error status, redirects or never responds. */
const server = createServer((request, response) => {
  // The request stays open without an answer, so only a timeout or an abort can end it.
  if (request.url === "/silence") return;
  if (request.url === "/moved") return response.writeHead(302, { Location: "/" }).end();
  let body = "";
  request.on("data", (piece) => {
    body += piece;
  });
  request.on("end", () => {
    // The request's content type comes back as `X-Type`, because a test can't see the sent headers
    // otherwise.
    response.writeHead(request.url === "/broken" ? 502 : 200, { "X-Type": request.headers["content-type"] ?? "none" });
    response.end(body);
  });
});
let base = "";
beforeAll(async () => {
  // Port 0 lets the system choose a free port, which is read from `address()` afterwards.
  await new Promise<void>((listening) => server.listen(0, "127.0.0.1", listening));
  base = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  // The requests to "/silence" were never answered. `close` alone would wait for connections that
  // are still busy.
  server.closeAllConnections();
  server.close();
});
afterEach(() => {
  // The switch is shared by the whole module. Left off, it would make the later requests fail as
  // offline.
  simulatedDevice.online = true;
});

const post = { method: "POST", headers: {} };

test("returns responses with an error status, and sends a text as a form unless a header says otherwise", async () => {
  const response = await send({ ...post, url: `${base}/broken`, body: "email=budi%40velunda.test" });
  expect(response).toMatchObject({ status: 502, text: "email=budi%40velunda.test" });
  expect(response.headers["x-type"]).toContain("application/x-www-form-urlencoded");

  const json = { ...post, headers: { "Content-Type": "application/json" }, body: "{}" };
  expect((await send({ ...json, url: base })).headers["x-type"]).toBe("application/json");
});

test("sends an upload's fields and files under their names", async () => {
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

describe("without a response", () => {
  test("throws a network error if the server is silent or unreachable, or the phone is offline", async () => {
    // The 20 ms replace the default wait of 30 seconds.
    await expect(send({ ...post, url: `${base}/silence`, timeoutMs: 20 })).rejects.toThrow(NetworkError);
    await expect(send({ ...post, url: "http://127.0.0.1:1" })).rejects.toThrow(NetworkError);
    simulatedDevice.online = false;
    // This server does respond, so the error can come only from the simulated loss of the
    // connection.
    await expect(send({ ...post, url: base })).rejects.toThrow(NetworkError);
  });

  test("throws an AbortError, not a network error, if the request is aborted", async () => {
    const stop = new AbortController();
    // `send` is still waiting for the pieces of the body when `abort` runs, so the check after
    // that step rejects. The second request, whose signal is already aborted, fails at the first
    // line of `send`.
    const waiting = send({ ...post, url: `${base}/silence`, signal: stop.signal });
    stop.abort();
    await expect(waiting).rejects.toMatchObject({ name: "AbortError" });
    await expect(send({ ...post, url: base, signal: stop.signal })).rejects.toMatchObject({ name: "AbortError" });
  });

  test("throws even if the request is aborted at the moment in which it fails", async () => {
    simulatedDevice.online = false;
    // Each round aborts one microtask later than the one before, from 0 to 19, to hit the moments
    // before, during and after the failure. Either error is right. If an abort and a failure each
    // left the rejection to the other, the promise would never settle and the test would time out.
    for (let steps = 0; steps < 20; steps++) {
      const stop = new AbortController();
      const failing = send({ ...post, url: base, signal: stop.signal });
      for (let step = 0; step < steps; step++) await null;
      stop.abort();
      await expect(failing).rejects.toThrow();
    }
  });
});

test("leaves no listener on a signal that outlives the request", async () => {
  const { signal } = new AbortController();
  await send({ ...post, url: base, signal });
  // One request succeeds and one fails, because the listeners must be removed after both endings.
  await expect(send({ ...post, url: "http://127.0.0.1:1", signal })).rejects.toThrow(NetworkError);
  expect(getEventListeners(signal, "abort")).toEqual([]);
});

test("follows a redirect only if the request allows it", async () => {
  const secret = { method: "GET", url: `${base}/moved`, headers: { Authorization: "Bearer token" } };
  expect((await send(secret)).status).toBe(302);
  // "/moved" leads to "/", which answers 200, so the status tells whether the redirect was
  // followed.
  expect((await send({ ...secret, headers: {}, followsRedirects: true })).status).toBe(200);
});

describe("on a phone", () => {
  interface Sent {
    url: string;
    method: string;
    headers: Record<string, string>;
    body?: { text?: string; file?: string }[];
  }

  /** Simulates the native side, with the files on its disk. */
  async function phoneWith(disk: Record<string, string>, answer?: () => Promise<never>) {
    const phone = {
      send: async ({ url, method, headers, body }: Sent) => {
        // A file that is not on the disk becomes "?", so a copy deleted too early would spoil the
        // form.
        const content = body?.map(({ text, file }) => text ?? disk[file ?? ""] ?? "?").join("");
        const received = await fetch(url, { method, headers, body: content });
        return {
          status: received.status,
          headers: { "X-Type": received.headers.get("x-type") },
          text: await received.text(),
        };
      },
      ...(answer && { send: answer }),
    };
    // `./http` is already loaded with the browser's path. Only a fresh import registers the
    // simulated plugin. Its classes are then new ones too, so errors from it are better compared
    // by name than by class.
    vi.resetModules();
    vi.doMock("@capacitor/core", () => ({
      Capacitor: { isNativePlatform: () => true, getPlatform: () => "android", convertFileSrc: String },
      registerPlugin: () => phone,
    }));
    vi.doMock("@capacitor/filesystem", () => ({
      Directory: {},
      Filesystem: {
        writeFile: async ({ path, data }: { path: string; data: string }) =>
          Object.assign(disk, { [path]: atob(data) }),
        appendFile: async ({ path, data }: { path: string; data: string }) =>
          Object.assign(disk, { [path]: disk[path] + atob(data) }),
        getUri: async ({ path }: { path: string }) => ({ uri: path }),
        deleteFile: async ({ path }: { path: string }) => void delete disk[path],
      },
    }));
    vi.stubGlobal("FileReader", ReaderOfNode);
    const { send: sendFromPhone } = await import("./http");
    const { fileFromDisk } = await import("./files");
    return { sendFromPhone, fileFromDisk };
  }

  test("sends files from disk and memory in one form, and deletes its temporary copies", async () => {
    const disk: Record<string, string> = { "content://video/7": "film" };
    const { sendFromPhone, fileFromDisk } = await phoneWith(disk);
    const video = fileFromDisk("content://video/7", { name: 'unboxing "1".mp4', size: 4, mimeType: "video/mp4" });
    // Larger than one slice of 3,000,000 bytes, so `saveToCache` needs one `writeFile` and one
    // `appendFile`. A lost piece would show in the size.
    const cover = fileFromBlob(new Blob(["x".repeat(4_000_000)]), "cover.jpg");
    const files = [
      { name: "multifile", file: video },
      { name: "thumbnail", file: cover },
    ];
    const response = await sendFromPhone({ ...post, url: base, body: { fields: [["message", "é -"]], files } });

    // `Response` parses the returned body with the boundary from the request's own header, so this
    // works only if header and body agree.
    const form = await new Response(response.text, {
      headers: { "Content-Type": response.headers["x-type"] ?? "" },
    }).formData();
    expect(form.get("message")).toBe("é -");
    expect(form.get("multifile")).toMatchObject({ name: 'unboxing "1".mp4', size: 4 });
    expect(form.get("thumbnail")).toMatchObject({ name: "cover.jpg", size: 4_000_000 });
    // `sendFromPhone` doesn't wait for the deletion of its copies, so they may outlive the
    // response for a moment. The user's video must stay.
    await vi.waitFor(() => expect(Object.keys(disk)).toEqual(["content://video/7"]));
  });

  test("rejects at once when the request is aborted, without waiting for the system", async () => {
    // The plugin never answers here, so only the abort can settle the request.
    const { sendFromPhone } = await phoneWith({}, () => new Promise(() => {}));
    const stop = new AbortController();
    const waiting = sendFromPhone({ ...post, url: "https://api.test/v1", signal: stop.signal });
    stop.abort();
    await expect(waiting).rejects.toMatchObject({ name: "AbortError" });
  });
});

/**
 * Stands in for the browser's reader, with just what `asBase64` needs on success. `result` must be
 * set before `onload` runs, because the handler reads it and cuts everything up to the comma.
 */
class ReaderOfNode {
  result = "";
  onload = () => {};
  async readAsDataURL(blob: Blob) {
    this.result = `data:;base64,${Buffer.from(await blob.arrayBuffer()).toString("base64")}`;
    this.onload();
  }
}
