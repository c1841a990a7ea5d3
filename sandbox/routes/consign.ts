/*
 * Registers the calls with which a seller fills in and submits a product, and exports the two
 * ownership checks that the routes for submitted products use too. A save first finds the seller's
 * store or consignment, then read checks the form and builds the product's data, and only then
 * apply writes it. The final step goes through finish, which sets the description and status and
 * hands a request to the staff. Consignments live in the world of the call and are changed in
 * place. Refusals inside the helpers are thrown, while the route handlers return theirs.
 */
import { type Api, type ApiCall, member, named, ok, Refusal, refuse } from "../api";
import { type Fields, file, flag, type Given, type Kind, list, oneOf, optional, text, whole } from "../contract";
import { consignmentJson } from "../records/consignment";
import { keepUpload } from "../uploads";
import { categories, conditions } from "../world/categories";
import { type Consignment, consign, consignmentsOf } from "../world/consignments";
import { feeBands } from "../world/fees";
import { games, salesTypesOf } from "../world/games";
import { searchProducts } from "../world/search";
import type { Store } from "../world/stores";
import { timeText } from "../world/time";
import { storeOf } from "../world/world";

/**
 * A value that may be missing. The app sends the text "null" for a missing choice, and an empty text for an empty
 * field.
 */
const maybe = <T>(one: Kind<T>): Kind<T | null> => ({
  // The two texts are caught before the wrapped kind reads them, so whole doesn't have to parse
  // "null" or an empty text. The new kind has no isOptional of its own: the field must still be
  // sent, and null counts as sent. isBasics relies on that.
  read: (sent, fault, isJson) => (sent === "null" || sent === "" ? null : one.read(sent, fault, isJson)),
});

/** The first step of the form: the product, its size and its price. */
const basics = {
  name: text,
  category_id: maybe(whole),
  price: whole,
  is_unset_price: flag,
  weight: maybe(whole),
  weight_unit: oneOf("gram"),
  stock: maybe(whole),
  length: whole,
  width: whole,
  height: whole,
  is_wood_packing: flag,
  is_insurance: flag,
  voucher_code: text,
  is_outright: flag,
  pokemon_card_type: optional(oneOf("graded", "raw")),
  game_id: maybe(whole),
  sales_type_id: maybe(whole),
  account_identity_email: optional(text),
};
/**
 * The photo stays out of basics, so the plain product calls and isBasics don't have to deal with
 * it.
 */
const account = { ...basics, account_identity_image: optional(file) };
/** The fields that complete a game account or a game item. */
const completion = { description: text, st_review: oneOf("draft", "request") };

