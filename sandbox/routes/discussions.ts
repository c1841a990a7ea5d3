/*
 * Serves the questions and replies about a product, the discussion centre of buyers and sellers,
 * and reports of questions. The world holds a list of questions, and each question holds its
 * answers. publish checks and writes both sorts of message, then plans a reaction from the other
 * side. discussionJson turns a message into JSON for the product's page, and centreJson builds on
 * it for the centre's rows.
 */
import { type Api, type ApiCall, member, ok, page, Refusal, refuse } from "../api";
import { file, oneOf, optional, paging, text, whole } from "../contract";
import { answerLater, askLater } from "../discussants";
import { keepUpload } from "../uploads";
import { type Discussion, messagesOf, threadsOf, write } from "../world/discussions";
import { timeText } from "../world/time";
import { advertised } from "./feed";

export function discussionRoutes(api: Api) {
  api.get("/feed/discuss/:id{[0-9]+}", (c) => {
    const product = advertised(c);
    // The filter makes a new array, so the sort leaves the order of the world's own list alone.
    const newestFirst = c.var.world.discussions
      .filter((discussion) => discussion.product === product)
      .sort((one, other) => other.at - one.at);
    return ok(newestFirst.map((discussion) => discussionJson(discussion)));
  });

  const message = { message: text, type: oneOf("text", "image"), image_path: optional(file) };
  api.post("/feed/discuss/:id{[0-9]+}", { form: message }, (c, given) => publish(c, given));
  // The same message with a question's id in the path becomes an answer in that thread instead of
  // a new question.
  api.post("/feed/discuss/:id{[0-9]+}/:question{[0-9]+}", { form: message }, (c, given) =>
    publish(c, given, questionOf(c, Number(c.req.param("question")))),
  );

  api.get("/feed/discuss_centre/:side{buy|sell}", { query: paging }, (c, asked) => {
    const user = member(c);
    const isSeller = c.req.param("side") === "sell";
    // Only a visit to the seller's side plans a new question for that seller; the buyer's side
    // just reads.
    if (isSeller) askLater(c.var, user);
    return ok(page(threadsOf(c.var.world, user, isSeller ? "sell" : "buy"), asked, centreJson));
  });

  api.post("/inbox/read/product_discussion/:id", (c) => {
    const user = member(c);
    const product = advertised(c);
    const messages = c.var.world.discussions.filter((one) => one.product === product).flatMap(messagesOf);
    // Questions and answers each remember who hasn't seen them. Only the marks of this member are
    // cleared, so a visit by the buyer leaves the seller's news as it is.
    for (const message of messages) if (message.unseenBy === user) message.unseenBy = undefined;
    return ok();
  });

  api.get("/ref_report_category", (c) => {
    member(c);
    return ok(reportCategories);
  });

  const report = {
    reportable_type: oneOf("discussion"),
    reportable_id: whole,
    report_category_id: whole,
    description: optional(text),
  };
  api.post("/reportable", { form: report }, (c, given) => {
    const user = member(c);
    const reported = questionOf(c, given.reportable_id);
    if (!reportCategories.some(({ id }) => id === given.report_category_id))
      return refuse(422, "Pilih alasannya dulu ya.");
    // The member is noted right away, so a second report is refused even before the delayed
    // censoring has run.
    if (reported.reportedBy.has(user)) return refuse(422, "Kamu sudah melaporkan diskusi ini.");
    reported.reportedBy.add(user);
    c.var.people.later(() => {
      reported.isCensored = true;
    });
    return ok(null, "Laporan berhasil dikirim. Terima kasih sudah menjaga Velunda.");
  });
}

const reportCategories = [
  { id: 1, name: "Spam atau penipuan" },
  { id: 2, name: "Kata-kata yang tidak pantas" },
  { id: 4, name: "Mengajak bertransaksi di luar Velunda" },
  { id: 3, name: "Alasan lainnya" },
];

/**
 * Writes a question, or an answer if a question is given. All checks come before the picture is
 * kept and the message written, so a refused message leaves nothing behind.
 */
