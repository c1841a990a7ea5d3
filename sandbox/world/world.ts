import { Chats } from "./chats";
import { Codes } from "./codes";
import { collectorsCart } from "./collector";
import { bringExamples, type Consignment } from "./consignments";
import { Dice } from "./dice";
import { createDiscussions, type Discussion } from "./discussions";
import { talkBefore } from "./firstChats";
import { firstOrders } from "./firstOrders";
import { dealsIn, type Order } from "./orders";
import { createProducts, type Goods, type Product } from "./products";
import { cities, type District, districtsOf } from "./regions";
import { firstReviews, type Review } from "./reviews";
import { firstShowcases, type Showcase } from "./showcases";
import { talkWithStaff } from "./staffChat";
import { bringStoreExamples } from "./storeExamples";
import { createStores, type Store } from "./stores";
import { DAY, timeText } from "./time";
import { createTopups, type TopupCategory } from "./topups";
import { createUsers, type User } from "./users";

/** The data that the marketplace stores. A feature that stores something adds it here, with its first contents. */
export interface World {
  openedAt: number;
  users: Map<number, User>;
  stores: Map<number, Store>;
  products: Map<number, Product>;
  showcases: Map<number, Showcase>;
  /**
   * The products as their sellers know them, by the product's id, including those that buyers can't see.
   * `consignmentsOf` adds the products that a store has sold from the start.
   */
  consignments: Map<number, Consignment>;
  addresses: Map<number, Address>;
  wishes: Wish[];
  cart: CartLine[];
  orders: Map<number, Order>;
  /** The id of the next order. */
  nextOrder: number;
  reviews: Review[];
  /** The files that members have uploaded, by their names in the storage. */
  uploads: Map<string, File>;
  /** The price that each member last saw for a product at the checkout. `sell` refuses any other price. */
  quotes: Map<string, number>;
  /** Questions about products. Each question contains its answers. */
  discussions: Discussion[];
  chats: Chats;
  /** The products that each member has opened, oldest first. */
  seen: Map<User, Set<Product>>;
  /** How often each term was searched. */
  searches: Map<string, number>;
  topups: TopupCategory[];
  codes: Codes;
  /** The phone number that each member last wanted to verify for a store. */
  storePhones: Map<User, string>;
  /** How many wrong PINs each member has given since they last entered the right PIN or reset it. */
  wrongPins: Map<User, number>;
  /** Members who have confirmed with their PIN or biometrics. This allows one payment from the wallet, for example. */
  provenPins: Set<User>;
  endedTokens: Set<string>;
  /** The push tokens of members, by the id of the installation of the app. */
  pushTokens: Map<string, { user: User; token: string }>;
}

export interface Address {
  id: number;
  user: User;
  label: string;
  street: string;
  /** Missing in old addresses. */
  district?: District;
  postalCode: string;
  recipient: string;
  phone: string;
  notes: string;
  /** "latitude,longitude" */
  pin?: string;
  isPrimary: boolean;
  createdAt: string;
}

export interface Wish extends Goods {
  user: User;
}

export interface CartLine extends Wish {
  id: number;
  quantity: number;
  /** Selected for the checkout. */
  isChecked: boolean;
}

export const pendingStatuses = [
  "change",
  "downprice",
  "return",
  "shipping",
  "payment",
  "arrived",
  "complaint",
] as const;

/**
 * A task that waits for a member. Tasks are not stored: `routes/notifications.ts` derives them from orders, complaints
 * and products.
 */
export interface PendingTask {
  id: number;
  user: User;
  product: Product;
  status: (typeof pendingStatuses)[number];
  isBuyer: boolean;
  expiresAt: number;
}

