/*
 * Checks each request about a complaint and passes the accepted ones to `c.var.mediation`, which
 * files, moves, withdraws or ends the complaint. Most routes begin with `complained`, which finds
 * an open complaint and makes sure that the member is a party to it, and then with `checkStage`,
 * which refuses steps that come too early or too late. The complaint hangs on the parcel of a
 * deal, so the routes share it as live state. Some paths carry the id of the order and others that
 * of the complaint, which `complained` must be told.
 */
import { type Api, type ApiCall, member, ok, Refusal, refuse } from "../api";
import { byName, file, flag, list, object, oneOf, optional, text, whole } from "../contract";
import { checkState, dealFor } from "../deals";
import { consignFee } from "../fulfilment";
import { placeOrder } from "../ledger";
import { chargeJson, finedPieces, lineNumber, remarkJson } from "../records/complaint";
import { orderDetail } from "../records/order";
import { offeredMethods } from "../records/payment";
import { productDetail } from "../records/product";
import { userJson } from "../records/user";
import { keepUpload } from "../uploads";
import {
  type Complaint,
  complaintTypes,
  exchange,
  finePerPiece,
  isAboutDelivery,
  priceReduction,
} from "../world/complaints";
import { allCouriers } from "../world/couriers";
import { type Deal, dealsOf, stateOf } from "../world/orders";
import { paymentMethods } from "../world/paymentMethods";

