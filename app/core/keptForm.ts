import { fileFromBlob, type PickedFile } from "@/platform/files";
import { equal } from "./equal";
import { logError } from "./log";
import { memberId, memberStore } from "./member";

/** What stands in a form that has not been sent: words and choices as a record, and photos, each in its place. */
export interface KeptForm<T> {
  readonly texts: T;
  readonly photos: readonly (PickedFile | null)[];
}
interface Texts {
  toJSON(): object;
}

/** Nothing where none was kept, or by a version that wrote others. */
export async function readKeptForm<T>(
  name: string,
  model: { fromJson(json: unknown): T },
): Promise<KeptForm<T> | null> {
  const [texts, photos] = await Promise.all([memberStore.read(name), memberStore.read(photosOf(name))]);
  try {
    return { texts: model.fromJson(texts), photos: Array.isArray(photos) ? photos.map(readPhoto) : [] };
  } catch {
    return null;
  }
}
const readPhoto = (content: unknown) => (content instanceof Blob ? fileFromBlob(content, "foto.jpg") : null);

export async function forgetForm(name: string) {
  await Promise.all([name, photosOf(name)].map(memberStore.remove));
}

/** Keeps what stands in one open form, for the member who has opened it. */
export class FormKeeper<T extends Texts> {
  #pause: ReturnType<typeof setTimeout> | undefined;
  #isOver = false;
  #writing = Promise.resolve();
  readonly #owner = memberId();

  constructor(
    private readonly name: string,
    private kept: KeptForm<T> | null = null,
  ) {}

  /** As soon as he pauses. */
  keep(form: KeptForm<T>) {
    clearTimeout(this.#pause);
    if (!equal(form, this.kept)) this.#pause = setTimeout(() => this.keepNow(form), 300);
  }

  /** One after the other: an older photo must not arrive last. */
  keepNow(form: KeptForm<T>): Promise<void> {
    clearTimeout(this.#pause);
    this.#writing = this.#writing.then(() => this.#write(form)).catch((error) => logError("keptForm", error));
    return this.#writing;
  }

  async forget() {
    this.#isOver = true;
    clearTimeout(this.#pause);
    await forgetForm(this.name);
  }

  async #write(form: KeptForm<T>) {
    const last = this.kept;
    this.kept = form;
    // photos are heavy: they are written only when there are others
    if (!equal(form.photos, last?.photos)) {
      const contents = await Promise.all(form.photos.map((photo) => photo?.blob()));
      if (await this.#isWanted()) await memberStore.write(photosOf(this.name), contents);
    }
    if (await this.#isWanted()) await memberStore.write(this.name, form.texts.toJSON());
  }

  /** Somebody else may have signed in since. */
  async #isWanted() {
    const owner = await this.#owner;
    return !this.#isOver && owner === (await memberId()) && !this.#isOver;
  }
}

const photosOf = (name: string) => `photos/${name}`;
