/*
 * Puts the sandbox and the built app behind one local port. `sandboxPaths` decides by the path
 * alone which of the two gets a request.
 */
import { createServer } from "node:http";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { createSandbox } from "./app";
import { listenerOf, sandboxPaths } from "./node";

/** Serves the built app with its own sandbox, which lets journeys run in parallel. Port 0 picks a free port. */
export async function serveSandbox({ port, dist }: { port: number; dist: string }) {
  const sandbox = createSandbox();
  const files = new Hono();
  files.use(serveStatic({ root: dist }));
  // Reached when no file matches, so the app's own addresses also load its page.
  files.use(serveStatic({ root: dist, path: "index.html" }));

  const server = createServer(
    listenerOf((request) => {
      const isSandbox = sandboxPaths.test(new URL(request.url).pathname);
      return isSandbox ? sandbox.fetch(request) : files.fetch(request);
    }),
  );
  // The error listener is set before listening, so a port in use rejects the promise.
  await new Promise<void>((resolve, reject) => server.once("error", reject).listen(port, "127.0.0.1", resolve));
  const address = server.address();
  if (typeof address !== "object" || !address) throw new Error("The server has no address");

  return {
    url: `http://127.0.0.1:${address.port}`,
    close: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve());
        // Without this, an open event stream would keep `close` waiting.
        server.closeAllConnections();
      }),
  };
}
