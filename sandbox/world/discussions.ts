import type { Dice } from "./dice";
import type { Product } from "./products";
import { HOUR } from "./time";
import type { User } from "./users";

/** A question about a product, or an answer to one. */
export interface Discussion {
  id: number;
  product: Product;
  sender: User;
  text: string;
  /** Broke the rules, so nobody sees its text. */
  isCensored: boolean;
  at: number;
  answers: Discussion[];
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

/** People ask about two products of three, and the seller answers some. Every eighth question breaks the rules. */
export function createDiscussions(dice: Dice, products: Iterable<Product>, users: User[]): Discussion[] {
  const discussions: Discussion[] = [];
  let id = 0;
  for (const product of products) {
    if (product.id % 3 === 0) continue;
    const about = (sender: User, text: string, at: number): Discussion => {
      const isCensored = ++id % 8 === 0;
      return { id, product, sender, text, isCensored, at, answers: [] };
    };
    for (const text of dice.shuffle(questions).slice(0, dice.between(1, 5))) {
      const question = about(dice.pick(users), text, product.approvedAt + dice.between(1, 40) * HOUR);
      if (product.store && dice.chance(0.5)) {
        question.answers.push(about(product.store.owner, dice.pick(answers), question.at + HOUR));
      }
      discussions.push(question);
    }
  }
  return discussions;
}
