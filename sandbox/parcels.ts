import { type ApiCall, Refusal } from "./api";
import { sum } from "./sum";
import { courierOffers, insuranceFees, woodPackingFee } from "./world/couriers";
import type { Parcel, SoldItem } from "./world/orders";
import { needsInsurance, needsWoodPacking } from "./world/products";
import type { Store } from "./world/stores";
import type { User } from "./world/users";
import type { Address } from "./world/world";

/** The goods of one store that are sent to a buyer. */
interface Sent {
  address: Address;
  items: readonly Pick<SoldItem, "product" | "quantity">[];
  isWoodPacking: boolean;
}

/** Returns the courier services for these goods. A wooden crate adds half of the goods' weight. */
export function offersFor({ address, items, isWoodPacking }: Sent) {
  const weight = sum(items, ({ product, quantity }) => product.weight * quantity);
  return courierOffers(storeOf(items), address, weight * (isWoodPacking ? 1.5 : 1), Date.now());
}

interface SentBy extends Sent {
  items: SoldItem[];
  courierCode: string;
  isInsurance: boolean;
}

/** Returns the parcel with its fees, or refuses with the reason why it can't be sent this way. */
export function parcelOf({ courierCode, isInsurance, ...sent }: SentBy): Parcel {
  const { items, isWoodPacking } = sent;
  const store = storeOf(items);
  const courier = offersFor(sent).find(({ code }) => code === courierCode);
  const products = items.map(({ product }) => product);
  if (!courier || courier.reason)
    throw new Refusal(422, `Kurir untuk ${store.name} tidak tersedia. Pilih kurir lain ya.`);
  if (products.some(needsInsurance) && !isInsurance) throw new Refusal(422, "Barang ini wajib diasuransikan.");
  if (products.some(needsWoodPacking) && !isWoodPacking)
    throw new Refusal(422, "Barang ini wajib memakai packing kayu.");

  const price = sum(items, (item) => item.price * item.quantity);
  const [company = ""] = courier.code.split(":");
  return {
    store,
    items,
    courier,
    insurance: isInsurance ? (insuranceFees(price).get(company)?.fee ?? 0) : 0,
    woodPacking: isWoodPacking ? woodPackingFee : 0,
  };
}

/** Returns the member's address. Refuses an address without a district, because couriers need it. */
export function deliveryAddress(c: ApiCall, user: User, id: number): Address {
  const address = c.var.world.addresses.get(id);
  if (address?.user !== user) throw new Refusal(422, "Alamat pengiriman wajib dipilih.");
  if (!address.district)
    throw new Refusal(422, "Kecamatan di alamat ini belum diisi. Lengkapi dulu di daftar alamatmu ya.");
  return address;
}

function storeOf(items: Sent["items"]): Store {
  const [store, ...others] = new Set(items.map(({ product }) => product.store));
  if (store && !others.length) return store;
  throw new Refusal(422, "Setiap toko mengirim paketnya sendiri.");
}
