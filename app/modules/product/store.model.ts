import { anyText, bool, dateTime, int, json, list, model, type RecordOf, real, record, text } from "@/core/record";
import { UserModel } from "@/modules/profile/profile.model";

/** The opening hours of one weekday: "monday", from "08:00:00" to "17:00:00". */
export const OperationalTime = record(
  "OperationalTime",
  {
    day: text(),
    startTime: text(),
    endTime: text(),
    /** 0: closed that day. Without a status, the store counts as open, as its page and the seller's form show it. */
    status: int({ or: 1 }),
    isAlwaysOpen: int({ or: 0 }),
  },
  { equality: "identity" },
);
export type OperationalTime = RecordOf<typeof OperationalTime>;

const courierFields = {
  id: int(),
  name: text(),
  code: text(),
  imagePath: text(),
  description: text(),
  isAutoAwb: int(),
};
const serviceFields = {
  id: int(),
  refCourierId: int(),
  name: text(),
  description: text(),
  notes: text(),
  services: text(),
  isSelected: bool(),
};

/** A courier service that contains its courier, as buyers get it with a store. */
export const CourierService = record(
  "CourierService",
  { ...serviceFields, courier: model(record("Courier", courierFields)) },
  { equality: "identity" },
);
export type CourierService = RecordOf<typeof CourierService>;

/** A courier that contains its services, as sellers get it to choose from. */
export const Courier = record(
  "Courier",
  {
    ...courierFields,
    courierService: list(record("CourierService", serviceFields, { equality: "identity" })),
  },
  { equality: "identity" },
);
export type Courier = RecordOf<typeof Courier>;

/** The fields that both buyers and the seller get. */
const storeFields = {
  id: int(),
  userId: int(),
  name: text(),
  email: text(),
  address: text(),
  phone: anyText(),
  profilePicturePath: json(),
  regionCode: int(),
  postalCode: anyText(),
  description: json(),
  link: json(),
  isVerified: int(),
  isChecklist: int(),
  countFeed: json(),
  trophies: int(),
  countSale: json(),
  countFollow: json(),
  /** The map pin: latitude and longitude joined by a comma. */
  latlongitude: text(),
  saldo: json(),
  status: int(),
  isCertified: int(),
  isOnline: int(),
  lastOnlineAt: dateTime(),
  createdAt: dateTime(),
  updatedAt: dateTime(),
  regionId: int(),
  regionName: text(),
  cityName: text(),
  cityId: int(),
  provinceId: int(),
  provinceName: text(),
  operationalTime: list(OperationalTime),
  villageName: text(),
  rate: json(),
  totalRate: int({ or: 0 }),
  totalProduct: int({ or: 0 }),
  totalReview: int({ or: 0 }),
  villageId: int(),
  isVlStore: int(),
};

/** A store as buyers see it, for example on its own page. */
export const StoreDetailModel = record(
  "StoreDetailModel",
  {
    ...storeFields,
    courier: text(),
    totalRating: real({ or: 0 }),
    courierService: list(CourierService),
    regionDistrict: json(),
    user: model(UserModel),
    // the store inside a product lacks these fields; `StoreHomeModel` decodes those that the store's page shows
    products: json({ key: "product", or: [] }),
    productBestSeller: json(),
    imageable: json({ or: [] }),
    banners: json({ or: [] }),
    sectionOrder: json({ or: [] }),
  },
  { equality: "identity" },
);
export type StoreDetailModel = RecordOf<typeof StoreDetailModel>;

/** A store as its own seller sees it. */
export const StoreSellerModel = record(
  "StoreSellerModel",
  {
    ...storeFields,
    /** All couriers of the marketplace. The services that this store uses are selected. */
    courier: list(Courier),
    totalRating: int({ or: 0 }),
  },
  { equality: "identity" },
);
export type StoreSellerModel = RecordOf<typeof StoreSellerModel>;
