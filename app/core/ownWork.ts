import { memberId } from "./member";

/**
 * For work that is kept for its member: call this as it begins, and ask what it returns before each writing, for somebody
 * else may have signed in since. Its member is the first who is known from now on; while nobody is, the answer is no.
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