/** How a seller submits a product: the form's choices, saving, photos and the final submission. */
export function consignRoutes(api: Api) {
  const since = timeText(Date.UTC(2023, 0, 2));
  api.get("/ref_range_fee", () =>
    ok(feeBands.map((band, index) => ({ id: index + 1, ...band, created_at: since, updated_at: null }))),
  );
  const goods = oneOf("account", "item");
  api.get("/ref-game", { query: { paginate: whole, type: goods } }, () => ok({ data: games }));
  api.get("/ref-sales-type", { query: { game_id: whole, paginate: whole, type: goods } }, (_, { game_id, type }) =>
    ok({ data: salesTypesOf(game_id, type) }),
  );
  // Without a match the answer is an empty object, because Math.min and Math.max of nothing are
  // infinite and JSON can't carry that. Prices of 20000, 50000 and 35000 give min 20000 and max
  // 50000.
  api.get("/product/forecast/price", { query: { search: text } }, (c, { search }) => {
    const prices = searchProducts(c.var.world.products.values(), { words: search }).map(({ price }) => price);
    return ok(prices.length ? { min: Math.min(...prices), max: Math.max(...prices) } : {});
  });

  // The pattern takes digits only, so a path with a word in this place isn't read as a product's
  // id.
  api.get("/product/:id{[0-9]+}", (c) => ok(consignmentJson(c.var.world, ownConsignment(c))));

  api.post("/product", { form: basics }, (c, given) => ok({ id: create(c, given).product.id }));
  // Saving again replaces the data but leaves the status as it is; only finish moves a product on
  // in this form.
  api.put("/product/:id{[0-9]+}", { form: basics }, (c, given) => {
    const consignment = ownConsignment(c);
    write(consignment, given);
    return ok({ id: consignment.product.id });
  });

  // The consignment has to be there before the photo, because keepIdentity writes to the game
  // object that apply sets. Outside the categories 55 and 56 there is no such object, and the
  // photo is passed over.
  api.post("/product/account-item", { form: account }, async (c, given) => {
    const consignment = create(c, given);
    await keepIdentity(c, consignment, given.account_identity_image);
    return ok({ id: consignment.product.id });
  });
  // The same call either saves the first step again or completes the product.
  api.post("/product/account-item/:id{[0-9]+}", { form: partly({ ...account, ...completion }) }, async (c, given) => {
    const consignment = ownConsignment(c);
    // A body with all required basics is saved as the first step. Any other body must hold both
    // completing fields. The description is compared with undefined, so an empty text gets past
    // this line and is left for finish to judge.
    if (isBasics(given)) write(consignment, given);
    else if (given.description === undefined || !given.st_review) return refuse(422, "Data produk belum lengkap.");
    await keepIdentity(c, consignment, given.account_identity_image);
    // Without st_review this was only a save of the first step, so the status stays untouched.
    if (!given.st_review) return ok({ id: consignment.product.id });

    const { game, product } = consignment;
    // An empty text counts as sent and replaces the stored email. A request for an account is then
    // refused below, since the check there needs a filled one.
    if (game && given.account_identity_email !== undefined) game.email = given.account_identity_email;
    const isAccount = product.category.id === 55;
    // Only the final request for an account needs both proofs. Drafts and game items pass without
    // them. The check reads the stored values, so a photo from an earlier call counts.
    if (given.st_review === "request" && isAccount && !(game?.email && game.identityPhoto))
      return refuse(422, "Lampirkan foto selfie dan email akun yang dijual.");
    // The description can still be missing when all the basics came along with st_review. It then
    // becomes an empty text, which finish accepts for a draft and refuses for a request.
    finish(c, consignment, { description: given.description ?? "", isDraft: given.st_review === "draft" });
    return ok({ id: product.id }, "Produk berhasil di-upload.");
  });

  const details = {
    condition: optional(whole),
    description: text,
    is_warranty: oneOf("active", "inactive"),
    warranty_date: text,
    is_draft: oneOf("true", "false"),
  };
  api.post("/product/review/:id", { form: details }, (c, { condition, description, warranty_date, ...given }) => {
    const consignment = ownConsignment(c);
    const isDraft = given.is_draft === "true";
    // A draft may leave the condition open, but a final submission needs an id from conditions.
    const isKnown = conditions.some(({ id }) => id === condition);
    if (!isDraft && !isKnown) return refuse(422, "Pilih kondisi barang dulu ya.");
    consignment.product.condition = condition;
    // Without an active warranty the date is cleared, so an earlier end date doesn't linger.
    consignment.warrantyEnd = given.is_warranty === "active" ? warranty_date : undefined;
    finish(c, consignment, { description, isDraft });
    return ok(null, "Produk berhasil di-upload.");
  });

  api.post("/product/upload/:id", { form: { multifile: list(file) } }, async (c, { multifile }) => {
    const { product } = ownConsignment(c);
    // Photos already stored count too: with 8 present, 3 more make 11 and the whole batch is
    // refused, not just the surplus.
    if (product.pictures.length + multifile.length > 10) return refuse(422, "Maksimal 10 foto untuk satu produk.");
    // If one photo is refused, the whole wait fails and the product gets none of the batch.
    const paths = await Promise.all(multifile.map((photo) => keepPhoto(c, photo)));
    // Photo ids are unique across the consignments of all sellers, and start at 500001. If 500004
    // is the highest, two new photos get 500005 and 500006. Keep this after the await and directly
    // before the push: with a wait in between, two uploads at once could take the same ids.
    const last = Math.max(500_000, ...[...c.var.world.consignments.values()].flatMap(idsOfPictures));
    product.pictures.push(...paths.map((path, index) => ({ id: last + index + 1, path })));
    return ok(null, "Foto berhasil di-upload.");
  });
  api.delete("/image/:id", (c) => {
    const id = Number(c.req.param("id"));
    // The path names only the photo, so its product is searched among the seller's own
    // consignments. A photo of another seller therefore ends in the 404 below.
    const owner = consignmentsOf(c.var.world, ownStore(c)).find((one) => idsOfPictures(one).includes(id));
    if (!owner) return refuse(404, "Foto tidak ditemukan.");
    owner.product.pictures = owner.product.pictures.filter((picture) => picture.id !== id);
    return ok(null, "Foto berhasil dihapus.");
  });
}

