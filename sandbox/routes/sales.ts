/*
 * Registers the calls with which a seller moves an order along, plus a list of shipping fees. An
 * order route loads the deal in the seller's role, checks its state, and refuses bad input with
 * status 422 before it writes to the deal's part. Shipping, handing over and cancelling end with
 * `moveOn`, while the three pickup routes share `sendCourier`, which stores a booking code and
 * leaves the state alone. That booking code later blocks a cancellation.
 */
import { type Api, type ApiCall, ok, refuse } from "../api";
import { byName, optional, text, whole } from "../contract";
import { checkState, dealFor } from "../deals";
import { isPickedUp, moveOn } from "../fulfilment";
import { accountQuestions } from "../records/order";
import { courierOfferJson } from "../records/shipping";
import { allCouriers } from "../world/couriers";

/** What a seller can do with an order: ship it, hand over a game account or item, or cancel it. */
export function saleRoutes(api: Api) {
  api.post("/sale/receipt/:id", { form: { courier: text, receipt_number: text } }, (c, given) => {
    const deal = dealFor(c, "seller");
    checkState(deal, "packing");
    const { part } = deal;
    const receipt = given.receipt_number.trim();
    if (!part.courier) return refuse(422, "Pesanan ini tidak dikirim lewat kurir.");
    // The number is trimmed first, and then needs at least six letters, digits, underscores or
    // hyphens: "JX-123" passes, "AB 1234" fails because of the space.
    if (!/^[\w-]{6,}$/.test(receipt)) return refuse(422, "Nomor resi tidak valid.");
    const sender = allCouriers(Date.now()).find(({ code }) => code === given.courier);
    if (!sender) return refuse(422, "Kurir tidak dikenal.");
    // `part.courier` stays as the order has it. Only a seller who shipped with a different courier
    // gets a separate `sender` on the part.
    if (sender.code !== part.courier.code) part.sender = sender;
    part.receiptNumber = receipt;
    moveOn(deal, "sending");
    return ok(null, "Nomor resi berhasil disimpan.");
  });

  api.post("/sale/request_pickup/:id", (c) => sendCourier(c, /^gosend/));
  api.post("/sale/deliveree_request_pickup/:id", (c) => sendCourier(c, /^deliveree/));
  // Without a pattern, `sendCourier` goes by the courier's `isBooked` instead of its code.
  api.post("/sale/kiriminaja_request_pickup/:id", (c) => sendCourier(c));

  const account = { trading_data: optional(byName(text)) };
  api.post("/sale/account-item/process/:id", { form: account }, (c, { trading_data: data }) => {
    const deal = dealFor(c, "seller");
    checkState(deal, "packing");
    const game = deal.part.items[0]?.product.game;
    if (!game) return refuse(422, "Produk ini bukan akun atau item game.");
    if (game.sells === "Akun") {
      // Finds the first question whose answer fails its pattern. A missing answer is tested as
      // empty text, so leaving out the whole form is handled like leaving every field blank.
      const open = accountQuestions.find(({ key, regex }) => !new RegExp(regex).test(data?.get(key) ?? ""));
      if (open) return refuse(422, `${open.label} belum diisi dengan benar.`);
      deal.part.account = data;
    }
    moveOn(deal, "arrived");
    return ok(null, "Pesanan berhasil dikirim ke pembeli.");
  });

  api.post("/sale/cancellation/:id", { form: { cancellation_reason: text } }, (c, given) => {
    const deal = dealFor(c, "seller");
    checkState(deal, "confirming", "packing");
    if (!given.cancellation_reason.trim()) return refuse(422, "Alasan pembatalan wajib diisi.");
    // An order can still be in "packing" after a pickup was booked, so the state check alone would
    // let this cancellation through.
    if (deal.part.bookingCode) return refuse(422, "Kurir sudah dipesan, jadi pesanan ini tidak bisa dibatalkan.");
    deal.part.reason = given.cancellation_reason;
    moveOn(deal, "declined");
    return ok(null, "Pesanan dibatalkan.");
  });

  // In this list, all couriers deliver everywhere, and charge double if origin and destination differ.
  api.get("/courier/shipping/fee", { query: { origin: whole, destination: whole, weight: whole } }, (_, given) =>
    ok(
      allCouriers(Date.now()).map((courier) => ({
        ...courierOfferJson(courier),
        price: given.origin === given.destination ? courier.price : courier.price * 2,
      })),
    ),
  );
}

/** Books a courier through the marketplace, and creates the booking code. */
function sendCourier(c: ApiCall, company?: RegExp) {
  const deal = dealFor(c, "seller");
  checkState(deal, "packing");
  const { part } = deal;
  const isRight = company ? company.test(part.courier?.code ?? "") : !!part.courier?.isBooked;
  if (!isRight || !isPickedUp(part)) return refuse(422, "Kurir pesanan ini tidak melayani pickup.");
  // Booking doesn't change the state, so this code is what stops a second request.
  if (part.bookingCode) return refuse(422, "Kurir sudah dipesan untuk pesanan ini.");
  // A courier code that starts with "gosend" and a part with id 12 give "GO-12".
  part.bookingCode = `${part.courier?.code.slice(0, 2).toUpperCase()}-${part.id}`;
  return ok(null, "Request pickup berhasil dikirim.");
}
