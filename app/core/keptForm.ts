import { fileFromBlob, type PickedFile } from "@/platform/files";
import { delay } from "./clock";
import { equal } from "./equal";
import { logError } from "./log";
import { memberId, memberStore } from "./member";
import { createOwnerCheck } from "./ownerCheck";

/**
 * The contents of a form that has not been sent: texts and choices in a record, and photos, with null for empty places.
 */
export interface KeptForm<T> {
  readonly texts: T;
  readonly photos: readonly (PickedFile | null)[];
}
interface Texts {
  toJSON(): object;
}

/** A form as it is opened: empty, or as its member has left it. */
export interface OpenedForm<T> {
  readonly name: string;
  readonly kept: KeptForm<T> | null;
  /**
   * True if the phone may hold a stored form that must not be overwritten: the member is not known yet, or the storage
   * did not respond.
   */
  readonly isLocked: boolean;
}

/** Opens a form. If the profile or the storage does not respond within 5 seconds, the form opens empty and locked. */
export const openForm = <T>(name: string, model: { fromJson(json: unknown): T }): Promise<OpenedForm<T>> =>
  Promise.race([open(name, model), delay(maxWait).then(() => ({ name, kept: null, isLocked: true }))]);
const maxWait = 5000;

async function open<T>(name: string, model: { fromJson(json: unknown): T }): Promise<OpenedForm<T>> {
  const isThere = (await memberStore.names(name)).includes(name);
  // the profile may still be loading: if that fails, the second call loads it again
  const isLocked = isThere && (await memberId()) === null && (await memberId()) === null;
  return { name, kept: isThere ? await readKeptForm(name, model) : null, isLocked };
}

/**
 * Returns null if the member is unknown or has no stored form, or if the form can't be read, such as one from another
 * version of the app.
 */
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

/** Stores the contents of one open form, for the member who opened it. */
export class FormKeeper<T extends Texts> {
  #pause: ReturnType<typeof setTimeout> | undefined;
  #isOver = false;
  #writing = Promise.resolve();
  readonly #isOwner = createOwnerCheck();

  constructor(
    private readonly name: string,
    private kept: KeptForm<T> | null = null,
  ) {}

  /** Stores the form as soon as the member pauses typing. */
  keep(form: KeptForm<T>) {
    clearTimeout(this.#pause);
    this.#pause = setTimeout(() => this.keepNow(form), 300);
  }

  /** Stores the form at once. Writes run one after the other, so that an older photo never replaces a newer one. */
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
    // photos are large, so they are written only if they have changed
    if (!equal(form.photos, this.kept?.photos)) {
      const contents = await Promise.all(form.photos.map((photo) => photo?.blob()));
      if (!(await this.#isWanted())) return;
      await memberStore.write(photosOf(this.name), contents);
    }
    if (!(await this.#isWanted())) return;
    await memberStore.write(this.name, form.texts.toJSON());
    this.kept = form;
  }

  /** True while the member who opened the form is known to be signed in, and the form is still needed. */
  readonly #isWanted = async () => (await this.#isOwner()) && !this.#isOver;
}

const photosOf = (name: string) => `photos/${name}`;
