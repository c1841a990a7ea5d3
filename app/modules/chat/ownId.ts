import { knownMember } from "../profile/knownMember";

/** Who reads the room. While nobody can tell, it fails to load: his own words would stand there as somebody else's. */
export async function ownId(): Promise<number> {
  const { id } = await knownMember();
  if (id === null) throw new Error("The profile names nobody");
  return id;
}
