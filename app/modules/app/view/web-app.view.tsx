import { settings } from "@/core/settings";
import { AppTopBar } from "@/ui/AppTopBar";
import { WebPageView } from "@/ui/WebPageView";

interface WebPageProps {
  title: string;
  /** The page on the marketplace's web site, and a place on it: "terms", "#komplain". */
  path: string;
  tag: string;
}

/** A page of the marketplace's web site inside the app. */
export default function WebPage({ title, path, tag }: WebPageProps) {
  return (
    <>
      <AppTopBar title={title} />
      <WebPageView title={title} address={`${settings.webUrl}/${path}${tag}`} />
    </>
  );
}
