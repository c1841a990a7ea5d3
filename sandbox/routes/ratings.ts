/*
 * Lists reviews, takes new ones and keeps each member's average up to date. The list routes first
 * narrow world.reviews to a person or a store, then choose filters by stars and sorts, and page
 * cuts out the part asked for. A new review is tied to one store's part of an order, and the same
 * request updates the rating stored on the person reviewed.
 */
import { type Api, member, named, ok, page, refuse, visitor } from "../api";
import { file, list, oneOf, optional, text, whole } from "../contract";
import { canStillRate } from "../records/order";
import { ratedOrderJson, ratedUserJson, ratingJson } from "../records/rating";
import { keepUpload } from "../uploads";
import { dealsOf, stateOf } from "../world/orders";
import type { Review } from "../world/reviews";
import type { User } from "../world/users";

export function ratingRoutes(api: Api) {
  const asked = { rate: text, page: whole, sort: oneOf("newest", "highprice", "lowprice", "highest", "lowest") };
  interface Asked {
    rate: string;
    page: number;
    sort: string;
  }
  const choose = (reviews: Review[], { rate, sort }: Asked) => {
    const chosen = reviews.filter((review) => !rate || review.rate === Number(rate));
    // Only the start of the word counts, so "highprice" sorts by stars just as "highest" does,
    // from 5 down to 1. With "newest" the direction is 0, the product is 0 as well, and the date
    // decides. The date also settles ties between equal stars.
    const direction = sort.startsWith("high") ? -1 : sort.startsWith("low") ? 1 : 0;
    return chosen.sort((one, other) => direction * (one.rate - other.rate) || other.at - one.at);
  };

  // The role is the one that the reviewed person had in the deal, not the author's.
  const received = (reviews: Review[], about: User, role: Review["role"]) =>
    reviews.filter((review) => review.about === about && review.role === role);

  api.get("/rating-user/public/:id", { query: { ...asked, is_purchase: oneOf("0", "1") } }, (c, given) => {
    const { world } = c.var;
    const user = named(c, world.users, "Pengguna tidak ditemukan.");
    // A value of "1" selects the reviews that this user received as a seller.
    const reviews = received(world.reviews, user, given.is_purchase === "1" ? "seller" : "buyer");
    const shown = page(choose(reviews, given), given, ratingJson(world, visitor(c)));
    return ok({ ...shown, sub_data: ratedUserJson(user, user.ratings) });
  });

  api.get("/rating-user/:role", { query: asked }, (c, given) => {
    const { world } = c.var;
    const user = member(c);
    const reviews = received(world.reviews, user, c.req.param("role") === "buyer" ? "buyer" : "seller");
    const shown = page(choose(reviews, given), given, ratingJson(world, user));
    return ok({ ...shown, sub_data: ratedUserJson(user, user.ratings) });
  });

  api.get("/feed/certified/rating/:id", { query: asked }, (c, given) => {
    const { world } = c.var;
    const store = named(c, world.stores, "Toko tidak ditemukan.");
    const reviews = world.reviews.filter((review) => review.store === store);
    return ok(page(choose(reviews, given), given, ratingJson(world, visitor(c))));
  });

  const review = {
    rate: whole,
    message: text,
    invoice_store_id: whole,
    image_path: optional(list(file)),
  };
  api.post("/rating-user/:role", { form: review }, (c, given) => {
    const { world } = c.var;
    const author = member(c);
    const isBuyer = c.req.param("role") === "buyer";
    const deal = dealsOf(world).find(({ part }) => part.id === given.invoice_store_id);
    // The author must be the deal's buyer or the store's owner, according to the role in the path.
    // Anyone else gets the same 404 as for an unknown id.
    if (!deal || (isBuyer ? deal.order.buyer : deal.part.store.owner) !== author) {
      return refuse(404, "Pesanan tidak ditemukan.");
    }
    if (!canStillRate(deal)) return refuse(422, "Ulasan tidak ditemukan atau sudah kadaluarsa.");
    // Each side can review a part once, so one part can carry two reviews, one from the buyer and
    // one from the owner.
    if (world.reviews.some(({ order, author: other }) => order === deal.part && other === author)) {
      return refuse(422, "Kamu sudah memberi ulasan untuk pesanan ini.");
    }
    if (given.rate < 1 || given.rate > 5) return refuse(422, "Pilih bintang 1 sampai 5.");
    const { store } = deal.part;
    const about = isBuyer ? store.owner : deal.order.buyer;
    world.reviews.push({
      id: world.reviews.length + 1,
      author,
      about,
      role: isBuyer ? "seller" : "buyer",
      order: deal.part,
      store: isBuyer ? store : undefined,
      rate: given.rate,
      message: given.message,
      photos: (given.image_path ?? []).map((photo) => keepUpload(world, photo)),
      at: Date.now(),
      helped: new Set(),
    });
    // The average is weighted by the old count and rounded to one decimal. A rating of 4.5 from 3
    // reviews and a new 4 give 17.5 / 4 = 4.375, stored as 4.4. The count may only rise after this
    // line, which still needs the old one.
    about.rating = Math.round(((about.rating * about.ratings + given.rate) / (about.ratings + 1)) * 10) / 10;
    about.ratings += 1;
    return ok(null, "Ulasan berhasil dikirim.");
  });

  api.post("/action/review/:id", { form: { action: oneOf("help") } }, (c) => {
    const user = member(c);
    const found = c.var.world.reviews.find(({ id }) => id === Number(c.req.param("id")));
    if (!found) return refuse(404, "Ulasan tidak ditemukan.");
    // The same action works as a switch: delete returns false if the user was not in the set, and
    // only then is the user added.
    if (!found.helped.delete(user)) found.helped.add(user);
    return ok();
  });

  api.get("/feed/review/history/:role", { query: { page: whole } }, (c, given) => {
    const { world } = c.var;
    const user = member(c);
    const isBuyer = c.req.param("role") === "buyer";
    const own = dealsOf(world)
      .filter(({ order, part }) => (isBuyer ? order.buyer : part.store.owner) === user && stateOf(part) === "finished")
      .sort((one, other) => (other.part.steps.at(-1)?.at ?? 0) - (one.part.steps.at(-1)?.at ?? 0));
    return ok(page(own, given, (deal) => ratedOrderJson(world, deal, user)).data);
  });
}
