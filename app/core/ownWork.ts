import { memberId } from "./member";

/**
 * Begins what is kept for whoever does it, and gives the question whether he still uses the app. He is the first who is
 * known from now on, for his profile may come late; while nobody is, the answer is no.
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
