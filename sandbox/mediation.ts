import { isPlayed, moveOn, sharesOf } from "./fulfilment";
import type { People } from "./people";
import type { Staff } from "./staff";
import {
  addRemark,
  type Complaint,
  type ComplaintStage,
  complaintStages,
  deadlineOf,
  exchange,
  fullRefund,
  isDelivery,
  newComplaint,
  type Remark,
  toldWish,
  type Wish,
  wishOf,
} from "./world/complaints";
import { type Deal, dealsOf } from "./world/orders";
import type { User } from "./world/users";
import type { World } from "./world/world";

/**
 * Moves complaints on, and tells buyer and seller about it. A side that isn't a demo account acts by itself after a
 * while.
 */
export class Mediation {
  constructor(
    private readonly staff: Staff,
    private readonly people: People,
  ) {}

  /** Files a buyer's complaint, or changes what the buyer asks for. */
  file(deal: Deal, wish: Wish, about: Pick<Complaint, "photos" | "unboxingLink">) {
    const { part, order } = deal;
    const complaint = part.complaint;
    if (!complaint) {
      part.complaint = newComplaint(deal, wish, about);
      moveOn(deal, "complained");
    } else {
      complaint.change = wish;
      complaint.changedAt = Date.now();
      addRemark(complaint, order.buyer, `Komplain telah diproses ulang dengan data:${toldWish(wish)}`);
    }
    this.#tell(deal, part.store.owner, "complaint_detail", "Ada komplain dari pembeli yang perlu kamu tanggapi.");
    this.#awaitOthers(deal);
  }

  /** Moves the complaint to `stage`, or by default to the stage that follows when everybody agrees. */
  move(deal: Deal, stage: ComplaintStage | undefined = nextStage(deal)) {
    const { complaint, store } = deal.part;
    if (!complaint || !stage || complaint.stage === "ended") return;
    if (complaint.stage === "asked" && stage !== "ended") {
      // `change` stays, because the API still returns the changed wish with the order
      Object.assign(complaint, { wish: wishOf(complaint), agreedAt: Date.now() });
      addRemark(complaint, undefined, "Penjual telah menyepakati pengajuan komplain.");
    }
    const parcel = { courier: "Lintas Ekspres", receiptNumber: `RT${complaint.id}`, sentAt: Date.now() };
    if (stage === "returning" || stage === "returned") complaint.returned ??= parcel;
    if (stage === "replacing" || stage === "replaced")
      complaint.replacement ??= { ...parcel, receiptNumber: `GN${complaint.id}` };
    if (stage === "returned") complaint.returned!.arrivedAt = Date.now();
    if (stage === "replaced") complaint.replacement!.arrivedAt = Date.now();
    Object.assign(complaint, { stage, changedAt: Date.now() });
    if (stage === "ended") {
      addRemark(complaint, undefined, "-", { type: "end" });
      moveOn(deal, "finished");
    }
    const category = stage === "fined" || stage === "toReturn" ? "recomplain_approve" : "complaint_detail";
    const { buyer, seller } = sharesOf(deal.part);
    this.#tell(deal, deal.order.buyer, category, stage === "ended" && buyer ? paid : news[stage]);
    this.#tell(deal, store.owner, category, stage === "ended" && seller ? paid : news[stage]);
    this.#awaitOthers(deal);
  }

  /** The seller has paid the fine: the buyer can now send the goods back. */
  receiveFine(deal: Deal) {
    this.people.notify(deal.part.store.owner, {
      title: "Pembayaran Denda Berhasil",
      body: "Denda sudah kami terima.",
      data: { category: "new_payment_charge_seller", invoice_id: deal.part.id },
    });
    if (deal.part.complaint?.stage === "fined") this.move(deal, "toReturn");
  }

  /** Withdraws the complaint. The order ends as if there had been no complaint. */
  withdraw(deal: Deal) {
    if (deal.part.complaint) deal.part.complaint.isWithdrawn = true;
    this.move(deal, "ended");
  }

