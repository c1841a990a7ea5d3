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

/** Everything the marketplace knows. A feature that keeps something adds it here, with its first contents. */
export interface World {
  openedAt: number;
  users: Map<number, User>;
  stores: Map<number, Store>;
  products: Map<number, Product>;
  showcases: Map<number, Showcase>;
  /** What sellers have brought, by its product's number, whether buyers see it yet or not. */
  consignments: Map<number, Consignment>;
  addresses: Map<number, Address>;
  wishes: Wish[];
  cart: CartLine[];
  orders: Map<number, Order>;
  /** The number of the next one. */
  nextOrder: number;
  reviews: Review[];
  /** Files that members have sent, by their names in the storage. */
  uploads: Map<string, File>;
  /** The price at which each member was last shown what he may buy: he pays that one or none. */
  quotes: Map<string, number>;
  /** Questions about products; each holds its answers. */
  discussions: Discussion[];
  chats: Chats;
  /** The products that each member has opened, oldest first. */
  seen: Map<User, Set<Product>>;
  /** How often each term was searched. */
  searches: Map<string, number>;
  topups: TopupCategory[];
  codes: Codes;
  /** The number with which somebody is about to open a store. */
  storePhones: Map<User, string>;
  /** How many wrong PINs each member has given since the last right one. */
  wrongPins: Map<User, number>;
  /** Who has just shown that he knows his PIN, and may use his wallet once. */
  provenPins: Set<User>;
  endedTokens: Set<string>;
  /** Where push messages reach each installation of the app. */
  pushTokens: Map<string, { user: User; token: string }>;
}

export interface Address {
  id: number;
  user: User;
  label: string;
  street: string;
  /** Old entries have none. */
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
  /** Chosen for the checkout. */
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

/** Something that waits for a member's answer. Orders tell by themselves what they wait for. */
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

/** The store that a member sells in. */
export const storeOf = ({ stores }: Pick<World, "stores">, user: User): Store | undefined =>
  [...stores.values()].find(({ owner }) => owner === user);

/** Whether the tester's phone hears what concerns this member. One that has told nobody's name hears all. */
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
