/** A tester's rule for how certain calls are answered. */
export interface Rule {
  method?: string;
  /** The path after the version. A `*` at the end matches any rest. */
  path: string;
  /** The number of calls that the rule still applies to. Without it, there is no limit. */
  times?: number;
  delay: number;
  /** Replaces the marketplace's response. Null keeps the marketplace's response, which is only delayed. */
  answer: "drop" | { status: number; body: unknown } | null;
  /** Whether the marketplace still handles the call, so that only its response is replaced. */
  acts: boolean;
}

export class Rules {
  #rules: Rule[] = [];

  add(rule: Rule) {
    this.#rules.push(rule);
  }

  clear() {
    this.#rules = [];
  }

  /**
   * Returns the rule for this call. Rules with `times` are used up first, in their order. Of the others, the newest
   * applies.
   */
  take(call: { method: string; path: string }): Rule | undefined {
    const matching = this.#rules.filter((rule) => matches(rule, call));
    const ending = matching.find((rule) => rule.times !== undefined);
    if (ending?.times) {
      ending.times -= 1;
      if (ending.times === 0) this.#rules = this.#rules.filter((rule) => rule !== ending);
    }
    return ending ?? matching.at(-1);
  }
}

/** Reads a rule that a tester has posted, or throws an error that says what is wrong with it. */
export function readRule(json: unknown): Rule {
  if (typeof json !== "object" || json === null) throw new TypeError("A rule must be a JSON object");
  const { method, path, times, delay = 0, drop, acts, status = 200, body }: Record<string, unknown> = { ...json };
  if (typeof path !== "string") throw new TypeError("`path` must be a text such as /feed/7 or /feed*");
  if (path.slice(0, -1).includes("*")) throw new TypeError("`path` may have a `*` only at its end");
  if (method !== undefined && typeof method !== "string") throw new TypeError("`method` must be a text");
  if (times !== undefined && !isWhole(times, 1)) throw new TypeError("`times` must be a whole number from 1");
  if (!isWhole(delay, 0)) throw new TypeError("`delay` must be a number of milliseconds");
  if (!isWhole(status, 200, 999)) throw new TypeError("`status` must be an HTTP status from 200");

  const isAnswered = "status" in json || "body" in json;
  return {
    method: method?.toUpperCase(),
    path,
    times,
    delay,
    answer: drop
      ? "drop"
      : isAnswered
        ? { status, body: body === undefined ? { success: status === 200 } : body }
        : null,
    acts: acts === true,
  };
}

function isWhole(value: unknown, from: number, to = Number.MAX_SAFE_INTEGER): value is number {
  return Number.isInteger(value) && Number(value) >= from && Number(value) <= to;
}

function matches(rule: Rule, call: { method: string; path: string }): boolean {
  if (rule.method && rule.method !== call.method) return false;
  return rule.path.endsWith("*") ? call.path.startsWith(rule.path.slice(0, -1)) : call.path === rule.path;
}
