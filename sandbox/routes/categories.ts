/*
 * Answers the app's questions about categories, conditions and brands from fixed tables, without
 * changing anything. Categories without a parent are the main ones, and those with a parent count
 * as leaves. `categoryJson` builds the fields that the category lists and the single category
 * share, and `tile` gives the path of each picture.
 */
import { type Api, named, ok } from "../api";
import { flag, optional } from "../contract";
import { type Category, categories, conditions } from "../world/categories";
import { categoryFees } from "../world/fees";

export function categoryRoutes(api: Api) {
  // Both lists are built once, when the routes are registered. A category added to the map later
  // would be found by id but be missing from the lists.
  const all = [...categories.values()];
  const leaves = all.filter(({ parent }) => parent);

  api.get("/ref_product_category", () =>
    ok({ data: all.filter(({ parent }) => !parent).map((category) => ({ ...categoryJson(category), has_child: 0 })) }),
  );

  api.get("/ref_product_category/sub/:id", (c) => {
    const parent = named(c, categories, "Kategori tidak ditemukan.");
    // Parents are compared as objects, so a child has to refer to the very object in the map. A
    // category without children gives an empty list.
    const children = all.filter((category) => category.parent === parent);
    return ok({
      data: children.map((category) => ({
        ...categoryJson(category),
        parent: parent.id,
        parent_id: parent.id,
        parent_name: parent.name,
      })),
    });
  });

  // The pattern lets only digits through, so a word in this place doesn't reach the handler.
  api.get("/ref_product_category/:id{[0-9]+}", (c) => {
    const category = named(c, categories, "Kategori tidak ditemukan.");
    const since = "2023-01-02 09:00:00";
    return ok({
      ...categoryJson(category),
      parent_id: category.parent?.id ?? 0,
      parent_child: 0,
      parent_name: category.parent?.name ?? "",
      description: "",
      link: "",
      icon: null,
      order_by: category.id,
      status: 1,
      folder: "kategori",
      created_at: since,
      updated_at: since,
    });
  });

  // With `status=1`, only the categories that the home page features.
  api.get("/ref_product_category/product/recommended", { query: { status: optional(flag) } }, (_, { status }) => {
    // Ids that end in 1 are featured, and so are categories with a promo: 21 is shown in any case,
    // 22 only with a promo.
    const isFeatured = (category: Category) => category.id % 10 === 1 || !!category.promo;
    // Without `status`, or with 0, all leaves are returned.
    const shown = status ? leaves.filter(isFeatured) : leaves;
    return ok(
      shown.map(({ id, name, motif, promo }) => ({ id, name, image: tile(motif, id), wording_sale: promo ?? "" })),
    );
  });

  api.get("/special-category", () =>
    ok(
      leaves
        .filter(({ promo }) => promo)
        .map(({ id, name, motif, promo }) => ({
          id,
          name,
          is_promo: 1,
          promo_description: promo,
          image_path: tile(motif, id),
        })),
    ),
  );

  // `brands` is declared further down, which works because this handler runs after the module has
  // loaded.
  api.get("/brand-category", () => ok(brands));

  api.get("/ref_product_condition", () => {
    const since = "2023-01-02 09:00:00";
    return ok({
      data: conditions.map((one) => ({ ...one, link: "", icon: null, created_at: since, updated_at: since })),
    });
  });
}

function categoryJson({ id, name, motif, parent }: Category) {
  // A category without an entry in the fee table gets neutral values, so the fee fields are
  // present either way.
  const fee = categoryFees.get(id) ?? { is_discount: 0, is_type: null, discount_rate: 0 };
  // Main categories have no template. Leaves get one label on each line, chosen by their motif.
  const specification = !parent
    ? null
    : motif === "cards"
      ? "Edisi: \nBahasa: \nNomor kartu: "
      : "Kelengkapan: \nMinus: ";
  return { id, name, specification, image: tile(motif, id), ...fee };
}

/**
 * For example, "console" and 12 give "/kategori/console/12.svg".
 */
function tile(motif: string, id: number): string {
  return `/kategori/${motif}/${id}.svg`;
}

/** The brands on the home page. Each opens a list of products, except the last, which has no list yet. */
const brands = [
  { slug: "Orbit", motif: "console", url: "feed?search=orbit" },
  { slug: "Arena Legenda", motif: "sword", url: "feed?search=arena%20legenda" },
  { slug: "Negeri Teyra", motif: "gem", url: "feed?search=negeri%20teyra" },
  { slug: "Segera Hadir", motif: "bear", url: "" },
].map(({ slug, motif, url }, index) => ({
  id: index + 1,
  type: "brand",
  identity_id: null,
  slug,
  image_path: tile(motif, 900 + index),
  order_by: index + 1,
  is_disabled: 0,
  wording_sale: null,
  url,
}));
