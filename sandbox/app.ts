/*
 * Builds the marketplace in memory from one set of shared objects and mounts its parts under a
 * single Hono app. An API call first gets these objects in its context, then changes that are due
 * are applied, and then `gate` and the route run. The world is a variable that `reset` replaces,
 * so long-lived helpers such as `Bank` receive a function that returns the current one.
 */
import { Hono } from "hono";
import { Api, type ApiEnv, Refusal, refuse } from "./api";
import { Bank } from "./bank";
import { DeviceFeed } from "./device";
import { actForOthers, deliverTopups } from "./fulfilment";
import { gate, type LoggedCall } from "./gate";
import { passDeadlines } from "./ledger";
import { publishAllBids } from "./liveBids";
import { maps } from "./maps/maps";
import { Mediation } from "./mediation";
import { People } from "./people";
import { pictures } from "./pictures/pictures";
import { routes } from "./routes";
import { Rules } from "./rules";
import { readSandboxSettings, type SandboxSettings } from "./settings";
import { Staff } from "./staff";
import { steering } from "./steering";
import { uploads } from "./uploads";
import { provider } from "./web/provider";
import { website } from "./web/website";
import { createWorld, isPhoneOf, type World } from "./world/world";

export interface Sandbox {
  fetch(request: Request): Response | Promise<Response>;
  /** Like `fetch`, for tests that run without a server. */
  request: Hono["request"];
  readonly world: World;
}

/**
 * Creates the marketplace in memory: both versions of its API, its pictures, web pages and maps, and the testers'
 * calls.
 */
export function createSandbox(settings: SandboxSettings = readSandboxSettings()): Sandbox {
  let world = createWorld();
  const log: LoggedCall[] = [];
  const rules = new Rules();
  const device = new DeviceFeed();
  const people = new People(device, () => world);
  const staff = new Staff(people, () => world);
  const mediation = new Mediation(staff, people);
  const bank = new Bank(people, mediation, () => world);
  const reset = () => {
    world = createWorld();
    // Emptied in place, because `gate` and the steering calls hold this very array.
    log.length = 0;
    rules.clear();
    bank.reset();
    staff.reset();
    people.reset();
    device.reset();
    publishAllBids(device, settings, world);
  };
  publishAllBids(device, settings, world);

  /**
   * Applies the deadlines of orders and complaints, and takes the steps of orders and top-ups that are due by now.
   * Sends push messages about these changes, except about orders that were not paid, sent or finished in time.
   */
  const liveOn = () => {
    passDeadlines(world);
    mediation.passDeadlines(world);
    // Null stops the steps below, while the deadlines above still pass.
    if (bank.stepDelay === null) return;
    for (const { order, part } of actForOthers(world, bank.stepDelay)) {
      // The buyer hears of a change if the phone belongs to them; otherwise the owner of the
      // part's store does.
      const isForBuyer = isPhoneOf(world, order.buyer);
      people.notify(isForBuyer ? order.buyer : part.store.owner, {
        title: "Status Pesanan",
        body: `Ada kabar baru tentang pesanan ${part.items[0]?.product.title ?? part.id}.`,
        data: { category: "status_transaction", role: isForBuyer ? "buyer" : "seller", invoice_id: part.id },
      });
    }
    for (const { id, buyer, topup } of deliverTopups(world, bank.stepDelay)) {
      people.notify(buyer, {
        title: "Top Up Berhasil",
        body: `${topup?.category.name} ${topup?.name} sudah masuk.`,
        data: { category: "status_transaction", role: "buyer", invoice_id: id },
      });
    }
  };
  // Time also passes without calls, so push messages can come while the app only waits. `unref`
  // lets the process end although the timer is still set.
  setInterval(liveOn, 5_000).unref();

  const api = new Hono<ApiEnv>();
  api.use(async (c, next) => {
    c.set("world", world);
    c.set("settings", settings);
    c.set("device", device);
    c.set("bank", bank);
    c.set("staff", staff);
    c.set("people", people);
    c.set("mediation", mediation);
    // The timer may be up to five seconds behind. Catching up here lets the route answer from a
    // state in which everything due has happened.
    liveOn();
    await next();
  });
  // Hono runs handlers in the order in which they were added: the gate has to come before the
  // routes, and the catch-all after them, or it would answer in their place.
  api.use(gate(log, rules));
  for (const addRoutes of routes) addRoutes(new Api(api));
  api.all("*", (c) => refuse(404, `Sandbox belum mengenal ${c.req.method} ${new URL(c.req.url).pathname}.`));
  api.onError((error) => {
    // A refusal brings its finished answer along; any other error is logged and becomes a 500.
    if (error instanceof Refusal) return error.answer;
    console.error(error);
    return refuse(500, "Terjadi kesalahan di sandbox.");
  });

  // The pictures under `/v1/toko` come before the API, whose catch-all would otherwise answer them
  // with 404. Both versions share one `api` and so the same routes.
  const app = new Hono()
    .route("/v1/toko", pictures(["toko"]))
    .route("/v1", api)
    .route("/v2", api)
    .route("/__sandbox", steering({ log, rules, device, bank, staff, people, mediation, world: () => world, reset }))
    .route(
      "/storage/unggah",
      uploads(() => world),
    )
    .route(
      "/storage",
      pictures(["produk", "kategori", "banner", "banner-toko", "kabar", "avatar", "toko", "kota", "promo"]),
    )
    .route("/master-storage", pictures(["master", "avatar", "kategori", "bank", "kurir", "operator"]))
    .route("/maps", maps(settings))
    .route(
      "/web/bayar",
      provider(() => world, bank),
    )
    .route(
      "/web",
      website(settings, () => world),
    );

  return {
    fetch: (request) => app.fetch(request),
    request: app.request,
    // A getter, since a plain property would still hold the first world after a reset.
    get world() {
      return world;
    },
  };
}
