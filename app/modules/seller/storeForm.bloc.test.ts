/*
 * Checks that saving store settings outlives the form but not the session. The tests send events
 * to a real StoreFormBloc, while rules on the test market drop or delay the responses. What was
 * saved is read back from the market, and what the seller is told is read from the mocked snack
 * bar.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { isLoading } from "@/core/loaded";
import { session } from "@/core/session";
import { calls, openMarket, rule } from "@/marketForTests";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { getStoreSeller } from "@/modules/store/store.service";
import { showSnackBar } from "@/ui/popups/snackBar";
import { chosenServices } from "./courierChoice";
import { addressOf } from "./storeAddress";
import { StoreFormBloc, StoreFormEvent } from "./storeForm.bloc";
import { weekOf } from "./storeWeek";

vi.mock("@/ui/popups/snackBar");

const ownStore = () => getStoreSeller(new AbortController().signal);
let store: StoreSellerModel;
// The market must be open before the store is read from it. The calls of the mock are cleared
// last, so that the counts below start at zero in each test.
beforeEach(async () => {
  await openMarket();
  store = await ownStore();
  vi.mocked(showSnackBar).mockClear();
});

/** Saves the form, and closes it before the response arrives. */
async function saveAndLeave(event: Parameters<StoreFormBloc["add"]>[0]) {
  const form = new StoreFormBloc(store);
  const saved = form.add(event);
  // Without this wait the form could close before the request is under way, and the test would no
  // longer cover a response that arrives after closing.
  await form.until(({ saving }) => isLoading(saving));
  form.close();
  await saved;
}

/** Returns the ids of all services except the first. */
const otherServices = ({ courier }: StoreSellerModel) =>
  (courier ?? []).flatMap(({ courierService }) => (courierService ?? []).flatMap(({ id }) => id ?? [])).slice(1);
/**
 * The check below expects seven days. For a store without hours, weekOf supplies them as closed
 * days, so there is always something to change.
 */
const alwaysOpen = (of: StoreSellerModel) => weekOf(of).map((day) => day.copyWith({ status: 1, isAlwaysOpen: 1 }));

// The events are built by functions because the store is only read in beforeEach, after this table
// has been evaluated.
test.each([
  [
    "couriers",
    "/store/courier/*",
    () => StoreFormEvent.submitCourierService({ serviceIds: otherServices(store) }),
    (now: StoreSellerModel) => expect(chosenServices(now.courier)).toEqual(otherServices(now)),
  ],
  [
    "hours",
    "/operational-time/*",
    () => StoreFormEvent.saveOperationalHours({ known: weekOf(store), formValues: alwaysOpen(store) }),
    (now: StoreSellerModel) => expect(weekOf(now).map((day) => day.isAlwaysOpen)).toEqual(Array(7).fill(1)),
  ],
])(
  "saves the %s even if the form is closed at once, and shows a message only for a failure",
  async (_, path, save, isSaved) => {
    // Here the change isn't made and the response is lost, so this is a real failure and the
    // seller gets a message.
    await rule({ path, drop: true, times: 1 });
    await saveAndLeave(save());
    expect(showSnackBar).toHaveBeenCalledTimes(1);

    // the server saves the change, but there is no response
    await rule({ path, drop: true, acts: true, times: 1 });
    await saveAndLeave(save());
    isSaved(await ownStore());
    // The count includes the message from the first save, so one call in total means that the
    // second save showed none.
    expect(showSnackBar).toHaveBeenCalledTimes(1);
  },
);

test("does not send the couriers when the session ends while the address is being saved", async () => {
  // The delay keeps the address request open long enough for the session to end in the meantime.
  await rule({ path: "/store/data/*", delay: 300 });
  const known = addressOf(store);
  const saving = new StoreFormBloc(store).add(
    StoreFormEvent.submit({ address: { known, formValues: known }, serviceIds: otherServices(store) }),
  );
  // The session may only end once the address is on its way. Otherwise the missing courier request
  // would prove nothing about the chain of the two.
  await vi.waitUntil(() => calls(/POST \/store\/data/));
  await session.end();
  await saving;
  // The handler takes the session's signal once, before the address is sent, and passes the same
  // signal on to the courier request that follows.
  expect(await calls(/POST \/store\/courier/)).toBe(0);
  expect(showSnackBar).not.toHaveBeenCalled();
});
