import { test as base, expect, type Page } from "@playwright/test";
import type { LoggedCall } from "../sandbox/gate";
import { serveSandbox } from "../sandbox/serve";
import type { Verdict } from "../sandbox/staff";
import { signedHeaders } from "../sandbox/tester";
import type { ComplaintStage } from "../sandbox/world/complaints";
import type { OrderState } from "../sandbox/world/orders";

/** Controls the sandbox, and reads its log of requests. */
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
    /**
     * The marketplace still carries out the request: only its response is dropped, or replaced by `status` and `body`.
     */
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
   * Changes the state of an order: paid, expired, the next step, or the named state. Journeys begin with automatic
   * payments, shipments and deliveries switched off; see `transfers`.
   */
  order(id: number, status: "paid" | "expired" | "next" | OrderState) {
    return this.post(`orders/${id}`, { status });
  }
  /**
   * Sets the milliseconds after which transfers arrive, and other members and couriers take the next step of an order.
   */
  transfers(after: number) {
    return this.post("transfers", { after });
  }
  /** Moves the complaint about an order to its next stage, as if everybody agreed, or to the named stage. */
  complaint(id: number, stage: "next" | ComplaintStage) {
    return this.post(`complaints/${id}`, { stage });
  }
  /**
   * Gives the staff's verdict on a seller's product. Journeys begin with automatic reviews switched off; see `reviews`.
   */
  review(productId: number, verdict: Verdict) {
    return this.post(`reviews/${productId}`, { verdict });
  }
  /** Sets the milliseconds after which the staff decides by itself, about a product or an identity, for example. */
  reviews(after: number) {
    return this.post("reviews", { after });
  }
  /**
   * Lets other people answer now: they reply to messages, or outbid the member, for example. Journeys begin with
   * automatic answers switched off; see `answers`.
   */
  answerNow() {
    return this.post("answers/now");
  }
  /** Sets the milliseconds after which other people answer by themselves. */
  answers(after: number) {
    return this.post("answers", { after });
  }
  /**
   * Fills the chat between the buyer and the store of an order with messages: the chat about the order, or the chat
   * with the store.
   */
  talk(order: number, talk: { lines: number; isAboutOrder?: boolean }) {
    return this.post("chats", { order, ...talk });
  }
  product(id: number, changes: { price?: number; stock?: number; isRemoved?: true }) {
    return this.post(`products/${id}`, changes);
  }
  /**
   * Ends the bidding on a product ("ended"), or lets the winner whose turn it is miss the payment ("next") or pay
   * ("paid").
   */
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
  /** Returns the parameters that the sandbox's routes have refused, with the reasons; see `sandbox/contract.ts`. */
  async faults(): Promise<string[]> {
    const all: LoggedCall[] = await (await fetch(`${this.url}/__sandbox/requests`)).json();
    return all.flatMap(({ method, path, faults }) => faults.map((fault) => `${method} ${path}: ${fault}`));
  }
  async tokenOf(email: string): Promise<string> {
    const fields = new URLSearchParams({ email, password: "Velunda123" });
    const headers = signedHeaders("POST", "/v1/login");
    const response = await fetch(`${this.url}/v1/login`, { method: "POST", headers, body: fields });
    return (await response.json()).access_token;
  }
  async post(call: string, body: unknown = {}) {
    const response = await fetch(`${this.url}/__sandbox/${call}`, { method: "POST", body: JSON.stringify(body) });
    if (!response.ok) throw new Error(await response.text());
  }
}

interface Sent {
  path: string;
  fields: Record<string, string>;
  query: Record<string, string>;
  files: { name: string }[];
}

interface Journey {
  /** Lets taps on elements wait until no page moves, except in the journeys about motion. */
  patience: void;
  market: Market;
  /** Signs a member in: stores a session on the phone, as an earlier run of the app would have left it. */
  signIn(email?: string): Promise<void>;
}

/** A journey through the built app. Each worker has its own sandbox, which is reset before each journey. */
export const test = base.extend<Journey, { server: { url: string } }>({
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner reads the fixture names from this pattern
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
      expect(await market.faults(), "requests of the app that the sandbox's routes don't allow").toEqual([]);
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
        // a reload must keep the session as the app has changed it
        if (sessionStorage.getItem("signed-in")) return;
        sessionStorage.setItem("signed-in", "yes");
        localStorage.setItem("velunda.is_login", "true");
        localStorage.setItem("velunda.access_token", JSON.stringify(saved));
      }, token);
    }),
});

/** Holds requests back until the journey calls the returned function. */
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
