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
  /** The picture's path in the storage. `text` is its caption. */
  picture?: string;
  /** The text broke the rules, and the app hides it. */
  isCensored: boolean;
  at: number;
  answers: Discussion[];
  /** The member for whom the message is new. Cleared once they open the product's discussion. */
  unseenBy?: User;
  reportedBy: Set<User>;
}

/** Adds a question about a product, or an answer if `question` is given. */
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

/** Returns a test for threads with messages that the user hasn't seen yet. */
export const isNewsTo = (user: User) => (question: Discussion) =>
  messagesOf(question).some((message) => message.unseenBy === user);

/**
 * Returns the threads about a member's own products ("sell"), or those that the member has started ("buy"). The thread
 * with the latest message comes first.
 */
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
 * Creates discussions about two thirds of the products. The sellers answer some questions, and every eighth message
 * breaks the rules. The demo buyer has asked 45 of the questions.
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
