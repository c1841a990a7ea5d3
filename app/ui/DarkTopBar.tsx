import { AppTopBar } from "./AppTopBar";
import { AssetImage } from "./AssetImage";

/** The title bar of the pages on which a purchase is completed. Its dark band reaches behind their first card. */
export function DarkTopBar({ title }: { title: string }) {
  return (
    <>
      <AssetImage
        path="image/backdrop-payment.svg"
        className="absolute inset-x-0 top-0 h-[calc(158*var(--u)+var(--safe-top))] w-full rounded-b-[calc(12*var(--u))] bg-ink object-cover!"
      />
      <AppTopBar title={title} color="white" background="transparent" />
    </>
  );
}
