/** The games for which sellers can offer accounts and items. */
const names = ["Arena Legenda", "Medan Laga", "Negeri Teyra", "Bola Juara"];

export type GameGoods = "account" | "item";

export const games = names.map((title, index) => ({
  id: index + 1,
  title,
  slug: title.toLowerCase().replace(" ", "-"),
  image_path: null,
  platform: "Mobile",
  publisher_game_name: "Studio Nusantara",
}));

const salesTypes: Record<GameGoods, Record<string, string>> = {
  account: {
    "Akun Utama": "Rank: \nJumlah skin: \nLogin: \nAlasan jual: ",
    "Akun Cadangan": "Rank: \nJumlah hero: \nLogin: ",
  },
  item: { Skin: "Nama skin: \nCara kirim: gift", "Mata Uang": "Jumlah: \nCara kirim: lewat ID pemain" },
};

export const salesTypesOf = (game: number, goods: GameGoods) =>
  Object.entries(salesTypes[goods]).map(([title, description_template], index) => ({
    id: game * 10 + (goods === "account" ? 0 : 5) + index,
    title,
    slug: title.toLowerCase().replace(" ", "-"),
    image_path: null,
    additional_data: [],
    description_template,
  }));

/** The login data that the buyer of a game account gets if the seller has entered none. */
export const exampleAccount: ReadonlyMap<string, string> = new Map([
  ["email", "akun.legenda@surel.test"],
  ["password", "Rahasia#2024"],
  ["pin", "482913"],
]);