export function createWorld(now = Date.now()): World {
  const dice = new Dice(20_240_817);
  const users = createUsers(dice, now);
  const stores = createStores(dice, users, now);
  const products = createProducts(dice, [...stores.values()], [...users.values()], now);
  const buyer = users.get(1)!;
  const seller = users.get(2)!;
  const collector = Object.assign(users.get(119)!, { name: "Koko Kolektor", email: "kolektor@velunda.test" });
  const shop = (...ids: number[]) => ids.map((id) => products.get(id)!);
  const addresses = new Map(firstAddresses({ buyer, seller, collector }, now).map((address) => [address.id, address]));
  const topups = createTopups();
  const orders = firstOrders({ users, products, addresses, topups, now });

  const world: World = {
    openedAt: now,
    users,
    stores,
    products,
    showcases: new Map(),
    consignments: new Map(),
    addresses,
    wishes: [
      ...shop(8, 15, 23, 45, 61).map((product) => ({ user: buyer, product })),
      ...shop(19).map((product) => ({ user: buyer, product, variant: product.variants?.combinations[2]?.id })),
    ],
    cart: collectorsCart(collector, stores.values(), products.values()),
    orders: new Map(orders.map((order) => [order.id, order])),
    nextOrder: 2,
    reviews: firstReviews(dice, { stores: stores.values(), users: [...users.values()], deals: dealsIn(orders), now }),
    uploads: new Map(),
    quotes: new Map(),
    chats: new Chats(),
    discussions: createDiscussions(dice, products.values(), [...users.values()], now),
    seen: new Map([[buyer, new Set(shop(12, 7, 30, 8))]]),
    searches: new Map([
      ["kartu pokemon", 1_840],
      ["konsol orbit", 1_310],
      ["laptop gaming", 1_105],
      ["akun arena legenda", 960],
      ["action figure", 720],
      ["keyboard mekanik", 515],
      ["vinyl", 340],
      ["rubik", 210],
    ]),
    topups,
    codes: new Codes(),
    storePhones: new Map(),
    wrongPins: new Map(),
    provenPins: new Set(),
    endedTokens: new Set(),
    pushTokens: new Map(),
  };
  bringExamples(world, stores.get(1)!, now);
  talkBefore(world.chats, { users, stores, orders, now });
  talkWithStaff(world, stores.get(1)!, now);
  bringStoreExamples(world, now);
  world.showcases = firstShowcases(products.values(), now);
  return world;
}

/** Returns the store that the member owns. */
export const storeOf = ({ stores }: Pick<World, "stores">, user: User): Store | undefined =>
  [...stores.values()].find(({ owner }) => owner === user);

/**
 * Whether the tester's phone gets this member's push messages. If no push token is registered, the phone gets
 * everybody's.
 */
export function isPhoneOf({ pushTokens }: World, user: User): boolean {
  const owners = [...pushTokens.values()].map((token) => token.user);
  return !owners.length || owners.includes(user);
}

function firstAddresses(
  { buyer, seller, collector }: Record<"buyer" | "seller" | "collector", User>,
  now: number,
): Address[] {
  const at = (name: string) => districtsOf([...cities.values()].find((city) => city.name === name)!)[2]!;
  const address = (id: number, user: User, label: string, street: string, district: District): Address => ({
    id,
    user,
    label,
    street,
    district,
    postalCode: district.city.postalCode,
    recipient: user.name,
    phone: user.phone ?? "",
    notes: "",
    isPrimary: false,
    createdAt: timeText(now - 90 * DAY),
  });
  return [
    { ...address(1, buyer, "Rumah", "Jl. Cihampelas No. 17", at("Bandung")), isPrimary: true, pin: "-6.8957,107.6049" },
    address(2, buyer, "Kantor", "Jl. Kebon Sirih No. 8, Lantai 3", at("Jakarta Pusat")),
    { ...address(3, seller, "Gudang", "Jl. Fatmawati No. 42", at("Jakarta Selatan")), isPrimary: true },
    { ...address(4, collector, "Rumah", "Jl. Dago No. 90", at("Bandung")), isPrimary: true },
    { ...address(5, collector, "Rumah Lama", "Jl. Merdeka No. 3", at("Bandung")), district: undefined },
  ];
}
