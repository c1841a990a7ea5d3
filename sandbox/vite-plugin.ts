import { fileURLToPath } from "node:url";
import { type Connect, type Plugin, runnerImport } from "vite";
import { listenerOf, sandboxPaths } from "./node.ts";

const folder = fileURLToPath(new URL(".", import.meta.url));

/**
 * Adds the sandbox to Vite's dev and preview servers, and loads the testers' `window.sandbox` before the app starts.
 * The dev server restarts the sandbox when a file in this folder changes.
 */
export function sandboxServer(): Plugin {
  return {
    name: "velunda:sandbox",
    transformIndexHtml: {
      order: "pre",
      handler: () => [{ tag: "script", attrs: { type: "module", src: "/app/platform/sandbox.ts" } }],
    },
    configureServer({ middlewares, watcher }) {
      let sandbox = start();
      watcher.on("change", (file) => {
        if (file.startsWith(folder)) sandbox = start();
      });
      middlewares.use(answerWith(() => sandbox));
    },
    configurePreviewServer({ middlewares }) {
      const sandbox = start();
      middlewares.use(answerWith(() => sandbox));
    },
  };
}

/**
 * Loads the sandbox. A normal import would load it too often, because this file is part of Vite's settings, which every
 * build and unit test reads.
 */
async function start() {
  const { module } = await runnerImport<typeof import("./app")>(`${folder}app.ts`);
  return listenerOf(module.createSandbox().fetch);
}

function answerWith(sandbox: () => ReturnType<typeof start>): Connect.NextHandleFunction {
  return (request, response, next) => {
    if (sandboxPaths.test(request.url ?? "")) {
      sandbox()
        .then((listener) => listener(request, response))
        .catch(next);
    } else next();
  };
}
