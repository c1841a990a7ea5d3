import { equal } from "./equal";
import { logError } from "./log";

/**
 * Holds a feature's state and the handlers of its events. Screens add events, and are redrawn when the state changes.
 *
 * Handlers start in the order of their events, after the running code has finished. From its first `await` on, a
 * handler runs concurrently with others, so each `emit` must build on the current `state`. `latest`, `droppable` and
 * `queued` set other rules.
 */
export abstract class Bloc<E extends Event, S> {
  /** When a bloc of this class is discarded. */
  static readonly lifetime: Lifetime = "session";

  protected abstract readonly handlers: Handlers<E, S>;
  #state: S;
  #isClosed = false;
  readonly #running = new Map<string, Set<Task>>();
  readonly #listeners = new Set<Listener<S>>();
  readonly #waiting = new Set<() => void>();

  constructor(initial: S) {
    this.#state = initial;
  }

  get state(): S {
    return this.#state;
  }
  get lifetime(): Lifetime {
    return (this.constructor as typeof Bloc).lifetime;
  }

  /** Gives the handlers their types. An event without a handler is a compile error. */
  protected define(handlers: Handlers<E, S>): Handlers<E, S> {
    return handlers;
  }

  /**
   * Resolves when the handler has ended, even with an error, or at once if the event is ignored. If a newer event has
   * aborted the handler, resolves when the newer event is handled, so that the caller finds its result in the state.
   * Errors are not passed to the caller, but logged, unless the handler was aborted.
   */
  add(event: E): Promise<void> {
    return Promise.resolve()
      .then(() => this.#handle(event))
      .catch((error) => logError(event.label ?? event.type, error));
  }

  /** Resolves with the first state for which `holds` is true, or with the last state when the bloc is closed. */
  until(holds: (state: S) => boolean): Promise<S> {
    return new Promise((done) => {
      const look = () => {
        if (!this.#isClosed && !holds(this.#state)) return;
        this.#waiting.delete(look);
        done(this.#state);
      };
      this.#waiting.add(look);
      look();
    });
  }

  /** Calls the listener synchronously for each change of the state. Returns a function that removes the listener. */
  listen(listener: Listener<S>): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  /** Aborts all handlers. Whatever they emit afterwards is ignored. */
  close() {
    this.#isClosed = true;
    for (const tasks of this.#running.values()) for (const task of tasks) task.abort.abort();
    this.#listeners.clear();
    for (const look of [...this.#waiting]) look();
  }

  async #handle(event: E) {
    if (this.#isClosed) return;
    const handler = ruled(this.handlers[event.type as E["type"]] as Handler<E, S>);
    const key = `${handler.group ?? event.type}/${handler.by?.(event) ?? ""}`;
    const others = this.#running.get(key) ?? new Set();

    if (handler.rule === "droppable" && others.size) return;
    if (handler.rule === "latest") for (const task of others) task.abort.abort();
    const before = handler.rule === "queued" ? [...others].map((task) => task.end) : [];

    const abort = new AbortController();
    const emit = (state: S) => {
      if (!abort.signal.aborted) this.#emit(state);
    };
    // a queued event whose turn has not come when the bloc is closed is never handled
    const run = () => (abort.signal.aborted ? undefined : handler.run(event, { emit, signal: abort.signal }));
    const end = before.length ? Promise.allSettled(before).then(run) : (async () => run())();
    const task = { abort, end };
    this.#running.set(key, others.add(task));
    try {
      await end;
    } catch (error) {
      if (!abort.signal.aborted) throw error;
    } finally {
      others.delete(task);
      if (!others.size && this.#running.get(key) === others) this.#running.delete(key);
    }
    if (!abort.signal.aborted) return;
    // the loop also reaches events that are added while it waits
    for (const newer of others) if (!newer.abort.signal.aborted) await Promise.allSettled([newer.end]);
  }

  #emit(next: S) {
    const previous = this.#state;
    if (equal(previous, next)) return;
    this.#state = next;
    for (const listener of [...this.#listeners]) listener(previous, next);
    for (const look of [...this.#waiting]) look();
  }
}

/**
 * When a bloc is discarded:
 * - "session": when a session begins or ends.
 * - "sign-in": when a session ends. The bloc survives the beginning of a session, as a sign-in form must.
 * - "member": when the member logs out, or when another member or a guest takes over. The bloc survives an expired
 *   session, so that the same member can go on; see `core/member.ts`.
 * - "app": never.
 */
export type Lifetime = "session" | "sign-in" | "member" | "app";
export type Listener<S> = (previous: S, next: S) => void;

interface Task {
  readonly abort: AbortController;
  readonly end: Promise<void>;
}

export interface Work<S> {
  emit(state: S): void;
  /** Aborts when the result no longer counts. Pass it to each request that may be cancelled then. */
  readonly signal: AbortSignal;
}
type Run<E, S> = (event: E, work: Work<S>) => void | Promise<void>;

interface Rules<E> {
  /** Applies the rule separately to each thing that the events are about: `by: ({ id }) => id`. */
  by?: (event: E) => string | number;
  /** Applies the rule to several types of events together, for example to two that load the same list. */
  group?: string;
}
interface Ruled<E, S> extends Rules<E> {
  readonly rule: "concurrent" | "latest" | "droppable" | "queued";
  readonly run: Run<E, S>;
}
type Handler<E, S> = Run<E, S> | Ruled<E, S>;
type Handlers<E extends Event, S> = { readonly [T in E["type"]]: Handler<Extract<E, { type: T }>, S> };

const ruled = <E, S>(handler: Handler<E, S>): Ruled<E, S> =>
  typeof handler === "function" ? { rule: "concurrent", run: handler } : handler;

/**
 * A new event aborts the handling of earlier ones, and their late responses are ignored. Most handlers that load
 * something use this rule.
 */
export const latest = <E, S>(run: Run<E, S>, rules?: Rules<E>): Ruled<E, S> => ({ rule: "latest", run, ...rules });
/** An event is ignored while an earlier one is being handled: a double tap never orders twice. */
export const droppable = <E, S>(run: Run<E, S>, rules?: Rules<E>): Ruled<E, S> => ({
  rule: "droppable",
  run,
  ...rules,
});
/** Events are handled one after the other, for example the messages of a chat. */
export const queued = <E, S>(run: Run<E, S>, rules?: Rules<E>): Ruled<E, S> => ({ rule: "queued", run, ...rules });

export interface Event {
  readonly type: string;
  /** The name of the event in the log, such as "AddressEvent.remove". */
  readonly label?: string;
}
/** The type of all events of a feature: `type Event = EventOf<typeof AddressEvent>`. */
export type EventOf<E> = { [N in keyof E]: E[N] extends (...fields: never[]) => infer T ? T : never }[keyof E];

/**
 * Creates a constructor for each type of event:
 *
 *     export const AddressEvent = events<{ started: void; remove: { id: number } }>("AddressEvent");
 *     bloc.add(AddressEvent.remove({ id: 7 }));
 */
export function events<V extends Record<string, object | void>>(name: string): Constructors<V> {
  const constructorOf = (type: string) => {
    const label = `${name}.${type}`;
    const prototype = {
      label,
      toString(this: Event) {
        const { type: _, ...fields } = this;
        const named = Object.entries(fields).map(([field, value]) => `${field}: ${value}`);
        return `${label}(${named.join(", ")})`;
      },
    };
    return (fields?: object) => Object.freeze(Object.assign(Object.create(prototype), fields, { type }));
  };
  return new Proxy({} as Constructors<V>, { get: (_, type) => constructorOf(String(type)) });
}

type Constructors<V> = {
  readonly [N in keyof V]: V[N] extends object ? (fields: V[N]) => Made<N, V[N]> : () => Made<N, object>;
};
type Made<N, F> = Readonly<{ type: N } & F>;
