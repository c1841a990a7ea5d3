/*
 * Turns an account status into the Indonesian texts and colours of the status page. A status name
 * first selects a look, and the same name then decides which message goes with it. The counters
 * are built separately from the limits and counts, whatever the status name is. Nothing is kept
 * between calls, so both exported functions can be called in any order.
 */
import { parseDateOrNow } from "@/core/clock";
import type { AccountStatus } from "@/modules/profile/profile.model";
import { formatDate } from "@/ui/format/dates";

const until = (text: string) => `${formatDate(parseDateOrNow(text), "longTime")} WIB`;

const looks = {
  Suspended: { title: "Akun Kamu Telah Kami Suspend", color: "#f64358", side: "#fbacb6" },
  Warning: { title: "Akun Kamu Terkunci", color: "#f89017", side: "#fcce9a" },
};
const safe = { title: "Akun Kamu Aman", color: "#21a99f", side: "#b5e4e0" };

/**
 * Returns the title, colours and message for an account's status. The message is null for a suspended account: the page
 * shows a text with links instead.
 */
export function standingOf(status: AccountStatus) {
  // Only the exact names "Suspended" and "Warning" have a look of their own. A missing name
  // becomes "", which gets the safe look, as does "warning" in lowercase.
  const name = status.status ?? "";
  const look = name === "Suspended" || name === "Warning" ? looks[name] : safe;
  return { ...look, message: messageOf(status) };
}

/**
 * Uses the same two names as standingOf, so a new status needs a branch in both.
 */
function messageOf({ status, ...account }: AccountStatus): string | null {
  if (status === "Suspended") return null;
  if (status !== "Warning") return "Tetap patuhi aturan dan ketentuan yang berlaku di Velunda ya!";
  const locked = "Kamu tidak dapat melakukan aktifitas di Velunda sampai dengan";
  const { cancelOrderUntil, cancelOrderCount, ducktapeUntil, ducktapeCount } = account;
  // The cancellation lock is checked first and hides a discussion lock when both dates are set. An
  // empty date is falsy and counts as not set, so it never reaches the date parser. A missing
  // count reads as "0x".
  if (cancelOrderUntil)
    return `${locked} ${until(cancelOrderUntil)} karena telah membatalkan pesanan sebanyak ${cancelOrderCount ?? 0}x.`;
  if (ducktapeUntil)
    return `${locked} ${until(ducktapeUntil)} karena telah melanggar diskusi sebanyak ${ducktapeCount ?? 0}x.`;
  return locked;
}

/** Returns the counters of the page, such as the cancelled orders, each with its limit and an explanation. */
export function countersOf(account: AccountStatus) {
  // The status page pairs icons with these counters by position, so a change of order here needs
  // the same change there.
  const { cancelOrderLimit, cancelOrderUntil, ducktapeCountLimit } = account;
  const lock = cancelOrderUntil ? until(cancelOrderUntil) : "periode yang ditentukan.";
  return [
    {
      title: "Pesanan Batal",
      count: account.cancelOrderCount,
      limit: cancelOrderLimit,
      text: `Max. ${cancelOrderLimit ?? "-"} pesanan batal agar akun tetap aktif, jika sudah mencapai batas maka akun kamu akan dikunci selama ${lock}`,
    },
    {
      title: "Melanggar Diskusi",
      count: account.ducktapeCount,
      limit: ducktapeCountLimit,
      text: `Max. ${ducktapeCountLimit ?? "-"} melanggar Terms & Condition yang berlaku, jika sudah mencapai batas maka akun kamu akan dikunci selama periode yang ditentukan.`,
    },
    {
      title: "Bid and Run",
      count: account.bidAndRunCount,
      limit: account.bidAndRunLimit,
      text: account.bidAndRunWording ?? "",
    },
  ];
}