function publish(c: ApiCall, given: { message: string; type: string; image_path?: File }, question?: Discussion) {
  const { world } = c.var;
  const sender = member(c);
  const product = advertised(c);
  const isSeller = product.store?.owner === sender;
  if (sender.identity !== 1) return refuse(422, "Akun kamu belum terverifikasi.", "EDP-002");
  // A product with bidding may be discussed without stock.
  if (!product.stock && !product.bidding) return refuse(422, "Barang ini telah terjual.");
  if (given.type === "text" && !given.message.trim()) return refuse(422, "Tulis pesanmu dulu ya.");
  // Type and file must agree: an image without a file is refused, and so is a text with one.
  if ((given.type === "image") !== !!given.image_path) return refuse(422, "Fotonya belum ikut terkirim.");
  // A thread belongs to its asker and the seller. Other members can start a question of their own,
  // but can't reply here.
  if (question && !isSeller && question.sender !== sender) {
    return refuse(403, "Hanya penanya dan penjual yang bisa membalas diskusi ini.");
  }
  // Digits are barred for everyone but the seller, so "Hubungi 0812 ya" from a buyer is refused.
  // The listed words are barred for the seller too, in any case but only as whole words: "wa"
  // matches, "warna" doesn't.
  if (forbidden.test(given.message) || (!isSeller && /\d/.test(given.message))) {
    return refuse(422, "Pesan kamu melanggar peraturan diskusi.", "EDP-001");
  }
  const picture = given.image_path && keepUpload(world, given.image_path);
  const written = write(world, { product, sender, text: given.message, picture }, question);
  // The last argument is the question that heads the thread, which for a new question is the
  // message itself.
  answerLater(c.var, written, question ?? written);
  return ok(null, "Diskusi berhasil dikirim.");
}

/** Words that break the rules: haggling, contact or payment outside the marketplace, and meetings. */
const forbidden = /\b(nego|kurangin|wa|whatsapp|telegram|instagram|cod|transfer langsung)\b/i;

/**
 * Looks through the questions of the world's list, not through the answers inside them.
 */
function questionOf(c: ApiCall, id: number): Discussion {
  const found = c.var.world.discussions.find((question) => question.id === id);
  if (found) return found;
  throw new Refusal(404, "Diskusi tidak ditemukan.");
}

/** A thread as a row of the discussion centre, with the text of the thread's latest message. */
function centreJson(question: Discussion) {
  const latest = question.answers.at(-1);
  const { product, answers } = question;
  // The question is passed along only when there is an answer, so a thread without answers has
  // null as its reply_id. The answers and the picture's path are left out of the row.
  const { child: _, image_path, ...message } = discussionJson(latest ?? question, latest && question);
  // The total counts the question as well: 2 answers make 3 messages. The code pads the product's
  // id to six digits, so 42 becomes VL-000042. The receiver is the asker once there is an answer,
  // and the store's owner before that.
  return {
    ...message,
    count_like: 0,
    count_dislike: 0,
    notes: null,
    total_message: answers.length + 1,
    code: `VL-${String(product.id).padStart(6, "0")}`,
    product_name: product.title,
    price: product.price,
    store_name: product.store?.name ?? null,
    receiver_name: (latest ? question.sender : product.store?.owner)?.name ?? null,
    reply_count: answers.length,
    is_auction: false,
    product_log_id: null,
    image: product.pictures[0]?.path ?? null,
  };
}

interface DiscussionJson {
  [field: string]: unknown;
  child: DiscussionJson[];
}
/**
 * Calls itself for the answers and passes the current message as their question. That argument
 * sets reply_id and makes the asker the receiver; without it the receiver is the store's owner, or
 * null without a store.
 */
function discussionJson(discussion: Discussion, question?: Discussion): DiscussionJson {
  const { id, product, sender, text, picture, isCensored, at, answers } = discussion;
  return {
    id,
    reply_id: question?.id ?? null,
    product_id: product.id,
    store_id: product.store?.id ?? null,
    description: text,
    sender_id: sender.id,
    receiver_id: question?.sender.id ?? product.store?.owner.id ?? null,
    status: 1,
    st_view: 1,
    is_banned: 0,
    is_censored: Number(isCensored),
    created_at: timeText(at),
    updated_at: timeText(at),
    sender_name: sender.name,
    sender_image: sender.picture ?? null,
    image_path: picture ?? null,
    type: picture ? "image" : "text",
    child: answers.map((answer) => discussionJson(answer, discussion)),
  };
}
