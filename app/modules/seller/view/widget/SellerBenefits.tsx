/*
 * Presents the benefits of being a seller as the part of the registration that leads to step 2.
 * The current step lives in `RegisterStoreBloc`: the button only adds an event, and this component
 * does not decide what appears next.
 */
import ServiceIcon from "icon:headset";
import SafeIcon from "icon:shield-check";
import StoreIcon from "icon:storefront";
import { read } from "@/core/blocs";
import { Button } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { RegisterStoreBloc, RegisterStoreEvent } from "../../registerStore.bloc";

/**
 * Each text is also the React key of its row, so two entries must not have the same text.
 */
const benefits = [
  {
    icon: StoreIcon,
    text: "Dapat menjual barang gaming di Marketplace Gaming Terbesar di Indonesia dengan jumlah pengguna lebih dari 100ribu++.",
  },
  { icon: SafeIcon, text: "Bertransaksi online dengan aman tanpa khawatir akan adanya penipuan." },
  {
    icon: ServiceIcon,
    text: "Customer service siap siaga apabila pengguna mengalami kendala saat bertransaksi.",
  },
];

export function SellerBenefits() {
  // `icon` is renamed to `BenefitIcon` because JSX treats a tag in lower case as an HTML element.
  // The automatic top margin pushes the button to the bottom of the column.
  return (
    <div className="flex flex-1 flex-col gap-16">
      <AssetImage path="image/seller-benefits.svg" className="w-full" />
      <h2 className="font-semibold text-16">Benefit Menjadi Seller</h2>
      <ul className="flex flex-col gap-16">
        {benefits.map(({ icon: BenefitIcon, text }) => (
          <li key={text} className="flex items-start gap-12 text-12 leading-135">
            <BenefitIcon className="size-24 text-brand" />
            <span className="min-w-0 flex-1">{text}</span>
          </li>
        ))}
      </ul>
      <div className="mt-auto">
        <Button
          label="Selanjutnya"
          onPress={() => read(RegisterStoreBloc).add(RegisterStoreEvent.setRegisterStep({ step: 2 }))}
        />
      </div>
    </div>
  );
}
