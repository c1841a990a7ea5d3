import type { DeviceFeed } from "./device";
import type { User } from "./world/users";
import { isPhoneOf, type World } from "./world/world";

/** Everybody with whom a tester talks. They write back after a while, unless he decides otherwise. */
export class People {
  /** In milliseconds; null when nobody writes by himself. */
  answerAfter: number | null = usualWait;
  #answers = new Set<Answer>();

  constructor(
    private readonly device: DeviceFeed,
    private readonly world: () => World,
  ) {}

  reset() {
    for (const { timer } of this.#answers) clearTimeout(timer);
    this.#answers.clear();
    this.answerAfter = usualWait;
  }

  /** What somebody is about to write. Where it says to whom, one is enough at a time. */
  later(write: () => void, to?: User) {
    if (to && [...this.#answers].some((answer) => answer.to === to)) return;
    const answer: Answer = { write, to };
    this.#answers.add(answer);
    if (this.answerAfter !== null) answer.timer = setTimeout(() => this.#give(answer), this.answerAfter).unref();
  }

  /** They all write at once. What that brings about is written after a while again. */
  answerNow() {
    for (const answer of [...this.#answers]) this.#give(answer);
  }

  #give(answer: Answer) {
    clearTimeout(answer.timer);
    if (this.#answers.delete(answer)) answer.write();
  }

  /** A push message reaches the phone of whom it concerns. */
  notify(user: User, message: { title: string; body: string; data: { category: string } & Record<string, unknown> }) {
    if (isPhoneOf(this.world(), user)) this.device.push({ when: "foreground", ...message });
  }
}

interface Answer {
  write: () => void;
  to?: User;
  timer?: NodeJS.Timeout;
}

const usualWait = 8_000;