/** Complaints about orders: the buyer's wish, the seller's answer, the return of the goods, the fine and the chat. */
export function complaintRoutes(api: Api) {
  api.get("/complaint/list/data/get", { query: { type: optional(oneOf("delivery", "solution")) } }, (c, { type }) => {
    member(c);
    return ok(complaintTypes.filter((one) => !type || one.type === type));
  });

  api.get("/complaint/buy/:id", (c) => shown(c, "buyer"));
  api.get("/complaint/sale/:id", (c) => shown(c, "seller"));

  const filing = {
    solution: whole,
    reason: text,
    unboxing_link: text,
    complaints: list(object({ order_id: whole, qty: whole, price_reduction: optional(whole) })),
    images: optional(byName(file)),
  };
  // Files a first complaint or changes an open one. All refusals come before the first upload is
  // kept, so a refused request leaves nothing behind.
  api.post("/complaint/request/:id", { form: filing }, (c, given) => {
    const { user: _, ...deal } = dealFor(c, "buyer");
    checkState(deal, "sending", "arrived", "complained");
    const { part } = deal;
    // Read before `mediation.file`, because afterwards a first complaint would look like a change.
    const isChange = stateOf(part) === "complained";
    const type = complaintTypes.find(({ id }) => id === given.solution);
    const isUnderway = stateOf(part) === "sending";
    // a delivery problem can be reported while the parcel is on its way, or later if the complaint began with such a
    // problem
    const fits = type?.type === "delivery" ? isUnderway || isAboutDelivery(part.complaint) : !isUnderway;
    // For example, a refund for a parcel in state "sending" doesn't fit, but it does once a
    // delivery problem has been filed, since the state is then "complained". An unknown solution
    // has no `type` and is refused here too.
    if (!type || !fits || (type.id === exchange && !part.store.isCertified)) {
      return refuse(422, "Solusi ini tidak tersedia untuk pesananmu.");
    }
    if (!given.reason.trim()) return refuse(422, "Alasan komplain wajib diisi.");
    if (part.complaint?.agreedAt) return refuse(422, "Solusi sudah disetujui penjual dan tidak bisa diganti lagi.");
    // Inside this callback a problem has to be thrown: a returned refusal would just become one of
    // the lines.
    const lines = given.complaints.map(({ order_id: id, qty: quantity, price_reduction: reduction = 0 }) => {
      const item = part.items.find((one) => lineNumber(deal, one) === id);
      if (!item || quantity < 1 || quantity > item.quantity)
        throw new Refusal(422, "Jumlah barang tidak sesuai pesanan.");
      // A reduction sent along with another solution is dropped, not refused.
      if (type.id !== priceReduction) return { item, quantity, reduction: 0 };
      // The limit holds for each line by itself: an item priced 50_000 allows from 1 up to 50_000
      // less `consignFee`.
      if (reduction < 1 || reduction > item.price - consignFee) {
        throw new Refusal(422, `Pengurangan harga untuk ${item.product.title} tidak sesuai.`);
      }
      return { item, quantity, reduction };
    });
    if (!lines.length) return refuse(422, "Pilih barang yang bermasalah dulu ya.");
    const photos = [...(given.images?.values() ?? [])].map((photo) => keepUpload(c.var.world, photo));
    const wish = { solution: type.id, reason: given.reason, lines };
    c.var.mediation.file(deal, wish, { photos, unboxingLink: given.unboxing_link });
    return ok(null, isChange ? "Perubahan solusi berhasil diajukan." : "Komplain berhasil diajukan.");
  });

  api.post("/complaint/cancel/:id", { form: { reason: text } }, (c) => {
    const { deal, complaint } = complained(c, "buyer");
    // In these stages the buyer still has the goods. "ended" needs no mention, as `complained` has
    // already refused it.
    if (!["asked", "fined", "toReturn"].includes(complaint.stage)) {
      return refuse(422, "Komplain tidak bisa dibatalkan karena barangnya sudah dikirim kembali.");
    }
    c.var.mediation.withdraw(deal);
    return ok(null, "Komplain berhasil dibatalkan.");
  });
  api.post("/complaint/admin/:id", (c) => {
    // Without a role, both the buyer and the seller may ask, but only once per complaint.
    const { deal, complaint } = complained(c);
    if (complaint.isHelpAsked) return refuse(422, "Bantuan admin sudah pernah diminta.");
    c.var.mediation.askForHelp(deal, member(c));
    return ok(null, "Permintaan bantuan admin berhasil dikirim.");
  });
  api.post("/complaint/approved/:id", (c) => {
    const { deal, complaint } = complained(c, "seller");
    checkStage(complaint, "asked");
    // Without a stage, `move` itself picks what follows, which depends on the solution.
    c.var.mediation.move(deal);
    return ok(null, "Solusi berhasil disetujui.");
  });
  api.post("/complaint/completed/:id", (c) => {
    const { deal, complaint } = complained(c, "seller");
    // A changed solution takes precedence over the first wish. A price reduction involves no
    // return, so the seller can end it straight from "asked", while other solutions must have
    // reached "returned".
    const isReduction = (complaint.change ?? complaint.wish).solution === priceReduction;
    checkStage(complaint, isReduction ? "asked" : "returned");
    c.var.mediation.move(deal, "ended");
    return ok(null, "Komplain berhasil diselesaikan.");
  });
  api.post("/complaint/confirm-replacement/:id", (c) => {
    const { deal, complaint } = complained(c, "buyer", "complaint");
    // the parcel may arrive before the courier reports its arrival
    checkStage(complaint, "replacing", "replaced");
    c.var.mediation.move(deal, "ended");
    return ok(null, "Komplain berhasil diselesaikan.");
  });

  // The buyer sends the goods back. The first path is for certified stores, which pay no fine, the second for all
  // others.
  const receipt = { courier: optional(text), receipt_number: optional(text), trading_data: optional(byName(text)) };
  api.post("/complaint/input-receipt/:id", { form: receipt }, sendBack);
  api.post("/complaint/receipt/charges/:id", { form: receipt }, sendBack);

  // Open to both sides and also to ended complaints, since it doesn't go through `complained`.
  api.get("/complaint/show/charges/:id", (c) => ok(chargeJson(dealFor(c))));
  api.get("/complaint/payment/charges/:id", (c) => {
    const { deal } = complained(c, "seller", "complaint");
    const user = member(c);
    const { product } = deal.part.items[0]!;
    const { world } = c.var;
    // The goods come back to the seller, who therefore needs an address. Game accounts are
    // returned without one.
    const hasAddress = [...world.addresses.values()].some((address) => address.user === user);
    if (!product.game && !hasAddress) return refuse(400, "Tambahkan alamat pengembalian dulu ya.", "ECA-402");
    return ok({
      user: userJson(world, user),
      product: { ...productDetail(world, product, user), type: product.game ? "account_item" : "product" },
      shipping_method: [],
      wooden_packing_fee: 0,
      ...offeredMethods(world, user),
    });
  });
  const fine = { payment_method: text, is_using_balance: flag, address: text };
  api.post("/complaint/payment/charges/:id", { form: fine }, (c, given) => {
    const { deal, complaint } = complained(c, "seller", "complaint");
    const { world, bank, mediation } = c.var;
    // The seller is the buyer of this order, because the fine is what is being paid for.
    const buyer = member(c);
    checkStage(complaint, "fined");
    const method = paymentMethods.find(({ code }) => code === given.payment_method);
    if (!method) return refuse(422, "Pilih metode pembayaran dulu ya.");
    // The address arrives as text. Anything that isn't the id of a known address gives
    // `undefined`, which is refused below unless the deal is about a game.
    const address = world.addresses.get(Number(given.address));
    const isGame = deal.part.items.some(({ product }) => product.game);
    if (!isGame && address?.user !== buyer) return refuse(422, "Pilih alamat pengembalian dulu ya.");
    // The fine grows with the number of pieces: three fined pieces cost three times
    // `finePerPiece`.
    const fined = { deal, address, amount: finePerPiece * finedPieces(complaint) };
    complaint.fine = placeOrder(world, {
      kind: "complaint_charge",
      buyer,
      parcels: [],
      fined,
      method,
      usesWallet: given.is_using_balance,
    });
    // Built before `receiveFine` moves the complaint on, so the answer describes the fine at the
    // moment of payment.
    const answer = ok(chargeJson(deal), "Pembayaran denda berhasil dibuat.");
    // A fine paid in full from the wallet counts at once. Otherwise the complaint stays "fined"
    // until the transfer arrives.
    if (complaint.fine.status === "paid") mediation.receiveFine(deal);
    else bank.awaitTransfer(complaint.fine);
    return answer;
  });

  const remark = {
    message: text,
    type: oneOf("text", "image", "video"),
    reply_id: optional(whole),
    media_width: optional(whole),
    media_height: optional(whole),
    multifile: optional(file),
    thumbnail: optional(file),
  };
  api.post("/complaint/:id", { form: remark }, (c, given) => {
    const { deal, complaint } = complained(c);
    const keep = (sent?: File) => sent && keepUpload(c.var.world, sent);
    // Only a text message needs words. An image or a video may come without a caption, but not
    // without its file.
    if (given.type === "text" && !given.message.trim()) return refuse(422, "Tulis pesanmu dulu ya.");
    if (given.type !== "text" && !given.multifile) return refuse(422, "Pilih berkasnya dulu ya.");
    // An unknown `reply_id` just gives a message that replies to nothing. `isCensored` is set by
    // an email address or by a number that starts with 08 and has at least ten digits in a row:
    // nine don't count.
    const said = c.var.mediation.say(deal, member(c), given.message, {
      type: given.type,
      media: keep(given.multifile),
      thumbnail: keep(given.thumbnail),
      replied: complaint.talk.find(({ id }) => id === given.reply_id),
      isCensored: /\b08\d{8,}\b|\S+@\S+\.\S+/.test(given.message),
    });
    return ok(remarkJson(deal)(said), "Pesan berhasil dikirim.");
  });
}