export function ownStore(c: ApiCall): Store {
  const store = storeOf(c.var.world, member(c));
  if (store) return store;
  throw new Refusal(403, "Kamu belum terdaftar sebagai seller.");
}

/**
 * Finds the consignment named in the path and checks that it belongs to the seller's store.
 * Another seller's product gets the same text as a missing one, so the answer doesn't reveal that
 * it exists. Handlers call this before they change anything.
 */
export function ownConsignment(c: ApiCall): Consignment {
  const store = ownStore(c);
  consignmentsOf(c.var.world, store);
  const found = named(c, c.var.world.consignments, "Produk tidak ditemukan.");
  if (found.store === store) return found;
  throw new Refusal(404, "Produk tidak ditemukan.");
}

type Basics = Given<{ form: typeof basics }>;

/**
 * Adds undefined to what each field can give, but keeps the names. partly needs the cast to this
 * type because Object.fromEntries loses the link between a name and its kind.
 */
type Partly<F extends Fields> = { [Name in keyof F]: F[Name] extends Kind<infer T> ? Kind<T | undefined> : never };
const partly = <F extends Fields>(fields: F) =>
  Object.fromEntries(Object.entries(fields).map(([name, kind]) => [name, optional(kind)])) as Partly<F>;

/**
 * Tells a save of the first step from a bare completion. Null passes as present: a category_id of
 * "null" counts as sent here, and read refuses it later with its own message.
 */
const isBasics = (given: Partial<Basics>): given is Basics =>
  Object.entries(basics).every(([name, { isOptional }]) => isOptional || given[name as keyof Basics] !== undefined);

/**
 * Checks everything before consign is called, so refused data leaves no half-made product behind.
 * The test of awaits applies to new products only; write doesn't repeat it for existing ones.
 */
function create(c: ApiCall, given: Basics): Consignment {
  const store = ownStore(c);
  if (store.awaits) throw new Refusal(422, "Lengkapi alamat dan kurir tokomu dulu ya.");
  const checked = read(given);
  return apply(consign(c.var.world, store, checked.goods), checked, given);
}
const write = (consignment: Consignment, given: Basics) => apply(consignment, read(given), given);

