import type { Dice } from "./dice";
import type { PointEntry } from "./points";
import { cities } from "./regions";
import { DAY, timeText } from "./time";
import { noWallet, usedWallet, type Wallet } from "./wallets";

export interface User {
  id: number;
  name: string;
  email: string;
  /** The member has registered, but hasn't entered the mailed code yet, and can't sign in before that. */
  awaitsVerification?: boolean;
  /** The member broke the rules, and can't sign in. */
  isSuspended?: boolean;
  password: string;
  /** Missing until the member has set one. */
  pin?: string;
  phone?: string;
  /** The member opened a store before phone numbers had to be verified. */
  hasUnverifiedPhone?: boolean;
  picture?: string;
  /** 1 man, 2 woman */
  gender?: 1 | 2;
  birthDate?: string;
  birthPlace?: string;
  balance: number;
  wallet: Wallet;
  /** The identity check: 0 nothing sent, 1 verified, 2 waiting, 3 declined. */
  identity: 0 | 1 | 2 | 3;
  /** How often the member has submitted a photo of their identity card. */
  identityTries?: number;
  isSocial: boolean;
  /** Apple's id for a member who registered with Apple. */
  appleId?: string;
  level: "Silver" | "Gold" | "Diamond" | "Priority X";
  points: number;
  /** The history of points. Missing until the member earns points: before that, `pointHistoryOf` invents a history. */
  pointHistory?: PointEntry[];
  rating: number;
  ratings: number;
  referralCode: string;
  joinedAt: string;
  /** The kinds of push messages that the member has switched off, by the names in `alerts`. */
  muted?: Set<string>;
  /** The contacts that the member has verified with a code, and may therefore replace. */
  proved?: Set<"phone" | "email">;
}

const men = [
  "Adi",
  "Arif",
  "Bagas",
  "Bayu",
  "Cahyo",
  "Dimas",
  "Eko",
  "Fajar",
  "Galih",
  "Hendra",
  "Ilham",
  "Joko",
  "Raka",
];
const women = [
  "Ayu",
  "Citra",
  "Dewi",
  "Fitri",
  "Gita",
  "Intan",
  "Kartika",
  "Laras",
  "Nadia",
  "Putri",
  "Ratna",
  "Sekar",
];
const families = [
  "Anggraini",
  "Hidayat",
  "Kurniawan",
  "Lestari",
  "Maulana",
  "Nugraha",
  "Prasetya",
  "Ramadhan",
  "Santoso",
  "Wijaya",
];

export function createUsers(dice: Dice, now: number): Map<number, User> {
  const users = new Map<number, User>();
  const join = (user: Omit<User, "wallet">) => {
    const wallet = user.balance ? usedWallet(user, now) : noWallet();
    users.set(user.id, { ...user, wallet });
  };
  demoUsers(now).forEach(join);

  const names = dice.shuffle([...men, ...women].flatMap((first) => families.map((family) => `${first} ${family}`)));
  for (const name of names.slice(0, 120 - users.size)) {
    const id = users.size + 1;
    const joined = now - dice.between(30, 900) * DAY;
    join({
      id,
      name,
      email: `${name.toLowerCase().replace(" ", ".")}@velunda.test`,
      password: "Velunda123",
      pin: "123456",
      phone: `0812${String(10_000_000 + id * 73_331)}`,
      picture: dice.chance(0.8) ? avatarOf(name) : undefined,
      gender: men.some((first) => name.startsWith(first)) ? 1 : 2,
      birthDate: `${dice.between(1980, 2004)}-0${dice.between(1, 9)}-${dice.between(10, 28)}`,
      birthPlace: dice.pick([...cities.values()]).name,
      balance: dice.between(0, 400) * 5_000,
      identity: dice.pick([0, 1, 1, 2, 3]),
      isSocial: dice.chance(0.3),
      level: dice.pick(["Silver", "Silver", "Gold", "Diamond", "Priority X"]),
      points: dice.between(0, 9_000),
      rating: dice.between(36, 50) / 10,
      ratings: dice.between(1, 240),
      referralCode: `VL${1000 + id}`,
      joinedAt: timeText(joined),
      isSuspended: id === 120,
    });
  }
  return users;
}

/** Returns a new member who joins today. The caller adds the member to `users`. */
export function newUser(
  users: ReadonlyMap<number, User>,
  about: Pick<User, "name" | "email" | "password" | "isSocial"> & Partial<User>,
): User {
  const id = Math.max(...users.keys()) + 1;
  return {
    id,
    balance: 0,
    wallet: noWallet(),
    identity: 0,
    level: "Silver",
    points: 0,
    rating: 0,
    ratings: 0,
    referralCode: `VL${1000 + id}`,
    joinedAt: timeText(Date.now()),
    ...about,
  };
}

/**
 * The first three demo accounts: a buyer, a seller, and a new member who registered through a social account and has
 * neither PIN nor phone number yet.
 */
function demoUsers(now: number): Omit<User, "wallet">[] {
  const common = { password: "Velunda123", isSocial: false, joinedAt: timeText(now - 400 * DAY) };
  return [
    {
      ...common,
      id: 1,
      name: "Sekar Pembeli",
      email: "pembeli@velunda.test",
      pin: "123456",
      phone: "081234567001",
      picture: avatarOf("Sekar Pembeli"),
      gender: 2,
      birthDate: "1998-08-17",
      birthPlace: "Bandung",
      balance: 2_500_000,
      identity: 1,
      level: "Gold",
      points: 3_200,
      rating: 4.8,
      ratings: 37,
      referralCode: "SEKAR98",
    },
    {
      ...common,
      id: 2,
      name: "Bagas Penjual",
      email: "penjual@velunda.test",
      pin: "123456",
      phone: "081234567002",
      picture: avatarOf("Bagas Penjual"),
      gender: 1,
      birthDate: "1994-05-02",
      birthPlace: "Jakarta Selatan",
      balance: 8_750_000,
      identity: 1,
      level: "Diamond",
      points: 7_450,
      rating: 4.9,
      ratings: 212,
      referralCode: "BAGAS94",
    },
    {
      ...common,
      id: 3,
      name: "Tiara Baru",
      email: "baru@velunda.test",
      balance: 0,
      identity: 0,
      isSocial: true,
      level: "Silver",
      points: 0,
      rating: 0,
      ratings: 0,
      referralCode: "TIARA01",
      joinedAt: timeText(now - DAY),
    },
  ];
}

function avatarOf(name: string): string {
  return `/avatar/${encodeURIComponent(name)}.svg`;
}
