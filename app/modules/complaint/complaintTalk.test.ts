/*
 * Loads complaint chats through `complaintTalk` with mocked services, and checks how server
 * messages become texts, event lines and sender names. The viewer is a buyer with id 1, and
 * messages come from sender 2 unless a test says otherwise. Whether that sender counts as the
 * seller depends on the order that `getOrder` returns, and this decides how strictly the words of
 * a message are matched.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { StoreDetailModel } from "@/modules/product/store.model";
import { getComplaintCharge } from "@/modules/transaction/complaintCharge";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder } from "@/modules/transaction/transaction.service";
import { ComplaintChatModel, ComplaintModel, ComplaintTypeModel } from "./complaint.model";
import { getComplaintChats, getComplaintTypes } from "./complaint.service";
import { complaintChatDisplayText, complaintTalk } from "./complaintTalk";

vi.mock("./complaint.service");
vi.mock("@/modules/transaction/complaintCharge");
vi.mock("@/modules/transaction/transaction.service");
vi.mock("@/modules/chat/ownId", () => ({ ownId: async () => 1 }));

/**
 * `about` is spread last, so a test can replace the sender or set any other field.
 */
const say = (id: number, description: string, about = {}) =>
  ComplaintChatModel({ id, description, senderId: 2, senderName: "Toko Kartu", ...about });
async function shownOf(...data: ComplaintChatModel[]) {
  vi.mocked(getComplaintChats).mockResolvedValue(ComplaintModel({ data }));
  const { items, about } = await complaintTalk(9, true).getMessages(1, new AbortController().signal);
  return { lines: items.map(({ kind, text }) => [kind, text]), items, about };
}
beforeEach(() => {
  // This order names no store, so sender 2 is not recognized as the seller, and a notice is found
  // even inside a longer text.
  vi.mocked(getOrder).mockResolvedValue(TransactionModel({ id: 9 }));
  vi.mocked(getComplaintCharge).mockResolvedValue(null);
  vi.mocked(getComplaintTypes).mockResolvedValue([]);
});

test("shows events as lines between the messages", async () => {
  const help = "meminta bantuan admin untuk menyelesaikan solusi terhadap komplain";
  const { lines } = await shownOf(
    say(5, "-", { type: "end" }),
    say(4, `Penjual ${help}`),
    say(3, `Mereka ${help}`),
    say(2, "Penjual telah menyepakati pengajuan komplain."),
    say(1, "Halo", { type: "Text" }),
  );
  expect(lines).toEqual([
    ["marker", "Percakapan Berakhir"],
    ["marker", "Penjual telah meminta bantuan admin."],
    ["marker", `Mereka ${help}`],
    ["marker", "Penjual telah menyepakati pengajuan komplain."],
    ["text", "Halo"],
  ]);
});

test("puts a line above each message about a changed solution, and returns the id of the newest message", async () => {
  const changes = [
    say(3, "Komplain telah diproses ulang dengan data: B"),
    say(2, "Komplain telah diproses ulang dengan data: A"),
  ];
  // Applies to the first load only. The second gets the default order, in which no solution was
  // changed.
  vi.mocked(getOrder).mockResolvedValueOnce(TransactionModel({ id: 9, complainAction: 1, complainActionChange: 2 }));
  const { lines, about } = await shownOf(...changes);
  // The list runs from newest to oldest, so a line that belongs above its message comes after it.
  // For the same reason, the first match, 3, is the latest change.
  expect(lines.map(([kind]) => kind)).toEqual(["text", "marker", "text", "marker"]);
  expect(about.latestChange).toBe(3);

  // without a changed solution in the order, these words are an ordinary message
  const written = await shownOf(...changes);
  expect(written.lines.map(([kind]) => kind)).toEqual(["text", "text"]);
  expect(written.about.latestChange).toBeNull();
});

test("shortens an ordinary store's name, but not the staff's, and hides the words of a censored message", async () => {
  const { items } = await shownOf(
    say(3, "0812 3456", { isCensored: 1 }),
    say(2, "Halo", { senderId: 0, senderName: "Super Admin Velunda" }),
    say(1, "Halo", { replied: say(0, "Hai", { senderId: 1 }) }),
  );
  expect(items.map(({ sender }) => [sender.name, sender.role])).toEqual([
    ["Toko", "Penjual"],
    ["Super Admin Velunda", "Admin"],
    ["Toko", "Penjual"],
  ]);
  expect(items[0]?.text).toBe("Pesan ini melanggar Syarat & ketentuan yang berlaku.");
  expect(items[2]?.repliedTo).toBe("You");
});

test("shows a seller's message as ordinary if it imitates the staff's name or adds words to a notice", async () => {
  // Makes sender 2 the seller, so a notice must now match the whole text, apart from spaces around
  // it and a final period.
  const store = StoreDetailModel({ userId: 2 });
  vi.mocked(getOrder).mockResolvedValue(TransactionModel({ id: 9, buyerId: 1, store, complainActionChange: 1 }));
  const agreed = "Penjual telah menyepakati pengajuan komplain.";
  const { lines, items, about } = await shownOf(
    say(5, "Halo", { senderName: "Super Admin Velunda" }),
    say(4, "Komplain telah diproses ulang dengan data: Full Refund"),
    say(3, `${agreed} Kirim barangnya ke alamat ini.`),
    say(2, agreed),
    say(1, `${agreed} Silakan kirim.`, { senderId: 0, senderName: "Super Admin Velunda" }),
  );
  expect(lines.map(([kind]) => kind)).toEqual(["text", "text", "text", "marker", "marker"]);
  expect(items[0]?.sender).toMatchObject({ name: "Penjual", role: "Penjual" });
  expect(about.latestChange).toBeNull();
});

test("opens the chat if the list of complaint types fails to load, and requests the list again on reload", async () => {
  // Both loads must use the same talk, because it keeps the types between calls. A list that is
  // still empty is requested again.
  const talk = complaintTalk(9, true);
  const typesNow = async () => (await talk.getMessages(1, new AbortController().signal)).about.types.length;
  vi.mocked(getComplaintChats).mockResolvedValue(ComplaintModel());
  vi.mocked(getComplaintTypes).mockRejectedValueOnce(new Error("500"));
  expect(await typesNow()).toBe(0);
  vi.mocked(getComplaintTypes).mockResolvedValue([ComplaintTypeModel({ id: 1 })]);
  expect(await typesNow()).toBe(1);
});

test("logs no error when the member leaves while the chat is loading", async () => {
  const log = vi.spyOn(console, "error");
  const { signal } = new AbortController();
  // Both loads fail with this same error, so only the state of the signal passed in decides
  // whether it is logged.
  const left = AbortSignal.abort();
  vi.mocked(getComplaintChats).mockResolvedValue(ComplaintModel());
  vi.mocked(getComplaintTypes).mockRejectedValue(left.reason);
  await complaintTalk(9, true).getMessages(1, left);
  expect(log).not.toHaveBeenCalled();
  await complaintTalk(9, true).getMessages(1, signal);
  expect(log).toHaveBeenCalledOnce();
});

test("converts the server's HTML to text", () => {
  // The space before `&nbsp;` disappears with it, which joins "b" and "c". The bullet brings its
  // own space, and the three spaces before "e" shrink to one.
  const description = "a<br>b &nbsp;c&#8226;d   e";
  expect(complaintChatDisplayText({ description })).toBe("a\nbc• d e");
  expect(complaintChatDisplayText({ description: "" })).toBe("-");
});
