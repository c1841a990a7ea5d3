import { Hono } from "hono";
import type { Bank } from "./bank";
import { cancelOrder } from "./ledger";
import type { World } from "./world/world";

/** What testers decide about the trade. Each call takes a JSON object with some of the fields named here. */
export function tradeSteering(bank: Bank, world: () => World): Hono {
  const calls = new Hono();

  /** After how many milliseconds transfers arrive; null for never. Orders that wait already are not touched. */
  calls.post("/transfers", async (c) => {
    const { after }: { after?: unknown } = await c.req.json();
    if (after !== null && typeof after !== "number") throw new TypeError("`after` must be a number or null");
    bank.transferAfter = after;
    return c.json({ success: true });
  });

  calls.post("/orders/:id", async (c) => {
    const { status }: { status?: "paid" | "expired" } = await c.req.json();
    const order = found(world().orders, c.req.param("id"));
    if (status === "paid") bank.receive(order);
    else if (status === "expired") cancelOrder(order);
    else throw new TypeError("`status` must be paid or expired");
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

function found<T>(records: ReadonlyMap<number, T>, id: string): T {
  const record = records.get(Number(id));
  if (record) return record;
  throw new TypeError(`There is no number ${id}`);
}
