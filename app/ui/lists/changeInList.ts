import { sessionSignal } from "@/core/session";
import { showFailure } from "../popups/showFailure";
import { showSnackBar } from "../popups/snackBar";

/**
 * Waits for a change to a list on the server, shows the result, and then renews the list. The list is renewed after a
 * failure too, since the change may have been made although there was no response.
 *
 *     deleteAddress: droppable(
 *       ({ addressId }) => changeInList(removeAddress(addressId), () => this.add(AddressEvent.refresh())),
 *       { by: ({ addressId }) => addressId },
 *     ),
 */
export async function changeInList(request: Promise<string | void>, renew: () => unknown) {
  // after the end of the session, the user may be another member, who has not made this change
  const session = sessionSignal();
  try {
    const confirmation = (await request) ?? "";
    if (!session.aborted) showSnackBar(confirmation, { kind: "success" });
  } catch (error) {
    if (!session.aborted) showFailure(error);
    void renew(); // not awaited, so that the user can try again at once
    throw error;
  }
  await renew();
}
