import { AssetImage } from "../pictures/AssetImage";
import { AppTopBar } from "./AppTopBar";

/** A dark top bar, for example on checkout pages. Its dark band reaches behind the top of the page's content. */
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
