import { useEffect, useRef } from "react";
import { openOutsideLink } from "@/platform/links";

const textAlone = {
  ALLOWED_TAGS: "a b blockquote br div em h1 h2 h3 i li ol p strong u ul".split(" "),
  ALLOWED_ATTR: ["href"],
  ALLOWED_URI_REGEXP: /^(https?|mailto|tel):/i,
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
  RETURN_DOM_FRAGMENT: true as const,
};

/** Shows HTML from the server. Only formatted text and links are kept, and everything else is removed. */
export function ServerHtml({ html, className = "" }: { html: string; className?: string }) {
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    let isCurrent = true;
    import("dompurify").then(({ default: purifier }) => {
      if (isCurrent) place.current?.replaceChildren(purifier.sanitize(html, textAlone) ?? "");
    });
    return () => {
      isCurrent = false;
    };
  }, [html]);
  useEffect(() => {
    place.current?.addEventListener("click", openBesideApp);
  }, []);
  return <div ref={place} className={`server-html ${className}`} />;
}

/** Opens a link outside the app. Otherwise, the linked page would replace the app. */
function openBesideApp(event: MouseEvent) {
  const link = event.target instanceof Element && event.target.closest("a");
  if (!link) return;
  event.preventDefault();
  if (link.href) openOutsideLink(link.href);
}
