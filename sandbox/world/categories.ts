/*
 * Turns the catalogue's aisles into a category tree of at most two levels, once, when the module
 * loads. The map finds categories by id, and the list links each shelf to the category its goods
 * belong to.
 */
import type { Motif } from "../pictures/motifs";
import { type Aisle, aisles, type Shelf } from "./catalogue";

export interface Category {
  id: number;
  name: string;
  motif: Motif;
  parent?: Category;
  /** The text of a promotion that the home page shows with the category. */
  promo?: string;
}

export const categories = new Map<number, Category>();
export const shelves: { category: Category; shelf: Shelf; sells: Aisle["sells"] }[] = [];

const promos: Record<number, string> = { 50: "s.d. 30%", 41: "Diskon", 51: "Cicilan 0%", 101: "Baru" };

const games: Category = { id: 54, name: "Game", motif: "sword" };

for (const { id, name, sells, shelves: own } of aisles) {
  const aisle = { id, name, motif: own[0]?.motif ?? "cards", parent: sells && games };
  // The shared parent comes first, so it precedes its aisles in the map. Setting it again keeps
  // its position.
  for (const category of [aisle.parent, aisle]) if (category) categories.set(category.id, category);
  for (const shelf of own) {
    const { id, name, motif } = shelf;
    // An aisle with `sells` is itself the category of all its shelves. Otherwise each shelf
    // becomes a category below the aisle.
    const category = sells ? aisle : { id, name, motif, parent: aisle, promo: promos[id] };
    categories.set(category.id, category);
    shelves.push({ category, shelf, sells });
  }
}

export function isWithin(category: Category, id: number): boolean {
  // One step up is enough, since no parent has a parent itself.
  return category.id === id || category.parent?.id === id;
}

/** The conditions in which goods are sold, best first. */
export const conditions = [
  { id: 1, name: "BNIB", description: "Baru dan masih tersegel di dalam kotaknya." },
  { id: 2, name: "BNOB", description: "Baru, kotaknya sudah pernah dibuka." },
  { id: 3, name: "Very Good", description: "Bekas dengan sedikit tanda pemakaian." },
  { id: 4, name: "Good", description: "Bekas, berfungsi baik, ada tanda pemakaian." },
  { id: 5, name: "Judge by Picture", description: "Nilai kondisinya dari foto barang." },
];
