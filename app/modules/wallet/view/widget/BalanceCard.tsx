/*
 * Shows the wallet balance from the shared profile state and starts a withdrawal from it. Tapping
 * the amount and pressing the button run the same function, which checks the balance and then
 * either explains the minimum or opens the form for choosing a bank account. The payout itself
 * runs in WithdrawBloc, whose isWithdrawing flag comes back here to block a second start.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { AccountBloc, AccountEvent } from "@/modules/bankAccount/account.bloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { Button } from "@/ui/buttons/Button";
import { formatRupiah } from "@/ui/format/numbers";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox } from "@/ui/loading/SkeletonShimmer";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { WithdrawBloc } from "../../withdraw.bloc";
import { showWithdrawForm } from "./WithdrawFormSheet";

/**
 * In whole rupiah and inclusive: 19_999 brings up the message, 20_000 opens the form.
 */
const least = 20_000;

/** Shows the balance, with a button to withdraw it. */
export function BalanceCard() {
  const [user, profile] = useBloc(ProfileBloc, (state) => state.user);
  const [isWithdrawing] = useBloc(WithdrawBloc, (state) => state.isWithdrawing);
  const [, accounts] = useBloc(AccountBloc, () => null);
  // Null while the profile isn't loaded, and also after a withdrawal until the server sends the
  // balance again. An empty wallet gives 0, which isn't null, so the button stays enabled and a
  // tap explains the minimum.
  const balance = valueIn(user)?.balance ?? null;
  const withdraw = () => {
    // The amount is a tap target of its own, without the enabled and loading states of the button,
    // so the check has to be here.
    if (balance === null || isWithdrawing) return;
    if (balance < least) return void showMessageSheet({ title: "Maaf", message: "Penarikan saldo minimum Rp20.000" });
    // Not awaited: the form opens at once and follows the same account state as it changes.
    accounts.add(AccountEvent.refresh());
    showWithdrawForm();
  };
  return (
    <section aria-label="Saldo" className="relative overflow-hidden bg-brand p-16">
      <AssetImage path="image/backdrop-wd.svg" className="absolute inset-0 size-full object-cover" />
      <div className="relative flex flex-col gap-12">
        <div className="relative flex min-h-72 flex-col items-start justify-center gap-4 rounded-8 bg-white px-16 py-12 shadow-card">
          <span className="text-12 text-ink-300">Saldo</span>
          <LoadedView
            of={user}
            retry={() => profile.add(ProfileEvent.started())}
            skeleton={<SkeletonBox className="h-24 w-140 rounded-4" />}
            failure="section"
          >
            {(member) => (
              <button
                type="button"
                onClick={withdraw}
                className="font-semibold text-20 leading-135 after:absolute after:inset-0"
              >
                {formatRupiah(member?.balance)}
              </button>
            )}
          </LoadedView>
        </div>
        <Button
          label="Withdraw Balance"
          variant="light"
          enabled={balance !== null}
          loading={isWithdrawing}
          onPress={withdraw}
        />
      </div>
    </section>
  );
}
