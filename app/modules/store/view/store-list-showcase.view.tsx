/*
 * Lists the showcases held by `OwnShowcasesBloc` and sends that bloc the events to refresh, load
 * the next page, renew and delete. The bloc is looked up by its class and not made here. Adding
 * and editing happen on the page `store-create-showcase`, which is pushed without an id for a new
 * showcase and with one for an edit.
 */
import AddIcon from "icon:plus";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { OwnShowcasesBloc, OwnShowcasesEvent } from "../ownShowcases.bloc";
import { SellersOnly } from "../SellersOnly";
import type { StoreShowcaseModel } from "../showcase.model";
import { ShowcaseFace } from "./widget/ShowcaseFace";

const openNewShowcase = () => void pushNamedRoute("store-create-showcase");
/**
 * Shared by the empty state and the bar at the bottom. The bar is shown only if the loaded list
 * has entries, so the button does not appear twice.
 */
const addButton = { label: "Tambah Etalase", icon: AddIcon, onPress: openNewShowcase };

/** The showcases of the member's own store, which can be added, edited and deleted here. */
export default function ShowcaseListScreen() {
  const [showcases, bloc] = useBloc(OwnShowcasesBloc, (state) => state.listShowcase);
  const refresh = () => bloc.add(OwnShowcasesEvent.getStoreShowcaseList());
  // The form that adds and edits showcases opens above this page, so the list can be out of date
  // when the seller comes back.
  useRenewal(() => bloc.add(OwnShowcasesEvent.renew()));
  return (
    <>
      <AppTopBar title="Etalase Produk" />
      <SellersOnly>
        <PullToRefresh onRefresh={refresh}>
          <PagedListView
            of={showcases}
            keyOf={({ id }) => id}
            refresh={refresh}
            loadMore={() => bloc.add(OwnShowcasesEvent.getNextPage())}
            skeleton={(count) => <Skeleton preset="rows" count={count} lines={1} picture="size-42 rounded-8" />}
            empty={
              <EmptyState
                title="Belum Ada Etalase"
                message="Segera tambahkan etalase untuk memudahkan buyer"
                button={addButton}
              />
            }
          >
            {(showcase) => (
              <ShowcaseFace showcase={showcase}>
                <MoreButton of={showcase.name} height={28} onPress={() => showActions(bloc, showcase)} />
              </ShowcaseFace>
            )}
          </PagedListView>
        </PullToRefresh>
        {!!valueIn(showcases)?.length && (
          <BottomActionBar>
            <Button {...addButton} />
          </BottomActionBar>
        )}
      </SellersOnly>
    </>
  );
}

/** Opens the menu to edit or delete a showcase. */
function showActions(bloc: OwnShowcasesBloc, { id: showcaseId }: StoreShowcaseModel) {
  // Both actions need an id. The form takes a null id to mean a new showcase, so an edit without
  // this check would open an empty form.
  if (showcaseId === null) return;
  const edit = () => pushNamedRoute("store-create-showcase", { showcase_id: showcaseId });
  const remove = async () => {
    const title = "Apakah anda yakin ingin menghapus etalase ini?";
    // The event is sent only after the seller has confirmed. With any other answer nothing is
    // sent, and the list stays as it is.
    if (await askToConfirm({ title, yes: "Hapus", no: "Batal", isDangerous: true }))
      bloc.add(OwnShowcasesEvent.deleteStoreShowcase({ showcaseId }));
  };
  // Each action opens something of its own, a page or a question, so both are wrapped in
  // `closingFirst` to have this menu gone by then.
  showListBottomSheet({
    title: "Lainnya",
    entries: [
      { label: "Edit", onPress: closingFirst(edit) },
      { label: "Hapus", color: "danger", onPress: closingFirst(remove) },
    ],
  });
}
