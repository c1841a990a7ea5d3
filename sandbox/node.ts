import type { IncomingMessage, ServerResponse } from "node:http";
import { getRequestListener } from "@hono/node-server";
import { RESPONSE_ALREADY_SENT } from "@hono/node-server/utils/response";

/** Where the sandbox answers; everything else belongs to the app. */
export const sandboxPaths = /^\/(v1|v2|__sandbox|storage|master-storage|maps|web)(?=[/?]|$)/;

type Fetch = (request: Request) => Response | Promise<Response>;

/** Lets a Node.js server answer with `fetch`. An answer of `Response.error()` cuts the connection. */
export function listenerOf(fetch: Fetch): (request: IncomingMessage, response: ServerResponse) => Promise<void> {
  return getRequestListener(
    async (request, { incoming }) => {
      const response = await fetch(request);
      if (response.type !== "error") return response;
      // Browsers silently repeat a call whose connection just closes. After something that is no HTTP they give up.
      incoming.socket.end("Sambungan diputus oleh sandbox.");
      return RESPONSE_ALREADY_SENT;
    },
    { overrideGlobalObjects: false },
  );
}
