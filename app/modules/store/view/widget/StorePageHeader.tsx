import { useBloc } from "@/core/useBloc";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { type StoreFrontBloc, StoreFrontEvent } from "../../storeFront.bloc";
import { StoreHeader } from "./StoreHeader";

interface StorePageHeaderProps {
  bloc: StoreFrontBloc;
  /** The loaded store. Until then, data from the previous page, if any. */
  store?: StoreDetailModel;
  onRatings: () => void;
  onPress: () => void;
}

/** The `StoreHeader` of a store's page, with a placeholder, a retry, and a note about a lost certificate. */
export function StorePageHeader({ bloc, store, ...ways }: StorePageHeaderProps) {
  const [{ storeDetail, isCertified, hasLostCertificate }] = useBloc(bloc);
  return (
    <>
      {store && <StoreHeader store={store} {...ways} />}
      {hasLostCertificate && (
        <p role="status" className="mx-16 mb-12 rounded-4 bg-surface px-12 py-8 text-12 leading-135">
          Toko ini sudah tidak tersertifikasi.
        </p>
      )}
      <LoadedView
        of={storeDetail}
        retry={() => bloc.add(StoreFrontEvent.getCertifiedStore())}
        skeleton={
          !store && (
            <div className="pb-12">
              <Skeleton preset="storeHeader" isCertified={isCertified} />
            </div>
          )
        }
        failure="section"
      >
        {() => null}
      </LoadedView>
    </>
  );
}
