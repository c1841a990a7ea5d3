/**
 * The one-time codes that the marketplace sends by mail or SMS. Testers know them without a mailbox: the first code to
 * an address is 111111, the second 222222, and so on. Only the newest code is valid, and only once.
 */
export class Codes {
  #sent = new Map<string, number>();
  #valid = new Set<string>();

  send(address: string) {
    const count = (this.#sent.get(address) ?? 0) + 1;
    this.#sent.set(address, count);
    this.#valid.add(address);
  }

  /** Returns whether the code is right. A right code can't be used again. */
  spend(address: string, code: string): boolean {
    const count = this.#sent.get(address) ?? 0;
    return code === String(count % 10).repeat(6) && this.#valid.delete(address);
  }
}
