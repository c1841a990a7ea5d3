import { memberId } from "./member";

/**
 * For work that is stored for its member. Call this when the work begins, and the returned function before each write:
 * it tells whether the same member is still signed in. That member is the first one who is identified after the start;
 * until then the answer is no.
 */
export function beginOwnWork(): () => Promise<boolean> {
  let owner: number | null = null;
  const isHis = async () => {
    const id = await memberId();
    owner ??= id;
    return id !== null && id === owner;
  };
  void isHis();
  return isHis;
}
