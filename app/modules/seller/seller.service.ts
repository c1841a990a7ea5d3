import { type ApiResponse, apiPost, orFindOut } from "@/core/api";
import type { Correction } from "@/core/correction";
import { authorizedHeaders } from "@/core/headers";
import { writePinPoint } from "../map/pinPoint";
import { getProfile } from "../profile/profile.service";
import type { StoreSellerModel } from "../store/store.model";
import { getStoreSeller } from "../store/store.service";
import { addressOf, correctedStoreAddress, isSameAddress, postalCodeOf, type StoreAddress } from "./storeAddress";
import { chosenServices } from "./storeCouriers";
import { correctedWeek, isSameWeek, type Week, weekFields, weekOf } from "./storeWeek";

/** Has a code sent to the phone with which a member wants to open his store. */
export async function sendStorePhoneOtp(phone: string, isChangePhone: boolean): Promise<void> {
  const fields = { phone, is_change_phone: isChangePhone ? "1" : "0" };
  (await apiPost("/store", { ...change, fields, isRepeatable: true })).confirm();
}

/** The right code opens the store. When the answer gets lost, the store itself tells. */
export const verifyStorePhoneOtp = (phone: string, code: string, signal: AbortSignal): Promise<string> =>
  verifyPhone({ phone, code }, async () => (await getStoreSeller(signal)).isVerified === 1);

/** The same for who has opened his store before phones were verified: his account tells. */
export const verifySellerPhoneOtp = (phone: string, code: string, signal: AbortSignal): Promise<string> =>
  verifyPhone({ phone, code }, async () => !!(await getProfile(signal)).phoneVerifiedAt);

function verifyPhone(fields: { phone: string; code: string }, isDone: () => Promise<boolean>): Promise<string> {
  const request = apiPost("/verification_store", { headers: authorizedHeaders, fields });
  return orFindOut(
    request.then((answer) => answer.confirm()),
    async () => ((await isDone()) ? "Nomor HP berhasil diverifikasi." : undefined),
    { isDoneOnce: true },
  );
}

/**
 * Saves what was changed of where the store is. This and the other changes promise the server's confirmation. The server
 * takes the whole address, and the whole week: they are read just before, so that nothing old comes back.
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
    confirm: (answer) => answer.confirmUnlessRefused(),
  });
}

const numbered = (name: string, values: readonly (string | number)[]) =>
  Object.fromEntries(values.map((value, index) => [`${name}[${index}]`, String(value)]));

const change = { headers: authorizedHeaders, handleError: true, asSnackBar: true };

/** When the answer gets lost, the store tells whether the change has arrived. */
function save(
  path: string,
  fields: Record<string, string>,
  isSaved: (store: StoreSellerModel) => boolean,
  signal: AbortSignal,
  { asSnackBar = true, confirm = (answer: ApiResponse) => answer.confirm() } = {},
): Promise<string> {
  // an address on its way may have outlived the session, and its couriers follow it
  signal.throwIfAborted();
  const saved = "Perubahan toko berhasil disimpan.";
  const confirmation = apiPost(path, { ...change, asSnackBar, fields }).then((answer) => confirm(answer) || saved);
  return orFindOut(confirmation, async () => (isSaved(await getStoreSeller(signal)) ? saved : undefined));
}
