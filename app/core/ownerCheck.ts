import { memberId } from "./member";

/**
 * For work that is stored for its member. Call this function when the work begins, and the returned function before
 * each write: it tells whether the member who began the work is still signed in. While the member is unknown, the
 * answer is false. The first member who is identified then counts as the member who began the work.
 */
export function createOwnerCheck(): () => Promise<boolean> {
  let owner: number | null = null;
  const isOwner = async () => {
    const id = await memberId();
    owner ??= id;
    return id !== null && id === owner;
  };
  void isOwner();
  return isOwner;
}
