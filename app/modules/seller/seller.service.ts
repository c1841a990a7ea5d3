import { type ApiResponse, apiPost, resolveOutcome } from "@/core/api";
import type { Correction } from "@/core/correction";
import { writePinPoint } from "@/modules/map/pinPoint";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { getProfile } from "@/modules/profile/profile.service";
import { getStoreSeller } from "@/modules/store/store.service";
import { chosenServices } from "./courierChoice";
import { addressOf, correctedStoreAddress, isSameAddress, postalCodeOf, type StoreAddress } from "./storeAddress";
import { correctedWeek, isSameWeek, type Week, weekFields, weekOf } from "./storeWeek";

/** Sends a code to the phone number of a new store, or of a store whose phone is not verified yet. */
export async function sendStorePhoneOtp(phone: string, isChangePhone: boolean): Promise<void> {
  const fields = { phone, is_change_phone: isChangePhone ? "1" : "0" };
  (await apiPost("/store", { ...change, fields, isRepeatable: true })).confirm();
}

/** Opens the store with the code. Without a response, or after a refusal, checks whether the store is already open. */
export const verifyStorePhoneOtp = (phone: string, code: string, signal: AbortSignal): Promise<string> =>
  verifyPhone({ phone, code }, async () => (await getStoreSeller(signal)).isVerified === 1);

/** Verifies the phone of an existing store. Without a response, or after a refusal, checks the seller's profile. */
export const verifySellerPhoneOtp = (phone: string, code: string, signal: AbortSignal): Promise<string> =>
  verifyPhone({ phone, code }, async () => !!(await getProfile(signal)).phoneVerifiedAt);

function verifyPhone(fields: { phone: string; code: string }, isDone: () => Promise<boolean>): Promise<string> {
  const request = apiPost("/verification_store", { fields });
  return resolveOutcome(
    request.then((response) => response.confirm()),
    async () => ((await isDone()) ? "Nomor HP berhasil diverifikasi." : undefined),
    { isDoneOnce: true },
  );
}

/**
 * Saves changes of the store's address, and returns a message for the seller. The server expects the whole address, so
 * the current address is loaded first, and the changes are applied to it. `saveOperationalTime` does the same for the
 * week.
 */
export async function submitInfoSeller(
  correction: Correction<StoreAddress>,
  signal: AbortSignal,
  courierCodes: readonly string[] = [],
) {
  const store = await getStoreSeller(signal);
  const { address, region, pin } = correctedStoreAddress(addressOf(store), correction);
  const fields = {
    name: store.name ?? "",
    postal_code: postalCodeOf(region),
    region_code: String(region.district?.id ?? ""),
    ...(region.village && { village_id: String(region.village.id) }),
    is_checklist: "1",
    address,
    ...numbered("courier", courierCodes),
    ...(pin && { latlongitude: writePinPoint(pin) }),
  };
  const isSaved = (now: StoreSellerModel) => isSameAddress(addressOf(now), { address, region, pin });
  return save(`/store/data/${store.id}`, fields, isSaved, signal);
}

export function submitStoreCourier(store: StoreSellerModel, serviceIds: readonly number[], signal: AbortSignal) {
  const fields = numbered("courier_id", serviceIds);
  const isSaved = (now: StoreSellerModel) => String(chosenServices(now.courier)) === String(serviceIds);
  return save(`/store/courier/${store.id}`, fields, isSaved, signal);
}

export async function saveOperationalTime(correction: Correction<Week>, signal: AbortSignal) {
  const store = await getStoreSeller(signal);
  const days = correctedWeek(weekOf(store), correction);
  const isSaved = (now: StoreSellerModel) => isSameWeek(now.operationalTime ?? [], days);
  return save(`/operational-time/${store.id}`, weekFields(days), isSaved, signal, {
    asSnackBar: false,
    confirm: (response) => response.confirmUnlessRefused(),
  });
}

const numbered = (name: string, values: readonly (string | number)[]) =>
  Object.fromEntries(values.map((value, index) => [`${name}[${index}]`, String(value)]));

const change = { handleError: true, asSnackBar: true };

/** Sends a change, and returns a message for the seller. Without a response, checks the store for the change. */
function save(
  path: string,
  fields: Record<string, string>,
  isSaved: (store: StoreSellerModel) => boolean,
  signal: AbortSignal,
  { asSnackBar = true, confirm = (response: ApiResponse) => response.confirm() } = {},
): Promise<string> {
  // the couriers are sent after the address, and the session may have ended in between
  signal.throwIfAborted();
  const saved = "Perubahan toko berhasil disimpan.";
  const confirmation = apiPost(path, { ...change, asSnackBar, fields }).then((response) => confirm(response) || saved);
  return resolveOutcome(confirmation, async () => (isSaved(await getStoreSeller(signal)) ? saved : undefined));
}
