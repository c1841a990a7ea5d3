/*
 * Shows the movements of a member's wallet, pays out its balance and keeps its bank accounts. The
 * handlers share the wallet of the member who calls. A withdrawal needs one of the saved accounts
 * and a proof, and becomes a movement that the history and the detail call then show.
 */
import { type Api, type ApiCall, member, named, ok, page, refuse } from "../api";
import { oneOf, optional, paging, text, whole } from "../contract";
import { timeText } from "../world/time";
import { type BankAccount, banks, type Movement, moveMoney, withdrawalOf } from "../world/wallets";
import { proof, requireProof } from "./pin";

/**
 * The lowest balance that can be withdrawn. Exactly 20,000 is enough; 19,999 is refused.
 */
const least = 20_000;

/** The wallet's history, withdrawals and bank accounts. */
export function walletRoutes(api: Api) {
  const history = { ...paging, filter: oneOf("all", "sale", "refund", "event") };
  api.get("/profile/balance/history", { query: history }, (c, { filter, ...asked }) => {
    // Movements in the group "other" match no filter that can be asked for, so they appear only
    // under "all".
    const shown = member(c).wallet.movements.filter((movement) => filter === "all" || groupOf(movement) === filter);
    return ok(page(shown, asked, movementJson));
  });

  api.get("/profile/withdraw/detail/:id", (c) =>
    ok(movementJson(named(c, movementsOf(c), "Penarikan ini tidak ditemukan."))),
  );

  api.post("/profile/withdraw/process", { form: { ...proof, account_id: whole } }, (c, { account_id, ...given }) => {
    const user = member(c);
    const account = user.wallet.accounts.find(({ id }) => id === account_id);
    if (!account) return refuse(422, "Rekening ini sudah dihapus. Pilih rekening lain ya.");
    // Must come before the money moves. Nothing is returned from it here, so a missing proof has
    // to end the call by throwing.
    requireProof(c, user, given);
    if (user.balance < least) return refuse(422, "Saldo kamu belum cukup untuk ditarik.");
    // A withdrawal takes the whole balance: 75,000 becomes a movement of -75,000.
    moveMoney(user, { ...withdrawalOf(account, Date.now()), amount: -user.balance });
    // Relies on `moveMoney` putting the new movement first in the list.
    c.var.bank.awaitPayout(user.wallet.movements[0]?.withdrawal);
    return ok(null, "Penarikan saldo sedang diproses.");
  });

  api.get("/profile/bank", (c) => ok(member(c).wallet.accounts.map(accountJson)));

  const account = { account_bank_code: text, account_bank_name: text, account_number: text, account_name: text };
  api.post("/profile/bank", { form: account }, (c, given) => {
    const { accounts } = member(c).wallet;
    const bank = banks.find(({ code }) => code === given.account_bank_code);
    // The code and the name must belong to the same bank, because only the name is stored with the
    // account.
    if (!bank || bank.name !== given.account_bank_name) return refuse(422, "Bank ini tidak dikenal.");
    if (!/^\d{8,20}$/.test(given.account_number)) return refuse(422, "Nomor rekening harus 8 sampai 20 angka.");
    if (accounts.length >= 3) return refuse(422, "Rekening kamu sudah tiga. Hapus salah satu dulu ya.");
    if (accounts.some(({ number }) => number === given.account_number))
      return refuse(422, "Rekening ini sudah terdaftar.");
    // Starts from the member's id, so member 7 gets 71 for the first account and 72 for the next.
    // Including the present ids keeps the new one different from them.
    const id = Math.max(member(c).id * 10, ...accounts.map((other) => other.id)) + 1;
    accounts.push({ id, bank: bank.name, number: given.account_number, holder: given.account_name });
    return ok(null, "Rekening berhasil ditambahkan.");
  });

  api.delete("/profile/bank/:id", (c) => {
    const { wallet } = member(c);
    const left = wallet.accounts.filter(({ id }) => id !== Number(c.req.param("id")));
    // If nothing was filtered out, the member has no account with this id.
    if (left.length === wallet.accounts.length) return refuse(404, "Rekening ini sudah dihapus.");
    wallet.accounts = left;
    return ok(null, "Rekening berhasil dihapus.");
  });

  api.get("/ref_bank", { query: { paginate: optional(whole) } }, (_, asked) => ok(page(banks, asked, (bank) => bank)));
}

/**
 * Holds only the caller's movements, so the id of another member's movement isn't found.
 */
const movementsOf = (c: ApiCall) => new Map(member(c).wallet.movements.map((movement) => [movement.id, movement]));

/**
 * The event mark is checked first and wins over the type, so an event of type `success` isn't a
 * sale.
 */
function groupOf({ type, isEvent }: Movement) {
  if (isEvent) return "event";
  if (type === "success") return "sale";
  return ["full_refund", "price_reduction", "cancel", "balance_refund"].includes(type) ? "refund" : "other";
}

/**
 * The sign decides the column: -75,000 gives a debit of "75000.00" and no credit. Movements
 * without a withdrawal count as completed and have null for the account and the history.
 */
function movementJson({ id, amount, type, title, description, at, withdrawal }: Movement) {
  return {
    id,
    balanceable_id: withdrawal ? id : null,
    account_bank_name: withdrawal?.account.bank ?? null,
    account_number: withdrawal?.account.number ?? null,
    account_name: withdrawal?.account.holder ?? null,
    // the marketplace writes these amounts as text with two decimals
    credit: amount > 0 ? amount.toFixed(2) : null,
    debit: amount < 0 ? (-amount).toFixed(2) : null,
    title,
    type,
    admin: 0,
    status: withdrawal && !withdrawal.isPaid ? "pending" : "completed",
    description,
    created_at: timeText(at),
    updated_at: timeText(at),
    history: withdrawal?.steps.map((step) => ({ title: step.title, desc: step.desc, date: timeText(step.at) })) ?? null,
  };
}

/**
 * The code is looked up again by the bank's name. The number 1234567890 is shown as `*7890`, and
 * the picture is named after the first word of the bank's name.
 */
function accountJson({ id, bank, number, holder }: BankAccount) {
  return {
    id,
    account_bank_name: bank,
    account_bank_code: banks.find(({ name }) => name === bank)?.code ?? null,
    account_name: holder,
    account_number: number,
    hidden_account_number: `*${number.slice(-4)}`,
    image_path: `bank/${bank.split(" ")[0]}.svg`,
    isSelected: 0,
  };
}
