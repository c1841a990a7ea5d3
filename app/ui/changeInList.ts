import { showFailure } from "./showFailure";
import { showSnackBar } from "./snackBar";

/**
 * Changes a row of a list on the server. Whatever the answer, also a lost one, the renewed list shows what has become of
 * it:
 *
 *     deleteAddress: droppable(
 *       ({ addressId }) => changeInList(removeAddress(addressId), () => this.add(AddressEvent.refresh())),
 *       { by: ({ addressId }) => addressId },
 *     ),
 */
export async function changeInList(request: Promise<string | void>, renew: () => unknown) {
  try {
    showSnackBar((await request) ?? "", { kind: "success" });
  } catch (error) {
    showFailure(error);
    void renew(); // the next try may begin at once
    throw error;
  }
  await renew();
}