/** Checks the product's data. Refuses mistakes with a message that helps the seller. */
function read(given: Basics) {
  const category = categories.get(given.category_id ?? 0);
  if (!category) throw new Refusal(422, "Pilih kategori produk dulu ya.");
  // Category 55 sells game accounts and 56 game items, as the label in sells below shows. Both
  // need a game and a sales type, but no weight; a missing weight is stored as 0.
  const isGame = category.id === 55 || category.id === 56;
  const { name, stock, weight, price } = given;
  if (!name.trim()) throw new Refusal(422, "Nama produk wajib diisi.");
  if (!stock || stock > 9_999) throw new Refusal(422, "Stok harus antara 1 dan 9999.");
  if (!isGame && (!weight || weight > 500_000)) throw new Refusal(422, "Berat harus antara 1 gram dan 500 kg.");
  // Both limits are allowed values: 5000 passes and 4999 is refused. With is_unset_price the range
  // isn't checked, yet the sent price is still stored.
  if (!given.is_unset_price && (price < 5_000 || price > 1_000_000_000))
    throw new Refusal(422, "Harga harus antara Rp5.000 dan Rp1.000.000.000.");
  const game = games.find(({ id }) => id === given.game_id);
  if (isGame && (!game || given.sales_type_id === null))
    throw new Refusal(422, "Pilih game dan tipe penjualan dulu ya.");
  const goods = {
    title: name.trim(),
    category,
    price,
    stock,
    weight: weight ?? 0,
    cardType: given.pokemon_card_type,
    game: game && { name: game.title, sells: category.id === 55 ? ("Akun" as const) : ("Item" as const) },
  };
  return { goods, isGame };
}

/**
 * Writes checked data to two places: goods go to the product, the remaining choices to the
 * consignment. Both objects are changed in place, so other references to them see the new values.
 */
function apply(consignment: Consignment, { goods, isGame }: ReturnType<typeof read>, given: Basics): Consignment {
  Object.assign(consignment.product, goods);
  // For a game, the old game data is spread first, because the basics don't carry the identity
  // photo and it would be lost on each save. For another category the explicit undefined
  // overwrites the game data.
  return Object.assign(consignment, {
    isPriceUnset: given.is_unset_price,
    isOutright: given.is_outright,
    isWoodPacked: given.is_wood_packing,
    isInsured: given.is_insurance,
    size: { length: given.length, width: given.width, height: given.height },
    // the app may change a saved product without sending its voucher: the product then keeps the voucher
    voucher: given.voucher_code || consignment.voucher,
    changedAt: Date.now(),
    game: isGame
      ? {
          ...consignment.game,
          id: given.game_id ?? undefined,
          salesType: given.sales_type_id ?? undefined,
          email: given.account_identity_email ?? consignment.game?.email,
        }
      : undefined,
  });
}

/**
 * Ends the form as a draft or as a request. A draft may have a blank description. For a product on
 * sale the text is saved, but the status stays and the staff isn't asked again.
 */
function finish(c: ApiCall, consignment: Consignment, about: { description: string; isDraft: boolean }) {
  if (!about.isDraft && !about.description.trim()) throw new Refusal(422, "Deskripsi produk wajib diisi.");
  consignment.product.description = about.description;
  consignment.changedAt = Date.now();
  // a product on sale stays on sale while its seller corrects it
  if (consignment.status === "approve") return;
  consignment.status = about.isDraft ? "draft" : "request";
  if (!about.isDraft) c.var.staff.awaitReview(consignment);
}

/**
 * Does nothing without a photo or game data, so a save that leaves the photo out keeps the earlier
 * one.
 */
async function keepIdentity(c: ApiCall, { game }: Consignment, photo?: File) {
  if (photo && game) game.identityPhoto = await keepPhoto(c, photo);
}

const largest = 5_000_000;

/** Stores a photo, and returns its path. */
async function keepPhoto(c: ApiCall, photo: File): Promise<string> {
  // The size is checked before the content is read into memory.
  if (photo.size > largest) throw new Refusal(422, "Ukuran foto maksimal 5 MB.");
  const content = new Uint8Array(await photo.arrayBuffer());
  // A JPEG starts with the bytes FF D8. The content decides, because the file's name and type are
  // chosen by the sender. An empty file has no such bytes and is refused too.
  const isJpeg = content[0] === 0xff && content[1] === 0xd8;
  if (!isJpeg) throw new Refusal(422, "Foto harus berupa gambar JPG.");
  // The new file has a fixed name and type, so nothing of the sender's own labels is passed on.
  return keepUpload(c.var.world, new File([content], "foto.jpg", { type: "image/jpeg" }));
}

const idsOfPictures = ({ product }: Consignment) => product.pictures.map(({ id }) => id);
