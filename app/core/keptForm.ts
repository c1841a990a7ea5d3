import { fileFromBlob, type PickedFile } from "@/platform/files";
import { delay } from "./clock";
import { equal } from "./equal";
import { logError } from "./log";
import { memberId, memberStore } from "./member";
import { beginOwnWork } from "./ownWork";

/** What stands in a form that has not been sent: words and choices as a record, and photos, each in its place. */
export interface KeptForm<T> {
  readonly texts: T;
  readonly photos: readonly (PickedFile | null)[];
}
interface Texts {
  toJSON(): object;
}

/** A form as it is opened: anew, or as its member has left it. */
export interface OpenedForm<T> {
  readonly name: string;
  readonly kept: KeptForm<T> | null;
  /** Something is kept, but it could not be read, or its member is not known yet. It must not be overwritten. */
  readonly isLocked: boolean;
}

/** Nobody waits for ever, neither for his profile nor for a store that gives no answer. */
export const openForm = <T>(name: string, model: { fromJson(json: unknown): T }): Promise<OpenedForm<T>> =>
  Promise.race([open(name, model), delay(patience).then(() => ({ name, kept: null, isLocked: true }))]);
const patience = 5000;

async function open<T>(name: string, model: { fromJson(json: unknown): T }): Promise<OpenedForm<T>> {
  const isThere = (await memberStore.names(name)).includes(name);
  // a profile that failed when the app started is asked for once more
  const isLocked = isThere && (await memberId()) === null && (await memberId()) === null;
  return { name, kept: isThere ? await readKeptForm(name, model) : null, isLocked };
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
  readonly #isHis = beginOwnWork();

  constructor(
    private readonly name: string,
    private kept: KeptForm<T> | null = null,
  ) {}

  /** As soon as he pauses. */
  keep(form: KeptForm<T>) {
    clearTimeout(this.#pause);
    this.#pause = setTimeout(() => this.keepNow(form), 300);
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
    if (equal(form, this.kept)) return;
    // photos are heavy: they are written only when there are others
    if (!equal(form.photos, this.kept?.photos)) {
      const contents = await Promise.all(form.photos.map((photo) => photo?.blob()));
      if (!(await this.#isWanted())) return;
      await memberStore.write(photosOf(this.name), contents);
    }
    if (!(await this.#isWanted())) return;
    await memberStore.write(this.name, form.texts.toJSON());
    this.kept = form;
  }

  /** Somebody else may have signed in since. */
  readonly #isWanted = async () => (await this.#isHis()) && !this.#isOver;
}

const photosOf = (name: string) => `photos/${name}`;
