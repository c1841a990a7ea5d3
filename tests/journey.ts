import { test as base, expect, type Page } from "@playwright/test";
import type { LoggedCall } from "../sandbox/gate";
import { serveSandbox } from "../sandbox/serve";
import type { Verdict } from "../sandbox/staff";
import { signedHeaders } from "../sandbox/tester";
import type { ComplaintStage } from "../sandbox/world/complaints";
import type { OrderState } from "../sandbox/world/orders";

/** The steering calls of the sandbox, and its log. */
export class Market {
  constructor(readonly url: string) {}

  rule(rule: {
    method: string;
    path: string;
    times?: number;
    delay?: number;
    status?: number;
    body?: unknown;
    drop?: true;
    /** The marketplace does what it was asked for; only its own answer gets lost. */
    acts?: true;
  }) {
    return this.post("rules", rule);
  }
  config(values: Record<string, unknown>) {
    return this.post(
      "config",
      Object.fromEntries(Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)])),
    );
  }
  /**
   * Pushes an order on: money arrives, its time is over, the next step is taken, or one that is named. By itself, nothing
   * happens to an order during a journey; see `transfers`.
   */
  order(id: number, status: "paid" | "expired" | "next" | OrderState) {
    return this.post(`orders/${id}`, { status });
  }
  /** After how many milliseconds others do their part: money arrives, sellers ship, parcels come. */
  transfers(after: number) {
    return this.post("transfers", { after });
  }
  /** Moves the complaint about an order on: to the next stage when everybody agrees, or to one that is named. */
  complaint(id: number, stage: "next" | ComplaintStage) {
    return this.post(`complaints/${id}`, { stage });
  }
  /** The staff answers a seller. By itself, it never does during a journey; see `reviews`. */
  review(productId: number, verdict: Verdict) {
    return this.post(`reviews/${productId}`, { verdict });
  }
  /** After how many milliseconds the staff answers by itself. */
  reviews(after: number) {
    return this.post("reviews", { after });
  }
  /** People write what they are about to. By themselves, they never do during a journey; see `answers`. */
  answerNow() {
    return this.post("answers/now");
  }
  /** After how many milliseconds people write back by themselves. */
  answers(after: number) {
    return this.post("answers", { after });
  }
  /** The buyer of this order and its store have talked for long, about the order or with the store itself. */
  talk(order: number, talk: { lines: number; isAboutOrder?: boolean }) {
    return this.post("chats", { order, ...talk });
  }
  product(id: number, changes: { price?: number; stock?: number; isRemoved?: true }) {
    return this.post(`products/${id}`, changes);
  }
  /** The time for bids on a product is over, or whose turn it is to pay lets it pass, or pays. */
  bids(productId: number, status: "ended" | "next" | "paid") {
    return this.post(`bids/${productId}`, { status });
  }
  push(message: { when: "foreground" | "tap" | "launch"; data: object; title?: string; body?: string }) {
    return this.post("push", message);
  }
  live(path: string, value: unknown) {
    return this.post("live", { path, value });
  }
  async requests(method: string, path: string | RegExp): Promise<Sent[]> {
    const all = await (await fetch(`${this.url}/__sandbox/requests`)).json();
    const isMeant = (called: string) => (typeof path === "string" ? called === path : path.test(called));
    return all.filter((call: { method: string; path: string }) => call.method === method && isMeant(call.path));
  }
  /** Calls of the app that no route of the sandbox declares so; see `sandbox/contract.ts`. */
  async faults(): Promise<string[]> {
    const all: LoggedCall[] = await (await fetch(`${this.url}/__sandbox/requests`)).json();
    return all.flatMap(({ method, path, faults }) => faults.map((fault) => `${method} ${path}: ${fault}`));
  }
  async tokenOf(email: string): Promise<string> {
    const fields = new URLSearchParams({ email, password: "Velunda123" });
    const headers = signedHeaders("POST", "/v1/login");
    const answer = await fetch(`${this.url}/v1/login`, { method: "POST", headers, body: fields });
    return (await answer.json()).access_token;
  }
  async post(call: string, body: unknown = {}) {
    const answer = await fetch(`${this.url}/__sandbox/${call}`, { method: "POST", body: JSON.stringify(body) });
    if (!answer.ok) throw new Error(await answer.text());
  }
}

interface Sent {
  path: string;
  fields: Record<string, string>;
  query: Record<string, string>;
  files: { name: string }[];
}

interface Journey {
  /** Nobody taps what still moves, but in the journeys about just that. */
  patience: void;
  market: Market;
  /** Puts a session into the phone, as an earlier run of the app would have left it. */
  signIn(email?: string): Promise<void>;
}

/** A journey through the built app. Every worker has a marketplace of its own, fresh for each journey. */
export const test = base.extend<Journey, { server: { url: string } }>({
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner reads the names from here
    async ({}, use) => {
      const server = await serveSandbox({ port: 0, dist: process.env.DIST ?? "dist-sandbox" });
      await use(server);
      await server.close();
    },
    { scope: "worker" },
  ],
  baseURL: ({ server }, use) => use(server.url),
  market: [
    async ({ server }, use) => {
      const market = new Market(server.url);
      await market.post("reset");
      await market.post("transfers", { after: null });
      await market.post("reviews", { after: null });
      await market.post("answers", { after: null });
      await use(market);
      expect(await market.faults(), "what the app sent and the marketplace does not take").toEqual([]);
    },
    { auto: true },
  ],
  patience: [
    async ({ context }, use, { file }) => {
      const wait = (page: Page) =>
        page.addLocatorHandler(page.locator("[data-route][data-motion]").first(), async () => {});
      if (!file.endsWith("motion.spec.ts")) context.on("page", wait);
      await use();
    },
    { auto: true },
  ],
  signIn: ({ page, market }, use) =>
    use(async (email = "pembeli@velunda.test") => {
      const token = await market.tokenOf(email);
      await page.addInitScript((saved) => {
        // reloads find what the app has left since
        if (sessionStorage.getItem("signed-in")) return;
        sessionStorage.setItem("signed-in", "yes");
        localStorage.setItem("velunda.is_login", "true");
        localStorage.setItem("velunda.access_token", JSON.stringify(saved));
      }, token);
    }),
});

/** Keeps answers back until the journey lets them go. */
export async function holdBack(page: Page, url: string): Promise<() => void> {
  let letGo = () => {};
  const isOver = new Promise<void>((done) => {
    letGo = done;
  });
  await page.route(url, async (route) => {
    await isOver;
    await route.continue();
  });
  return letGo;
}

export { expect, type Page };
