import { requireMember } from "@/modules/profile/requireMember";

/**
 * Returns the id of the signed-in member. Fails while the profile is missing, and the room with it: otherwise, the
 * member's own messages would appear as those of another person.
 */
export async function ownId(): Promise<number> {
  const { id } = await requireMember();
  if (id === null) throw new Error("The profile names nobody");
  return id;
}
