import { requireMember } from "@/modules/profile/requireMember";

/**
 * Returns the id of the signed-in member. Throws if the profile can't be loaded, so that the room doesn't load either:
 * otherwise, the member's own messages would appear as those of another person.
 */
export async function ownId(): Promise<number> {
  const { id } = await requireMember();
  if (id === null) throw new Error("The profile names nobody");
  return id;
}