/**
 * Shows the order and the chat to one side. Unlike `complained`, it also accepts a complaint that
 * has ended.
 */
function shown(c: ApiCall, role: "buyer" | "seller") {
  const { user, ...deal } = dealFor(c, role);
  const { complaint } = deal.part;
  if (!complaint) return refuse(404, "Komplain tidak ditemukan.");
  // Must come before the flags below are read, so that the member who is looking counts as having
  // seen the complaint.
  deal.part.seenBy.add(user);
  // The chat is returned in reverse order. `map` has made a new array by then, so `complaint.talk`
  // keeps its own order.
  return ok({
    st_view_buyer: Number(deal.part.seenBy.has(deal.order.buyer)),
    st_view_seller: Number(deal.part.seenBy.has(deal.part.store.owner)),
    complaint: orderDetail(c.var.world, deal, user),
    data: complaint.talk.map(remarkJson(deal)).reverse(),
  });
}

/**
 * Returns the open complaint with the id in the path. `by` says whether this is the id of the order or of the
 * complaint.
 */
function complained(c: ApiCall, role?: "buyer" | "seller", by: "order" | "complaint" = "order") {
  const user = member(c);
  const number = Number(c.req.param("id"));
  // An id that isn't a number becomes `NaN`, which equals nothing, and so ends in the 404 below.
  const deal = dealsOf(c.var.world).find(
    ({ part }) => part.complaint && (by === "order" ? part.id : part.complaint.id) === number,
  );
  const sides = { buyer: deal?.order.buyer, seller: deal?.part.store.owner };
  // With a role only that side passes, without one either side does. Outsiders get the same answer
  // as for a complaint that doesn't exist.
  if (!deal?.part.complaint || !(role ? [sides[role]] : Object.values(sides)).includes(user)) {
    throw new Refusal(404, "Komplain tidak ditemukan.");
  }
  // Comes after the check of the sides, so only the two parties learn that the complaint has
  // ended.
  if (deal.part.complaint.stage === "ended") throw new Refusal(422, "Komplain ini sudah selesai.");
  return { deal, complaint: deal.part.complaint };
}

