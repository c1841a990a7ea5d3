import { settings } from "@/core/settings";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { WebPageView } from "@/ui/documents/WebPageView";

interface WebPageProps {
  title: string;
  /** A page of the marketplace's web site, such as "terms". `tag` is a section of that page, such as "#komplain". */
  path: string;
  tag: string;
}

/** Shows a page of the marketplace's web site inside the app. */
export default function WebPage({ title, path, tag }: WebPageProps) {
  return (
    <>
      <AppTopBar title={title} />
      <WebPageView title={title} address={`${settings.webUrl}/${path}${tag}`} />
    </>
  );
}
