import { UnreadableRecord } from "./unreadable";

/** Debug lines are written in development and in the sandbox, never in a release. */
const isDebugMode = import.meta.env.DEV || import.meta.env.MODE === "sandbox";

/** A line for developers, labelled with the operation it comes from. Never give it what people typed or own. */
export function debugLog(message: string, tag = "DEFAULT") {
  if (isDebugMode) console.debug(`[${tag || "DEFAULT"}] ${message}`);
}

/**
 * A failure that was caught and swallowed. It is written in every build, so only the operation and the kind of error
 * go out: the error's text may hold a whole answer of the server.
 */
export function logError(operation: string, error: unknown) {
  console.error(`${operation}: ${kindOf(error)}`);
  if (isDebugMode && error instanceof Error)
    console.debug(error instanceof UnreadableRecord ? error.message : "", placeOf(error));
}

function kindOf(error: unknown) {
  if (!(error instanceof Error)) return typeof error;
  return "status" in error ? `${error.name} ${error.status}` : error.name;
}

/** Where it happened, without what it says. */
const placeOf = ({ stack = "" }: Error) => stack.slice(Math.max(0, stack.indexOf("\n    at ")));