/**
 * Guards against acting on an outdated screen, for instance when the other side has moved the
 * complaint meanwhile.
 */
function checkStage({ stage }: Complaint, ...wanted: Complaint["stage"][]) {
  if (!wanted.includes(stage)) throw new Refusal(422, "Komplain ini baru saja berubah. Cek lagi ya.");
}

interface Receipt {
  courier?: string;
  receipt_number?: string;
  trading_data?: ReadonlyMap<string, string>;
}
/**
 * Takes the return from the stage "toReturn". The empty default for the number makes a missing one
 * fail the pattern below, where `trim` would otherwise throw.
 */
function sendBack(c: ApiCall, { courier, receipt_number: number = "", trading_data: account }: Receipt) {
  const { deal, complaint } = complained(c, "buyer", "complaint");
  checkStage(complaint, "toReturn");
  // Nothing is shipped for a game, so the stage "returning" is skipped. Account data that the
  // buyer sends replaces what the parcel held.
  if (isGameDeal(deal)) {
    if (account) deal.part.account = account;
    c.var.mediation.move(deal, "returned");
    return ok(null, "Retur berhasil dikonfirmasi.");
  }
  const sender = allCouriers(Date.now()).find(({ code }) => code === courier);
  if (!sender) return refuse(422, "Kurir tidak dikenal.");
  // After trimming, at least six letters, digits, underscores or hyphens are needed: "AB-12" is
  // refused, "AB-123" passes.
  if (!/^[\w-]{6,}$/.test(number.trim())) return refuse(422, "Nomor resi tidak valid.");
  // Stored before the move, so that the receipt is there when the complaint enters "returning".
  complaint.returned = { courier: sender.name, receiptNumber: number.trim(), sentAt: Date.now() };
  c.var.mediation.move(deal, "returning");
  return ok(null, "Nomor resi berhasil disimpan.");
}
/**
 * One game product among the items is enough to treat the whole deal as a game deal.
 */
const isGameDeal = ({ part }: Deal) => part.items.some(({ product }) => product.game);
