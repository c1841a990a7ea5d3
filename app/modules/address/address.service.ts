import { apiDelete, apiGet, apiPost, apiPut, ownList, resolveOutcome, UserFacingError } from "@/core/api";
import type { Correction } from "@/core/correction";
import { existingItems, type IdempotentSender } from "@/core/idempotentSender";
import { writePinPoint } from "@/modules/map/pinPoint";
import { AddressModel } from "@/modules/profile/address.model";
import { type AddressDetails, correctedAddress, detailsOf } from "./addressDetails";

export async function getAddresses(signal?: AbortSignal): Promise<readonly AddressModel[]> {
  return ownList(apiGet("/profile/address", { signal }), AddressModel);
}

/**
 * Returns a confirmation for the member, as `editAddress` does. Each form has its own `creation`, which keeps a retry
 * from adding the address twice.
 */
export async function addAddress(
  details: AddressDetails,
  creation: IdempotentSender<string>,
  signal: AbortSignal,
): Promise<string> {
  const before = new Set((await existingItems(getAddresses(signal))).map(({ id }) => id));
  const fields = fieldsOf(details);
  // the server makes a first address the primary address by itself, so `isPrimary` is not compared
  const isAdded = (address: AddressModel) =>
    !before.has(address.id) && isSame({ ...detailsOf(address), isPrimary: details.isPrimary }, details);
  return creation.send(
    async () => (await apiPost("/profile/address", { ...change, fields })).confirmUnlessRefused(),
    () => findSaved(isAdded),
    fields,
  );
}

/**
 * Saves changes to an address. The server replaces all fields at once, so the changes are applied to the latest
 * address: otherwise old values would undo changes from another phone.
 */
export async function editAddress(
  addressId: number,
  correction: Correction<AddressDetails>,
  signal: AbortSignal,
): Promise<string> {
  const now = (await getAddresses(signal)).find(({ id }) => id === addressId);
  if (!now) throw new UserFacingError("Alamat ini sudah tidak ada di daftar alamatmu.");
  const details = correctedAddress(detailsOf(now), correction);
  const request = apiPut(`/profile/address/${addressId}`, { ...change, fields: fieldsOf(details) });
  return resolveOutcome(
    request.then((response) => response.confirmUnlessRefused()),
    () => findSaved((address) => address.id === addressId && isSame(detailsOf(address), details)),
  );
}
export async function removeAddress(addressId: number): Promise<void> {
  const response = await apiDelete(`/profile/address/${addressId}`, { asSnackBar: true });
  response.confirmUnlessRefused();
}
export async function setPrimaryAddress(addressId: number): Promise<void> {
  (await apiPost(`/profile/address/selected/${addressId}`, change)).confirmUnlessRefused();
}

const change = { handleError: true, asSnackBar: true };

/** If there is no response, the address book tells whether the address was saved. */
const findSaved = async (isSaved: (address: AddressModel) => boolean) =>
  (await getAddresses()).some(isSaved) ? "Alamat berhasil disimpan." : undefined;

/** Ignores spaces around the texts, because the server may remove them. */
function isSame(one: AddressDetails, other: AddressDetails): boolean {
  const plain = (details: AddressDetails) =>
    JSON.stringify(Object.entries(fieldsOf(details)).map(([name, value]) => [name, value.trim()]));
  return plain(one) === plain(other);
}

function fieldsOf({ region, pin, ...details }: AddressDetails): Record<string, string> {
  return {
    address_name: details.addressName,
    address_alias: details.addressAlias,
    postal_code: details.postalCode,
    receipient_as: details.receipientAs,
    receipient_phone: details.receipientPhone,
    ...(region && {
      province_id: String(region.provinceId),
      district_id: String(region.districtId),
      city_id: String(region.cityId),
    }),
    is_selected: details.isPrimary ? "1" : "0",
    notes: details.notes,
    ...(pin && { latlongitude: writePinPoint(pin) }),
  };
}
