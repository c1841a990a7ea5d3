import { type ApiResponse, apiDelete, apiGet, apiPost, apiPut, orFindOut } from "@/core/api";
import { equal } from "@/core/equal";
import { authorizedHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { writePinPoint } from "../map/pinPoint";
import { AddressModel } from "./address.model";
import { type AddressDetails, detailsOf } from "./addressDetails";

export async function getAddresses(signal?: AbortSignal): Promise<readonly AddressModel[]> {
  const answer = await apiGet("/profile/address", { headers: authorizedHeaders, signal });
  return answer.data(list(AddressModel, { required: true }));
}

/** Promises the server's confirmation, as `editAddress` does. */
export function addAddress(details: AddressDetails): Promise<string> {
  const request = apiPost("/profile/address", { ...change, fields: fieldsOf(details) });
  return confirmationOf(request, (address) => isSame(address, details));
}
export function editAddress(addressId: number, details: AddressDetails): Promise<string> {
  const request = apiPut(`/profile/address/${addressId}`, { ...change, fields: fieldsOf(details) });
  return confirmationOf(request, (address) => address.id === addressId && isSame(address, details));
}
export async function removeAddress(addressId: number): Promise<void> {
  const answer = await apiDelete(`/profile/address/${addressId}`, { headers: authorizedHeaders, asSnackBar: true });
  answer.confirmUnlessRefused();
}
export async function setPrimaryAddress(addressId: number): Promise<void> {
  (await apiPost(`/profile/address/selected/${addressId}`, change)).confirmUnlessRefused();
}

const change = { headers: authorizedHeaders, handleError: true, asSnackBar: true };

/** When the answer gets lost, the book tells whether the address has been saved. */
function confirmationOf(request: Promise<ApiResponse>, isSaved: (address: AddressModel) => boolean): Promise<string> {
  const confirmation = request.then((answer) => answer.confirmUnlessRefused());
  return orFindOut(confirmation, async () => {
    const addresses = await getAddresses();
    return addresses.some(isSaved) ? "Alamat berhasil disimpan." : undefined;
  });
}

const isSame = (address: AddressModel, details: AddressDetails) =>
  equal(fieldsOf(detailsOf(address)), fieldsOf(details));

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
