import type { IncomingMessage, ServerResponse } from "node:http";
import { getRequestListener } from "@hono/node-server";
import { RESPONSE_ALREADY_SENT } from "@hono/node-server/utils/response";

/** The paths that the sandbox answers. All others belong to the app. */
export const sandboxPaths = /^\/(v1|v2|__sandbox|storage|master-storage|maps|web)(?=[/?]|$)/;

type Fetch = (request: Request) => Response | Promise<Response>;

/** Creates a request listener for a Node.js server from `fetch`. A `Response.error()` cuts the connection. */
export function listenerOf(fetch: Fetch): (request: IncomingMessage, response: ServerResponse) => Promise<void> {
  return getRequestListener(
    async (request, { incoming }) => {
      const response = await fetch(request);
      if (response.type !== "error") return response;
      // Browsers may silently retry a request whose connection just closes, but not after a response that isn't HTTP.
      incoming.socket.end("Sambungan diputus oleh sandbox.");
      return RESPONSE_ALREADY_SENT;
    },
    { overrideGlobalObjects: false },
  );
}
