import { type ApiResponse, apiPost, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { writePinPoint } from "../map/pinPoint";
import { getProfile } from "../profile/profile.service";
import type { OperationalTime, StoreSellerModel } from "../store/store.model";
import { getStoreSeller } from "../store/store.service";
import { addressOf, isSameAddress, postalCodeOf, type StoreAddress } from "./storeAddress";
import { chosenServices } from "./storeCouriers";
import { isSameWeek, weekFields } from "./storeWeek";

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

/** Saves where the store is. This and the other changes promise the server's confirmation. */
export function submitInfoSeller(
  store: StoreSellerModel,
  { address, region, pin }: StoreAddress,
  signal: AbortSignal,
  courierCodes: readonly string[] = [],
) {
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

export function saveOperationalTime(store: StoreSellerModel, days: readonly OperationalTime[], signal: AbortSignal) {
  const isSaved = (now: StoreSellerModel) => isSameWeek(now.operationalTime ?? [], days);
  return save(`/operational-time/${store.id}`, weekFields(days), isSaved, signal, (answer) =>
    answer.confirmUnlessRefused(),
  );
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
  confirm = (answer: ApiResponse) => answer.confirm(),
): Promise<string> {
  const saved = "Perubahan toko berhasil disimpan.";
  const confirmation = apiPost(path, { ...change, fields }).then((answer) => confirm(answer) || saved);
  return orFindOut(confirmation, async () => (isSaved(await getStoreSeller(signal)) ? saved : undefined));
}
