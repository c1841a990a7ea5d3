import { type ComponentType, createElement } from "react";
import { logError } from "./log";
import type { Place, RouteTable } from "./navigator";
import { wholeNumber } from "./record";

/** A page of the app: its address, its title and the parameters that its address carries. */
export interface Route<P extends Parameters = Parameters> {
  readonly location: string;
  readonly title: string;
  readonly parameters: P;
  /** A link to this page opens no other page beneath it. */
  readonly isRoot?: true;
  readonly isForMembers?: true;
}

export function at<P extends Parameters = Record<never, never>>(
  location: string,
  title: string,
  parameters = {} as P,
): Route<P> {
  return { location, title, parameters };
}
/**
 * Declares a page that shows or changes a member's own data: guests are asked to sign in there. All other pages are
 * open to everybody, or handle guests themselves.
 */
export function forMembers<P extends Parameters = Record<never, never>>(
  location: string,
  title: string,
  parameters = {} as P,
): Route<P> {
  return { location, title, parameters, isForMembers: true };
}
export function root<P extends Parameters = Record<never, never>>(
  location: string,
  title: string,
  parameters = {} as P,
): Route<P> {
  return { location, title, parameters, isRoot: true };
}

/** Reads one parameter of an address. Throws if its text is malformed. */
interface Parameter<T, Required extends boolean = boolean> {
  read(text: string | null): T;
  readonly isRequired: Required;
  /** Only the app itself may set this parameter. In a link, it is ignored. */
  readonly isInner?: true;
}
// biome-ignore lint/suspicious/noExplicitAny: each parameter's type is known where its route is declared
type Parameters = Readonly<Record<string, Parameter<any>>>;

/** The parameters that the page's screen receives. */
type ValuesOf<P extends Parameters> = { readonly [K in keyof P]: ReturnType<P[K]["read"]> };
/** The parameters that callers pass. Those with a default are optional. */
type GivenOf<P extends Parameters> = {
  readonly [K in keyof P as P[K]["isRequired"] extends true ? K : never]: ReturnType<P[K]["read"]>;
} & { readonly [K in keyof P as P[K]["isRequired"] extends true ? never : K]?: ReturnType<P[K]["read"]> };

/** All routes by name, with the parameters that callers pass. */
export type ParametersOf<R> = { readonly [N in keyof R]: R[N] extends Route<infer P> ? GivenOf<P> : never };
/** All routes by name, with the types of their screens. */
export type ScreensOf<R> = { readonly [N in keyof R]: R[N] extends Route<infer P> ? Screen<ValuesOf<P>> : never };

/** True only for "true". */
export const flag: Parameter<boolean, false> = { read: (text) => text === "true", isRequired: false };
/** Accepts only "true" and "false"; any other text is malformed. */
export const strictFlag = parameter((text) => (text === "true" ? true : text === "false" ? false : malformed()));
export const integer = parameter((text) => wholeNumber(text) ?? malformed());
export const text = parameter((value) => value);
/** Accepts only the keys of a table; any other text is malformed. */
export const keyOf = <T extends object>(table: T) =>
  parameter((name) => (Object.hasOwn(table, name) ? (name as keyof T) : malformed()));
/** One of a few texts, each with its own value. `or` gives the values for a missing and for an unknown text. */
export const oneOf = <T>(
  meanings: Readonly<Record<string, T>>,
  or: { missing: T; unknown: T },
): Parameter<T, false> => ({
  read: (name) => (name === null ? or.missing : Object.hasOwn(meanings, name) ? (meanings[name] as T) : or.unknown),
  isRequired: false,
});
/**
 * Marks a parameter that users would take for a statement of the app, such as where to pay. Anybody can write a link,
 * so a link can't set this parameter.
 */
export const inner = <P extends Parameter<unknown>>(parameter: P): P => ({ ...parameter, isInner: true });

interface Required<T> extends Parameter<T, true> {
  /** Makes the parameter optional, with this default. */
  or<D>(missing: D): Parameter<T | D, false>;
}
function parameter<T>(read: (text: string) => T): Required<T> {
  return {
    read: (text) => (text === null ? malformed() : read(text)),
    isRequired: true,
    or: (missing) => ({ read: (text) => (text === null ? missing : read(text)), isRequired: false }),
  };
}
function malformed(): never {
  throw new TypeError("malformed parameter");
}

export type Screen<P> = ComponentType<P>;

/** Finds pages by name or path. `unreadable` is shown for an unknown page, and for malformed parameters. */
export function routeTable(
  routes: Readonly<Record<string, Route>>,
  screens: (name: string) => Screen<object>,
  unreadable: Screen<object>,
): RouteTable {
  const nameAt = new Map(Object.entries(routes).map(([name, { location }]) => [location, name]));

  function place(name: string, given: URLSearchParams, isLink: boolean): Place | undefined {
    const route = routes[name];
    if (!route) return;
    const entries = Object.entries(route.parameters);
    const query = new URLSearchParams(
      [...given].filter(([key]) => key in route.parameters && !(isLink && route.parameters[key]?.isInner)),
    );
    const values = Object.fromEntries(entries.map(([key, parameter]) => [key, parameter.read(query.get(key))]));
    const location = query.size ? `${route.location}?${query}` : route.location;
    const { title, isForMembers } = route;
    return { name, location, title, isForMembers, content: () => createElement(screens(name), values) };
  }

  /** Returns the names of the pages that lie beneath a page, outermost first. */
  function ancestors(name: string): string[] {
    const route = routes[name];
    if (!route || route.isRoot) return [];
    const parent = nameAt.get(route.location.replace(/\/[^/]*$/, "") || "/");
    return parent ? [...ancestors(parent), parent] : [];
  }

  return {
    nameAt: (path) => nameAt.get(path.length > 1 ? path.replace(/\/$/, "") : path),
    find(name, query, isLink = false) {
      const beneath = ancestors(name).flatMap((ancestor) => tryTo(() => place(ancestor, query, isLink)) ?? []);
      const page = tryTo(
        () => place(name, query, isLink),
        (reason) => logError(`route ${name}`, reason),
      );
      if (page) return [...beneath, page];
      return [...beneath, { name, location: "/", title: "Velunda", content: () => createElement(unreadable) }];
    },
  };
}

function tryTo<T>(make: () => T, onFailure?: (reason: unknown) => void): T | undefined {
  try {
    return make();
  } catch (error) {
    onFailure?.(error);
    return undefined;
  }
}
