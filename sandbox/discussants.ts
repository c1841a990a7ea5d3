/*
 * Plays the other side of product discussions, so that a thread goes on without a second person.
 * Both entry points decide at once who speaks and with which words, going by the number of answers
 * or threads so far. The writing and the notification wait in a callback for `people.later`.
 */
import type { People } from "./people";
import { type Discussion, threadsOf, write } from "./world/discussions";
import type { Product } from "./world/products";
import { MINUTE } from "./world/time";
import type { User } from "./world/users";
import { storeOf, type World } from "./world/world";

interface Here {
  world: World;
  people: People;
}

/** Lets the other side of a thread answer after a while: the seller, or the member who asked. */
export function answerLater(here: Here, { product, sender }: Discussion, question: Discussion) {
  const seller = product.store?.owner;
  // If the seller wrote, the thread's opener replies. Sellers who ask about their own product get
  // no answer, because both sides are then the same member.
  const other = sender === seller ? question.sender : seller;
  if (!other || other === sender) return;
  const texts = other === seller ? sellersWords : askersWords;
  // The texts repeat in turn: after 4 answers, a seller uses index 4 % 3 = 1, the second text.
  const text = texts[question.answers.length % texts.length]!;
  here.people.later(() => say(here, { product, sender: other, text }, { to: sender, question }));
}

/** Lets another member ask the seller about one of their products, at most once a minute. */
export function askLater(here: Here, seller: User) {
  const { world, people } = here;
  const store = storeOf(world, seller);
  const wares = [...world.products.values()].filter((product) => product.store === store && product.stock);
  const threads = threadsOf(world, seller, "sell");
  // The 0 covers a seller without threads, whose first question then needn't wait.
  const last = Math.max(0, ...threads.map(({ at }) => at));
  // Without wares the index is NaN and the product undefined, so the check below returns.
  const product = wares[threads.length % wares.length];
  // Ids up to 3 are demo accounts, which testers play.
  const others = [...world.users.values()].filter((user) => user !== seller && user.id > 3);
  const asker = others[threads.length % others.length];
  if (!store || !product || !asker || Date.now() - last < MINUTE) return;
  const text = questions[threads.length % questions.length]!;
  people.later(() => say(here, { product, sender: asker, text }, { to: seller }), seller);
}

function say(
  { world, people }: Here,
  message: { product: Product; sender: User; text: string },
  { to, question }: { to: User; question?: Discussion },
) {
  write(world, message, question);
  const { product, sender, text } = message;
  people.notify(to, {
    title: `Diskusi ${product.title}`,
    body: `${sender.name.split(" ")[0]}: ${text}`,
    data: { category: "product_discussion", product_id: product.id },
  });
}

const sellersWords = [
  "Masih ada, kak. Silakan langsung dipesan ya.",
  "Bisa, kak.",
  "Sama-sama, kak. Ditunggu ordernya ya.",
];
const askersWords = ["Baik, terima kasih infonya.", "Oke, saya order sekarang ya.", "Siap, kak."];
const questions = [
  "Halo kak, barangnya masih ada?",
  "Ada foto bagian belakangnya?",
  "Kalau order hari ini, kapan dikirim?",
  "Kelengkapannya apa saja ya?",
];
