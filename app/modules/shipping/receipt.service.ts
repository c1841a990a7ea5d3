import { apiGet, apiPost } from "@/core/api";
import { list } from "@/core/record";
import { ShippingDeliveryServiceModel } from "@/modules/checkout/shipping.model";

/** Loads the courier services from one region to another. An unknown region counts as Jakarta. */
export async function getCourierBy(
  { origin, destination }: { origin: number | null; destination: number | null },
  signal: AbortSignal,
): Promise<readonly ShippingDeliveryServiceModel[]> {
  const query = { origin: origin ?? jakarta, destination: destination ?? jakarta, weight: 1000 };
  const response = await apiGet("/courier/shipping/fee", { query, signal });
  return response.data(list(ShippingDeliveryServiceModel, { required: true }));
}
const jakarta = 6284;

/** Saves the receipt number of a parcel that the seller has handed to a courier. */
export async function submitSaleReceipt(
  id: number,
  { courierCode, receiptNumber }: { courierCode: string; receiptNumber: string },
): Promise<string> {
  const fields = { courier: courierCode, receipt_number: receiptNumber };
  const options = { fields, handleError: true };
  return (await apiPost(`/sale/receipt/${id}`, options)).confirmUnlessRefused();
}
