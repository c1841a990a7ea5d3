/** How a tester wants calls to be answered. */
export interface Rule {
  method?: string;
  /** What follows the version; a `*` at the end stands for anything. */
  path: string;
  /** How many calls it answers; absent means all. */
  times?: number;
  delay: number;
  /** In place of the marketplace's own; null leaves that. */
  answer: "drop" | { status: number; body: unknown } | null;
  /** The marketplace does what it was asked for all the same: only its own answer is lost. */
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

  /** The rule for this call. Rules that end are used up first, in their order; of the others, the newest holds. */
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

/** Reads what a tester posted, or throws a message that says what is wrong with it. */
export function readRule(json: unknown): Rule {
  if (typeof json !== "object" || json === null) throw new TypeError("A rule must be a JSON object");
  const { method, path, times, delay = 0, drop, acts, status = 200, body }: Record<string, unknown> = { ...json };
  if (typeof path !== "string") throw new TypeError("`path` must be a text such as /feed/7 or /feed*");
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
