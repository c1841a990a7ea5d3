/*
 * Builds the router for steering the sandbox. Its handlers hold no state of their own: they check
 * the request and pass it to the rules, the device or the shared log, while orders, reviews and
 * the like go to `tradeSteering`. Changes answer with `done`, and bad input is thrown and becomes
 * a response in one place.
 */
import { type Context, Hono } from "hono";
import { streamSSE } from "hono/streaming";
import type { Bank } from "./bank";
import type { DeviceFeed } from "./device";
import type { LoggedCall } from "./gate";
import { addressAt } from "./maps/places";
import type { Mediation } from "./mediation";
import type { People } from "./people";
import { type Rules, readRule } from "./rules";
import type { Staff } from "./staff";
import { tradeSteering } from "./tradeSteering";
import { document } from "./web/website";
import type { World } from "./world/world";

interface Steered {
  log: LoggedCall[];
  rules: Rules;
  device: DeviceFeed;
  bank: Bank;
  staff: Staff;
  people: People;
  mediation: Mediation;
  /**
   * A function, so that handlers ask for the current world at each request instead of holding on
   * to one.
   */
  world(): World;
  reset(): void;
}

/**
 * The calls under `/__sandbox`. The first ones let testers steer the sandbox. The app uses the others in place of
 * services outside the marketplace, such as push messages.
 */
export function steering({ log, rules, device, world, reset, ...others }: Steered): Hono {
  const calls = new Hono();
  // Covers broken JSON, the type errors thrown here and by `readRule`, and also the errors of the
  // calls from `tradeSteering`, which has no error handler of its own.
  calls.onError((error, c) => c.json({ success: false, message: error.message }, 400));

  calls.post("/reset", (c) => {
    reset();
    return done(c);
  });
  calls.post("/rules", async (c) => {
    rules.add(readRule(await c.req.json()));
    return done(c);
  });
  calls.get("/requests", (c) => c.json(log));
  calls.post("/config", async (c) => {
    device.setConfig(await readObject(c));
    return done(c);
  });
  calls.post("/push", async (c) => {
    device.push(await readObject(c));
    return done(c);
  });
  calls.post("/live", async (c) => {
    // A missing `value` counts as null, which removes what is stored at the path.
    const { path, value = null }: { path?: unknown; value?: unknown } = await readObject(c);
    if (typeof path !== "string") throw new TypeError("`path` must be a text");
    device.setLive(path, value);
    return done(c);
  });

  calls.route("/", tradeSteering({ world, ...others }));

  calls.get("/config", (c) => c.json(device.config));
  // Reading takes the message away, so a second call gets null.
  calls.get("/launch", (c) => c.json(device.takeLaunchPush()));
  calls.get("/live", (c) => c.json(device.getLive(c.req.query("path") ?? "")));
  calls.get("/events", (c) =>
    streamSSE(c, async (stream) => {
      const stop = device.listen((event, data) => void stream.writeSSE({ event, data: JSON.stringify(data) }));
      // The stream closes when this callback ends, so it waits here until the client leaves. Only
      // then does `stop` end the listening.
      await new Promise<void>((leave) => stream.onAbort(leave));
      stop();
    }),
  );
  calls.get("/store", (c) =>
    c.html(document("Toko aplikasi", [{ id: "velunda", title: "Velunda", text: "Versi terbaru sudah tersedia." }])),
  );
  calls.get("/placemark", (c) => c.json(addressAt(Number(c.req.query("latitude")), Number(c.req.query("longitude")))));
  calls.get("/probe", (c) => c.text("ok", 200, { "Cache-Control": "no-store" }));
  return calls;
}

function done(c: Context) {
  return c.json({ success: true });
}

/**
 * Arrays and null need their own checks, because `typeof` calls them objects too.
 */
async function readObject(c: Context): Promise<object> {
  const json: unknown = await c.req.json();
  if (typeof json !== "object" || json === null || Array.isArray(json)) throw new TypeError("A JSON object is needed");
  return json;
}
