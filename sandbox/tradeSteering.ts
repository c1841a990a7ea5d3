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

/** What testers decide about the trade. Each call takes a JSON object with some of the fields named here. */
export function tradeSteering({ bank, staff, people, mediation, world }: Steered): Hono {
  const calls = new Hono();

  /**
   * After how many milliseconds others do their part: transfers arrive, sellers ship, couriers drive, buyers confirm.
   * Null for never. Transfers that are on their way already are not touched.
   */
  calls.post("/transfers", async (c) => {
    bank.transferAfter = await readWait(c);
    return c.json({ success: true });
  });

  /**
   * Pushes an order on: "paid", "expired", "next" for what comes when everybody is content, or one of the states in
   * `world/orders.ts`. The number may be that of the whole order or of one store's part.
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

  /** After how many milliseconds the staff answers sellers; null for never. What it looks at already is not touched. */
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

  /** After how many milliseconds people write back; null for never. What they are about to write is not touched. */
  calls.post("/answers", async (c) => {
    people.answerAfter = await readWait(c);
    return c.json({ success: true });
  });

  /** They write at once. */
  calls.post("/answers/now", (c) => {
    people.answerNow();
    return c.json({ success: true });
  });

  /**
   * Moves the complaint about an order on: "next" for what comes when everybody agrees and pays, or one of the stages in
   * `world/complaints.ts`.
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

  /** Lets a buyer and a store talk for long: about an order, or, if the store is certified, about anything. */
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

  /** "ended": the time for bids is over. Whose turn it is to pay then lets it pass, "next", or pays, "paid". */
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
