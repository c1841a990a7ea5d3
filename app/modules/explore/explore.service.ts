/*
 * Fetches the content of the explore page's sections, and the related products for a product's
 * page. Each function sends one GET request and turns the answer into models, either from a plain
 * list or, through `productPageOf`, from a page of products. Failures aren't handled here but
 * reach the caller, which also supplies the signal that can cancel the request.
 */
import { apiGet } from "@/core/api";
import { publicHeaders, publicJsonHeaders } from "@/core/headers";
import type { ListPage } from "@/core/paging";
import { list } from "@/core/record";
import { BannerModel } from "@/modules/banner/banner.model";
import { BrandCategoryModel, SpecialCategoryModel } from "@/modules/category/category.model";
import { ProductModel } from "@/modules/product/product.model";
import { productPageOf } from "@/modules/productList/productList.service";
import { type Collection, type CollectionSectionEnum, collections } from "./collections";

/**
 * If the answer holds null instead of a list, as it may while there are no banners, the result is
 * an empty list.
 */
export async function getBanner(signal: AbortSignal) {
  return (await apiGet("/home/banner", { headers: publicHeaders, signal })).data(list(BannerModel, { or: [] }));
}

export async function getSpecialCategoryList(signal: AbortSignal) {
  const response = await apiGet("/special-category", { signal });
  return response.data(list(SpecialCategoryModel, { or: [] }));
}

export async function getBrandCategories(signal: AbortSignal) {
  return (await apiGet("/brand-category", { headers: publicHeaders, signal })).data(
    list(BrandCategoryModel, { or: [] }),
  );
}

/**
 * The id selects the category in the feed's query.
 */
export const tradingCards = { id: 50, name: "Pokemon Cards" };

export async function getPokemonCardFeed(signal: AbortSignal) {
  // Asks for a single page of five products, as the section shows a short selection and loads no
  // more.
  const query = { page: 1, paginate: 5, curated: 0, category_id: tradingCards.id };
  return productPageOf(await apiGet("/feed", { headers: publicJsonHeaders, query, signal }), 1).items;
}

/** Loads the products that the member has seen last. Guests get an empty list. */
export async function getLastSeenProducts(signal: AbortSignal) {
  // The 1 is the number of the page being read; the request itself names none.
  return productPageOf(await apiGet("/feed/last_seen", { signal }), 1).items;
}

export async function getMostRecentProducts(signal: AbortSignal) {
  return (await apiGet("/home/mostrecent", { headers: publicHeaders, signal })).data(list(ProductModel, { or: [] }));
}

/** Loads products of a category, for the page of a product from this category. */
export async function getRelatedProducts(categoryId: number, signal: AbortSignal) {
  const response = await apiGet("/home/related", {
    headers: publicHeaders,
    query: { category_id: categoryId },
    signal,
  });
  return response.data(list(ProductModel, { or: [] }));
}

/**
 * Returns the whole page, not just its items, so that a list can go on loading. The home page uses
 * only the items of page 1.
 */
export async function getHomeProductPage(
  page: number,
  collection: CollectionSectionEnum,
  signal: AbortSignal,
): Promise<ListPage<ProductModel>> {
  // The annotation widens the entry to `Collection`. Without it, `query` couldn't be read, since
  // most entries don't have one.
  const { path, query }: Collection = collections[collection];
  // For page 2 of `curated`, the query is `page` 2 with `orderBy` "DESC", `paginate` 10 and
  // `curated` 1. For `laptop` it is only the page.
  return productPageOf(await apiGet(path, { headers: publicHeaders, query: { page, ...query }, signal }), page);
}
