/*
 * Creates a `GameTopupBloc` for one slug and kind, and shows its category as a header, an optional
 * account form and a grid of products. The form and the grid write to the bloc through events, and
 * the page reads the state back to fill the total bar. The button is enabled once `isReady`
 * accepts that state. Pressing it starts the pre-checkout, or opens the `auth` route if nobody is
 * logged in.
 */
import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { session } from "@/core/session";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { SectionBand } from "@/ui/content/DividerLine";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { GameTopupBloc, GameTopupEvent, isReady, selectedProduct } from "../gameTopup.bloc";
import { priceToPay } from "../nominals";
import { tappedCategories } from "../TopupCategoryCard";
import { AccountDataForm } from "./widget/AccountDataForm";
import { GameHeader, WaitingGame } from "./widget/GameHeader";
import { NominalPicker } from "./widget/NominalPicker";

interface GameTopupProps {
  category_slug: string;
  /**
   * Goes to the bloc and to `isReady`, and also selects the page's title.
   */
  is_voucher: boolean;
}

/**
 * The page of one game, where the buyer selects a top-up or a voucher. For a top-up, the buyer also enters the player's
 * account.
 */
export default function GameTopupPage({ category_slug: slug, is_voucher: isVoucher }: GameTopupProps) {
  // The form and the picker get this same instance, so both edit one shared state.
  const bloc = usePageBloc(() => new GameTopupBloc({ slug, isVoucher }));
  const [state] = useBloc(bloc);
  // If nothing is found for this page, the general skeleton is shown in place of the game's name
  // and picture.
  const tapped = tappedCategories.at(usePage());
  // Without a selected product the total is null. A price to pay of 0 becomes null too, because of
  // the `||`.
  const product = selectedProduct(state);
  // A pull to refresh passes null, while a retry passes the product id in the state, so only the
  // retry carries the current choice along.
  const load = (productId: number | null) => bloc.add(GameTopupEvent.voucherCategory({ productId }));
  // Without a session no event is sent here, so the pre-checkout needs another press after the
  // login.
  const pay = () => {
    if (session.isLoggedIn) bloc.add(GameTopupEvent.preCheckout());
    else pushNamedRoute("auth");
  };
  return (
    <>
      <AppTopBar title={isVoucher ? "Voucher Game" : "Top Up Game"} />
      {/* the choice can't change while its checkout is being prepared */}
      <div inert={state.isLoadingPreCheckout} className="flex min-h-0 flex-1 flex-col">
        <PullToRefresh onRefresh={() => load(null)}>
          <LoadedView
            of={state.category}
            retry={() => load(state.productId)}
            skeleton={tapped ? <WaitingGame {...tapped} /> : <Skeleton preset="detailPage" />}
          >
            {(category) => (
              <>
                <GameHeader category={category} />
                <SectionBand />
                {category.additionalData.length > 0 && (
                  <>
                    <AccountDataForm bloc={bloc} category={category} />
                    <SectionBand />
                  </>
                )}
                <NominalPicker bloc={bloc} category={category} />
              </>
            )}
          </LoadedView>
        </PullToRefresh>
      </div>
      <TotalBar
        label="Harga"
        total={(product && priceToPay(product)) || null}
        button={{
          label: "Pembayaran",
          enabled: isReady(state, isVoucher),
          loading: state.isLoadingPreCheckout,
          onPress: pay,
        }}
      />
    </>
  );
}
