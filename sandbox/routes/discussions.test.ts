/*
 * Tests the discussions through the sandbox's HTTP calls, with one signed-in buyer and one seller.
 * Each test gets a new sandbox, so questions and counters don't leak into the next. Replies and
 * other delayed reactions are triggered with answerNow, which lets a test look at the state before
 * and after them.
 */
import { beforeEach, expect, test } from "vitest";
import { createSandbox, type Sandbox } from "../app";
import { Tester } from "../tester";

let sandbox: Sandbox;
let buyer: Tester;
let seller: Tester;
/** A product of the demo seller. */
let productId: number;
beforeEach(async () => {
  sandbox = createSandbox();
  await sandbox.request("/__sandbox/answers", { method: "POST", body: '{"after":null}' });
  buyer = await new Tester(sandbox).signIn("pembeli@velunda.test");
  seller = await new Tester(sandbox).signIn("penjual@velunda.test");
  // The product needs stock, because a question about a sold-out product without bidding is
  // refused.
  productId = [...sandbox.world.products.values()].find(({ store, stock }) => store?.owner.id === 2 && stock)!.id;
});

const answerNow = () => sandbox.request("/__sandbox/answers/now", { method: "POST" });
const ask = (message: string) => buyer.post(`/feed/discuss/${productId}`, { message, type: "text" });
const thread = async () => (await buyer.get(`/feed/discuss/${productId}`)).body.data;
const newsOf = async (member: Tester) => (await member.get("/v2/notification")).body.data.diskusi_produk;

test("counts a question as new until the seller opens the discussion, and answers it for the seller", async () => {
  const before = await newsOf(seller);
  expect((await ask("Masih ada, kak?")).body).toMatchObject({ success: true });
  expect(await newsOf(seller)).toBe(before + 1);
  await seller.post(`/inbox/read/product_discussion/${productId}`);
  // Less than before is possible: reading also clears older unseen messages about the same
  // product.
  expect(await newsOf(seller)).toBeLessThanOrEqual(before);

  await answerNow();
  // The thread list is newest first, so the first entry is the question just asked.
  const [question] = await thread();
  expect(question).toMatchObject({ description: "Masih ada, kak?", child: [{ reply_id: question.id, sender_id: 2 }] });
  const { data } = (await buyer.get("/feed/discuss_centre/buy?page=1&paginate=20")).body;
  expect(data.data[0]).toMatchObject({ product_id: productId, sender_id: 2, reply_count: 1 });
});

// A haggling word and a buyer's digits both give EDP-001. A blank text is refused earlier, without
// a code.
test.each([
  ["Bisa nego, kak?", "EDP-001"],
  ["Hubungi 0812 ya", "EDP-001"],
  [" ", undefined],
])("refuses the question %o", async (message, code) => {
  expect((await ask(message)).body.error_code).toBe(code);
  expect((await thread())[0]?.description).not.toBe(message);
});

// Opening the seller's side of the centre is what plans a new question. Two visits before
// answerNow must add one question, and the visit that checks this must not add another.
test("asks a seller only one question within a minute, even if they open their discussions several times", async () => {
  const centre = async () => (await seller.get("/feed/discuss_centre/sell?page=1&paginate=20")).body.data;
  const { total } = await centre();
  await centre();
  await answerNow();
  expect((await centre()).total).toBe(total + 1);
  await answerNow();
  expect((await centre()).total).toBe(total + 1);
});

test("hides a reported question, and accepts only one report from the same member", async () => {
  await ask("Masih ada, kak?");
  const [{ id }] = await thread();
  const report = { reportable_type: "discussion", reportable_id: String(id), report_category_id: "1" };
  expect((await seller.post("/reportable", report)).body.success).toBe(true);
  expect((await seller.post("/reportable", report)).body.success).toBe(false);
  // The report is recorded at once, but the question is censored only when the delayed reaction
  // runs.
  await answerNow();
  expect((await thread())[0]).toMatchObject({ id, is_censored: 1 });
});
