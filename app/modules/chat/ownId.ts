import { memberId } from "@/core/member";
import { NetworkError } from "@/platform/http";

/** Who reads the room. While nobody can tell, it fails to load: his own words would stand there as somebody else's. */
export async function ownId(): Promise<number> {
  const id = await memberId();
  if (id === null) throw new NetworkError("The profile has not come");
  return id;
}