  /**
   * Ends every wait after three days, as if the next step had been taken. But a buyer who hasn't sent the goods back
   * keeps them, and the complaint is withdrawn.
   */
  passDeadlines(world: World) {
    for (const deal of dealsOf(world)) {
      const { complaint } = deal.part;
      if (!complaint || complaint.stage === "ended" || deadlineOf(complaint) > Date.now()) continue;
      if (complaint.stage === "toReturn") this.withdraw(deal);
      else this.move(deal);
    }
  }

  askForHelp(deal: Deal, user: User) {
    const { complaint } = deal.part;
    if (!complaint) return;
    complaint.isHelpAsked = true;
    const side = user === deal.order.buyer ? "Pembeli" : "Penjual";
    addRemark(complaint, undefined, `${side} meminta bantuan admin untuk menyelesaikan solusi terhadap komplain`);
    this.staff.soon(() => {
      if (complaint.stage !== "asked") return;
      this.say(
        deal,
        undefined,
        "Halo, kami sudah memeriksa bukti dari kedua pihak. Solusi dari pembeli kami setujui ya.",
      );
      this.move(deal);
    });
  }

  /**
   * Adds a message to the complaint. A demo account gets an answer after a while, unless the other side is a demo
   * account, too.
   */
  say(deal: Deal, author: User | undefined, text: string, about: Partial<Remark> = {}): Remark {
    const { complaint, store } = deal.part;
    if (!complaint) throw new TypeError("Nobody has complained");
    const remark = addRemark(complaint, author, text, about);
    const others = [deal.order.buyer, store.owner].filter((user) => user !== author);
    for (const user of others) this.#tell(deal, user, "complaint_loader", remark.text);
    const [other] = others;
    if (author && other && !isPlayed(other) && isPlayed(author)) {
      this.people.later(() => {
        if (complaint.stage !== "ended") this.say(deal, other, answers[complaint.talk.length % answers.length]!);
      });
    }
    return remark;
  }

  #awaitOthers(deal: Deal) {
    const { complaint } = deal.part;
    if (!complaint || complaint.stage === "ended") return;
    const { stage, changedAt } = complaint;
    const turn = isDelivery(complaint) ? undefined : complaintStages[stage];
    if (turn && isPlayed(turn === "buyer" ? deal.order.buyer : deal.part.store.owner)) return;
    this.staff.soon(() => {
      if (complaint.stage === stage && complaint.changedAt === changedAt) this.move(deal);
    });
  }

  #tell({ order, part }: Deal, user: User, category: string, body: string) {
    const role = user === order.buyer ? "buyer" : "seller";
    this.people.notify(user, { title: "Komplain", body, data: { category, role, invoice_id: part.id } });
  }
}

const news: Readonly<Record<ComplaintStage, string>> = {
  asked: "Ada komplain baru.",
  fined: "Penjual menyetujui pengembalian barang.",
  toReturn: "Barang siap dikirim kembali ke penjual.",
  returning: "Barang retur sedang dalam perjalanan.",
  returned: "Barang retur sudah sampai di penjual.",
  toReplace: "Penjual sedang menyiapkan barang pengganti.",
  replacing: "Barang pengganti sedang dalam perjalanan.",
  replaced: "Barang pengganti sudah sampai.",
  ended: "Komplain telah diselesaikan.",
};
const paid = "Komplain selesai. Dananya sudah masuk ke saldo kamu.";
const answers = [
  "Halo kak, mohon maaf atas kendalanya. Kami cek dulu ya.",
  "Baik kak, boleh kirim foto bagian yang bermasalah?",
  "Terima kasih infonya kak. Kami ikuti solusi yang paling adil ya.",
];

/** Returns the stage that follows when nobody objects, or undefined after the last stage. */
function nextStage({ part }: Deal): ComplaintStage | undefined {
  const { complaint, store } = part;
  if (!complaint) return undefined;
  const { solution } = wishOf(complaint);
  if (complaint.stage === "asked") {
    if (solution !== fullRefund && solution !== exchange) return "ended";
    return store.isCertified ? "toReturn" : "fined";
  }
  if (complaint.stage === "returned") return solution === exchange ? "toReplace" : "ended";
  return usual[complaint.stage];
}
const usual: Partial<Record<ComplaintStage, ComplaintStage>> = {
  fined: "toReturn",
  toReturn: "returning",
  returning: "returned",
  toReplace: "replacing",
  replacing: "replaced",
  replaced: "ended",
};
