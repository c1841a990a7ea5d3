import OpenIcon from "icon:caret-down";
import type { ReactNode } from "react";
import { type Loaded, valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useRetry } from "@/core/useRetry";
import { SwitchRow } from "@/ui/fields/SwitchRow";
import { formatRupiah } from "@/ui/format/numbers";
import { FailedSection, LiveRegion, LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { chooseCourier, chooseService } from "./courierSheets";
import { offersOfKind, type ShippingGroupedServiceModel } from "./groupedServices";
import { canNotBeSent, insuranceFeeOf, type Parcel, type ParcelChoice } from "./parcel";
import type { ShippingDeliveryServiceModel } from "./shipping.model";

type Offers = readonly ShippingDeliveryServiceModel[];

interface ParcelOptionsProps {
  parcel: Parcel;
  /** Groups the offers by kind of service. */
  group: (offers: Offers) => readonly ShippingGroupedServiceModel[];
  /**
   * Loads the couriers' offers. If the buyer has tapped a row and the promise contains offers, the buyer is then asked
   * for the kind of service.
   */
  askForOffers: () => Promise<Offers | undefined | void>;
  /** Switches the wooden crate on or off. This also loads new offers. */
  onWoodPacking: (isWoodPacking: boolean) => Promise<Offers | undefined | void>;
  askForInsurances: () => void;
  onChoose: (choice: ParcelChoice) => void;
  insuranceInfo: string;
  woodenPackingFee: number | null;
  /** The message for a buyer who wants to continue without choosing a courier. */
  error?: string;
  /** Tells the buyer what to do if no courier delivers the parcel. */
  wayOn: ReactNode;
}

/** Lets the buyer choose how a parcel is sent: kind of service, courier, insurance and wooden crate. */
export function ParcelOptions({ parcel, group, onChoose, ...props }: ParcelOptionsProps) {
  const page = usePage();
  const { serviceType, courier, isInsurance, isWoodPacking } = parcel;

  /** Asks for the kind of service, then for the courier. For newly loaded offers, no kind is preselected (`chosen`). */
  const openServices = async (offers: Offers | undefined | void, chosen: string | null = null) => {
    // no sheet opens if the buyer has opened another page or sheet in the meantime
    if (!offers || !page.isOnTop) return;
    const service = await chooseService(group(offers), chosen);
    if (!service) return;
    onChoose({ serviceType: service.serviceType });
    await openCouriers(offers, service.serviceType);
  };
  const openCouriers = async (offers: Offers, kind: string) => {
    const chosen = await chooseCourier(offersOfKind(offers, kind), courier);
    // a reload of the offers may have removed the kind of service while the buyer was choosing
    if (chosen) onChoose({ serviceType: kind, courier: chosen });
  };
  const offers = valueIn(parcel.offers);
  const pickService = async () =>
    offers ? openServices(offers, serviceType) : openServices(await props.askForOffers());
  const pickCourier = () => (offers && serviceType !== null ? openCouriers(offers, serviceType) : pickService());

  return (
    <div className="flex flex-col gap-12">
      <CourierRows parcel={parcel} {...props} onService={pickService} onCourier={pickCourier} />
      <div className="flex flex-col">
        <SwitchRow
          title="Asuransi Pengiriman"
          info={props.insuranceInfo}
          value={isInsurance}
          enabled={!parcel.needsInsurance}
          onChange={(value) => onChoose({ isInsurance: value })}
        />
        {insuranceFeeOf(parcel) === null && <InsuranceFailure of={parcel.insurances} retry={props.askForInsurances} />}
        {(parcel.offers || isWoodPacking) && (
          <SwitchRow
            title="Packing Kayu"
            info={`${woodPackingInfo}\n\nBiaya packing kayu sebesar ${formatRupiah(props.woodenPackingFee)}.`}
            value={isWoodPacking}
            enabled={!parcel.needsWoodPacking}
            onChange={async (value) => openServices(await props.onWoodPacking(value))}
          />
        )}
      </div>
    </div>
  );
}

const woodPackingInfo =
  "Khusus barang yang memiliki nilai tinggi & barang yang rawan rusak disarankan menggunakan tambahan packing kayu.";

interface CourierRowsProps extends Pick<ParcelOptionsProps, "parcel" | "askForOffers" | "error" | "wayOn"> {
  onService: () => void;
  onCourier: () => void;
}

function CourierRows({ parcel, askForOffers, error, wayOn, onService, onCourier }: CourierRowsProps) {
  const { offers, serviceType, courier } = parcel;
  const lines = error ? "divide-danger border-danger" : "divide-line border-line";
  const rows = (
    <div className={`flex flex-col divide-y rounded-4 border ${lines}`}>
      <ChoiceRow label={serviceType ?? "Pilih Pengiriman"} isWrong={!!error && !serviceType} onPress={onService} />
      <ChoiceRow
        label={courier?.name ?? "Pilih Kurir"}
        detail={courier ? formatRupiah(courier.price) : "-"}
        isWrong={!!error && !!serviceType}
        onPress={onCourier}
      />
    </div>
  );
  const problem = canNotBeSent(parcel) ? <>Belum ada kurir yang bisa mengirim ke alamat ini. {wayOn}</> : error;
  return (
    <div className="flex flex-col gap-6">
      {offers ? (
        <LoadedView of={offers} retry={askForOffers} skeleton={<WaitingRows />} failure="section">
          {() => rows}
        </LoadedView>
      ) : (
        rows
      )}
      {problem && (
        <p role="alert" className="text-12 text-danger leading-135">
          {problem}
        </p>
      )}
    </div>
  );
}

interface ChoiceRowProps {
  label: string;
  detail?: string;
  isWrong?: boolean;
  onPress: () => void;
}
function ChoiceRow({ label, detail, isWrong = false, onPress }: ChoiceRowProps) {
  return (
    <button
      type="button"
      aria-invalid={isWrong}
      onClick={onPress}
      className="flex min-h-44 w-full items-center gap-12 px-12 py-8 text-left text-12 leading-135 active:bg-surface"
    >
      <span className="flex min-w-0 flex-1 flex-col">
        <span className="font-medium first-letter:uppercase">{label}</span>
        {detail && <span className="text-ink-300">{detail}</span>}
      </span>
      <OpenIcon className="size-16" />
    </button>
  );
}

const WaitingRows = () => (
  <SkeletonShimmer>
    <div className="flex flex-col gap-8">
      <SkeletonBox className="h-40 rounded-4" />
      <SkeletonBox className="h-44 rounded-4" />
    </div>
  </SkeletonShimmer>
);

/** Offers a retry if the price of the chosen insurance could not be loaded. */
function InsuranceFailure({ of: insurances, retry }: { of: Loaded<unknown>; retry: () => void }) {
  useRetry(insurances, retry);
  return (
    <LiveRegion>
      {insurances.status === "failed" && <FailedSection reason={insurances.reason} retry={retry} />}
    </LiveRegion>
  );
}
