import { type ApiResponse, apiDelete, apiGet, apiPost, apiPut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list, realText } from "@/core/record";
import type { Coordinates } from "@/platform/location";
import { AddressModel } from "./address.model";

/** What a member tells of an address. */
export interface AddressDetails {
  readonly addressName: string;
  readonly addressAlias: string;
  readonly postalCode: string;
  readonly receipientAs: string;
  readonly receipientPhone: string;
  readonly provinceId: number;
  readonly districtId: number;
  readonly cityId: number;
  /** 1 makes it the primary address. */
  readonly isSelected: number;
  readonly notes: string;
  /** The pin on the map. */
  readonly location?: Coordinates;
}

export async function getAddresses(signal: AbortSignal): Promise<readonly AddressModel[]> {
  const answer = await apiGet("/profile/address", { headers: authorizedHeaders, signal });
  return answer.data(list(AddressModel, { required: true }));
}

/** Promises the server's confirmation. */
export async function addAddress(details: AddressDetails): Promise<string> {
  return confirmationOf(await apiPost("/profile/address", { ...change, fields: fieldsOf(details) }));
}
/** Promises the server's confirmation. */
export async function editAddress(addressId: number, details: AddressDetails): Promise<string> {
  return confirmationOf(await apiPut(`/profile/address/${addressId}`, { ...change, fields: fieldsOf(details) }));
}
export async function removeAddress(addressId: number): Promise<void> {
  (await apiDelete(`/profile/address/${addressId}`, { headers: authorizedHeaders, asSnackBar: true })).confirm();
}
export async function setPrimaryAddress(addressId: number): Promise<void> {
  (await apiPost(`/profile/address/selected/${addressId}`, change)).confirm();
}

const change = { headers: authorizedHeaders, handleError: true, asSnackBar: true };

function confirmationOf(answer: ApiResponse): string {
  answer.confirm();
  return answer.message;
}

function fieldsOf(details: AddressDetails): Record<string, string> {
  const { location } = details;
  return {
    address_name: details.addressName,
    address_alias: details.addressAlias,
    postal_code: details.postalCode,
    receipient_as: details.receipientAs,
    receipient_phone: details.receipientPhone,
    province_id: String(details.provinceId),
    district_id: String(details.districtId),
    city_id: String(details.cityId),
    is_selected: String(details.isSelected),
    notes: details.notes,
    ...(location && { latlongitude: `${realText(location.latitude)},${realText(location.longitude)}` }),
  };
}
