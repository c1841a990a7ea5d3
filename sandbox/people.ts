import type { DeviceFeed } from "./device";
import type { User } from "./world/users";
import { isPhoneOf, type World } from "./world/world";

/**
 * Other people, who react to a tester's messages and bids, for example. They do so after a while, unless a tester
 * changes that.
 */
export class People {
  /** The delay of an answer in milliseconds. Null: answers wait until a tester asks for them. */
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

  /** Calls `write` after a while. With `to`, does nothing while another call with the same `to` is waiting. */
  later(write: () => void, to?: User) {
    if (to && [...this.#answers].some((answer) => answer.to === to)) return;
    const answer: Answer = { write, to };
    this.#answers.add(answer);
    if (this.answerAfter !== null) answer.timer = setTimeout(() => this.#give(answer), this.answerAfter).unref();
  }

  /** Gives all waiting answers now. */
  answerNow() {
    for (const answer of [...this.#answers]) this.#give(answer);
  }

  #give(answer: Answer) {
    clearTimeout(answer.timer);
    if (this.#answers.delete(answer)) answer.write();
  }

  /** Sends the user a push message if the tester's phone gets this user's messages. */
  notify(user: User, message: { title?: string; body?: string; data: { category: string } & Record<string, unknown> }) {
    if (isPhoneOf(this.world(), user)) this.device.push({ when: "foreground", ...message });
  }
}

interface Answer {
  write: () => void;
  to?: User;
  timer?: NodeJS.Timeout;
}

const usualWait = 8_000;
