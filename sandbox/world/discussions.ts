import type { Dice } from "./dice";
import type { Product } from "./products";
import { HOUR } from "./time";
import type { User } from "./users";
import type { World } from "./world";

/** A question about a product, or an answer to one. */
export interface Discussion {
  id: number;
  product: Product;
  sender: User;
  text: string;
  /** Where the storage keeps it. Its text is the caption. */
  picture?: string;
  /** Broke the rules, so nobody sees its text. */
  isCensored: boolean;
  at: number;
  answers: Discussion[];
  /** Whom it is meant for, until he has looked at the product's discussion. */
  unseenBy?: User;
  reportedBy: Set<User>;
}

/** Somebody asks, or answers in the thread that a question has begun. */
export function write(
  { discussions }: World,
  message: Pick<Discussion, "product" | "sender" | "text" | "picture">,
  question?: Discussion,
): Discussion {
  const id = Math.max(0, ...discussions.flatMap(messagesOf).map((one) => one.id)) + 1;
  const { product, sender } = message;
  const seller = product.store?.owner;
  const addressee = sender === seller ? question?.sender : seller;
  const written = {
    ...message,
    id,
    isCensored: false,
    at: Date.now(),
    answers: [],
    unseenBy: addressee,
    reportedBy: new Set<User>(),
  };
  (question?.answers ?? discussions).push(written);
  return written;
}

export const messagesOf = (question: Discussion) => [question, ...question.answers];

/** For threads in which somebody has written to him since he last looked. */
export const isNewsTo = (user: User) => (question: Discussion) =>
  messagesOf(question).some((message) => message.unseenBy === user);

/** The threads about a member's own wares, or those that he has begun; the latest message first. */
export function threadsOf({ discussions }: World, user: User, side: "buy" | "sell"): Discussion[] {
  const isOwn = ({ product, sender }: Discussion) => (side === "sell" ? product.store?.owner : sender) === user;
  const latest = (question: Discussion) => messagesOf(question).at(-1)?.at ?? 0;
  return discussions.filter(isOwn).sort((one, other) => latest(other) - latest(one));
}

const questions = [
  "Masih ada, kak?",
  "Bisa minta foto bagian belakangnya?",
  "Ini original atau bukan ya?",
  "Kelengkapannya apa saja, kak?",
  "Kalau pesan sekarang dikirim hari ini?",
  "Ada minus yang tidak kelihatan di foto?",
  "Bisa dikirim pakai kotak kayu?",
];
const answers = [
  "Masih ada, silakan langsung dipesan.",
  "Bisa, kak.",
  "Original, kak. Dijamin Velunda.",
  "Sesuai foto ya.",
];

/**
 * People ask about two products of three, and the seller answers some. Every eighth question breaks the rules. The demo
 * buyer has asked about many.
 */
export function createDiscussions(
  dice: Dice,
  products: Iterable<Product>,
  [buyer, seller, ...users]: User[],
  now: number,
): Discussion[] {
  const discussions: Discussion[] = [];
  let id = 0;
  for (const product of products) {
    if (product.id % 3 === 0) continue;
    const about = (sender: User, text: string, at: number): Discussion => {
      const isCensored = ++id % 8 === 0;
      return { id, product, sender, text, isCensored, at, answers: [], reportedBy: new Set() };
    };
    for (const text of dice.shuffle(questions).slice(0, dice.between(1, 5))) {
      const [asker, share] = [dice.pick(users), dice.between(1, 40) / 42];
      const question = about(asker, text, product.approvedAt + share * (now - product.approvedAt));
      if (product.store && dice.chance(0.5)) {
        question.answers.push(
          about(product.store.owner, dice.pick(answers), question.at + Math.min(HOUR, (now - question.at) / 2)),
        );
      }
      discussions.push(question);
    }
  }
  const askedByBuyer = discussions.filter(({ product }) => product.store?.owner !== buyer && product.id % 7 === 1);
  for (const question of askedByBuyer.slice(0, 45)) question.sender = buyer!;
  const newest = discussions.toSorted((one, other) => other.at - one.at);
  const unanswered = newest.filter(({ product, answers }) => product.store?.owner === seller && !answers.length);
  for (const question of unanswered.slice(0, 3)) question.unseenBy = seller;
  const answered = newest.find((question) => question.sender === buyer && question.answers.length);
  if (answered) answered.answers[0]!.unseenBy = buyer;
  return discussions;
}
