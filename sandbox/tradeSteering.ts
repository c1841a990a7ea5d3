import { type Context, Hono } from "hono";
import type { Bank } from "./bank";
import { moveOn, nextState } from "./fulfilment";
import { cancelOrder } from "./ledger";
import { tellBidders } from "./liveBids";
import type { Mediation } from "./mediation";
import type { People } from "./people";
import { type Staff, type Verdict, verdicts } from "./staff";
import { takeOver, turnIn } from "./world/bidding";
import { complaintStages, isComplaintStage } from "./world/complaints";
import { talkALot } from "./world/firstChats";
import { dealsOf, isOrderState, orderStates } from "./world/orders";
import type { World } from "./world/world";

interface Steered {
  bank: Bank;
  staff: Staff;
  people: People;
  mediation: Mediation;
  world: () => World;
}

/**
 * The calls with which testers steer orders, reviews, complaints, chats, bids and products. Their fields are sent as a
 * JSON object.
 */
export function tradeSteering({ bank, staff, people, mediation, world }: Steered): Hono {
  const calls = new Hono();

  /**
   * Sets after how many milliseconds others act by themselves: transfers and top-ups arrive, sellers ship, couriers
   * deliver, buyers confirm. Null switches this off. Transfers that are already on their way don't change.
   */
  calls.post("/transfers", async (c) => {
    bank.stepDelay = await readWait(c);
    return c.json({ success: true });
  });

  /**
   * Moves an order on. `status` is "paid", "expired", "next" for the step that follows when everybody is content, or a
   * state from `world/orders.ts`. The id can be that of the whole order or of one store's part.
   */
  calls.post("/orders/:id", async (c) => {
    const { status }: { status?: unknown } = await c.req.json();
    const id = Number(c.req.param("id"));
    const deals = dealsOf(world()).filter(({ order, part }) => order.id === id || part.id === id);
    const order = deals[0]?.order ?? found(world().orders, c.req.param("id"));
    if (status === "paid" || (status === "next" && order.status === "unpaid")) bank.receive(order);
    else if (status === "expired") cancelOrder(order);
    else if (status === "next" || isOrderState(status)) {
      if (order.topup) order.topupState = "completed";
      for (const deal of deals) {
        const state = status === "next" ? nextState(deal.part) : status;
        if (state) moveOn(deal, state);
      }
    } else throw new TypeError(`\`status\` must be paid, expired, next, ${orderStates.join(", ")}`);
    return c.json({ success: true });
  });

  /**
   * Sets after how many milliseconds the staff reviews products and identities, complaints move on, and the highest bid
   * wins. Null switches this off. Steps that are already waiting don't change.
   */
  calls.post("/reviews", async (c) => {
    staff.answerAfter = await readWait(c);
    return c.json({ success: true });
  });

  calls.post("/reviews/:id", async (c) => {
    const { verdict }: { verdict?: Verdict } = await c.req.json();
    if (!verdict || !verdicts.includes(verdict))
      throw new TypeError(`\`verdict\` must be one of ${verdicts.join(", ")}`);
    staff.review(found(world().consignments, c.req.param("id")), verdict);
    return c.json({ success: true });
  });

  /**
   * Sets after how many milliseconds people react to the tester, for example by answering messages or with a higher
   * bid. Null lets them wait for `/answers/now`. Answers that are already waiting don't change.
   */
  calls.post("/answers", async (c) => {
    people.answerAfter = await readWait(c);
    return c.json({ success: true });
  });

  /** Gives all waiting answers now. */
  calls.post("/answers/now", (c) => {
    people.answerNow();
    return c.json({ success: true });
  });

  /**
   * Moves the complaint about an order on. `stage` is "next" for the step that follows when everybody agrees and pays,
   * or a stage from `world/complaints.ts`.
   */
  calls.post("/complaints/:id", async (c) => {
    const { stage }: { stage?: unknown } = await c.req.json();
    const deal = dealsOf(world()).find(({ part }) => part.complaint && part.id === Number(c.req.param("id")));
    if (!deal) throw new TypeError("Nobody has complained of this order");
    const fine = deal.part.complaint?.fine;
    if (stage === "next" && fine?.status === "unpaid") bank.receive(fine);
    else if (stage === "next" || isComplaintStage(stage)) mediation.move(deal, stage === "next" ? undefined : stage);
    else throw new TypeError(`\`stage\` must be next, ${Object.keys(complaintStages).join(", ")}`);
    return c.json({ success: true });
  });

  /**
   * Fills a chat between a buyer and a store with many messages: the chat about the order, or the store's general chat,
   * which only certified stores have.
   */
  calls.post("/chats", async (c) => {
    const {
      order: id,
      isAboutOrder,
      lines,
    }: { order?: number; isAboutOrder?: boolean; lines?: number } = await c.req.json();
    const deal = dealsOf(world()).find(({ part }) => part.id === id);
    if (!deal) throw new TypeError(`There is no order ${id}`);
    const { chats } = world();
    const { buyer } = deal.order;
    const { store } = deal.part;
    const chat = isAboutOrder ? chats.order(deal.part) : chats.store(buyer, store);
    talkALot(chats, chat, [buyer, store.owner], lines ?? 5_000);
    return c.json({ success: true });
  });

  /**
   * Moves a bidding on. `status` is "ended" to close it for bids. After that, "next" lets the current winner's turn to
   * pay pass, and "paid" lets them pay.
   */
  calls.post("/bids/:id", async (c) => {
    const { status }: { status?: unknown } = await c.req.json();
    const product = found(world().products, c.req.param("id"));
    const { bidding } = product;
    if (!bidding) throw new TypeError("Nobody can bid for it");
    if (status === "ended") bidding.endsAt = Date.now();
    else if (status === "next") bidding.skipped = turnIn(bidding) + 1;
    else if (status === "paid") for (const { bidder } of bidding.bids) takeOver(product, bidder);
    else throw new TypeError("`status` must be ended, next or paid");
    tellBidders(people, product);
    return c.json({ success: true });
  });

  calls.post("/products/:id", async (c) => {
    const { price, stock, isRemoved }: { price?: number; stock?: number; isRemoved?: true } = await c.req.json();
    const { products } = world();
    const product = found(products, c.req.param("id"));
    product.price = price ?? product.price;
    product.stock = stock ?? product.stock;
    if (isRemoved) products.delete(product.id);
    return c.json({ success: true });
  });
  return calls;
}

async function readWait(c: Context): Promise<number | null> {
  const { after }: { after?: unknown } = await c.req.json();
  if (after === null || typeof after === "number") return after;
  throw new TypeError("`after` must be a number or null");
}

function found<T>(records: ReadonlyMap<number, T>, id: string): T {
  const record = records.get(Number(id));
  if (record) return record;
  throw new TypeError(`There is no number ${id}`);
}
