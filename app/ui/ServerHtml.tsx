import { useEffect, useState } from "react";

/** HTML that the server wrote, cleaned of everything but text and its form. */
export function ServerHtml({ html, className = "" }: { html: string; className?: string }) {
  const [clean, setClean] = useState("");
  useEffect(() => {
    let isCurrent = true;
    import("dompurify").then(({ default: purifier }) => {
      if (!isCurrent) return;
      const safe = purifier.sanitize(html, { FORBID_TAGS: ["style", "form", "img"], FORBID_ATTR: ["style"] });
      // links open beside the app, not in its place
      setClean(safe.replaceAll("<a ", '<a target="_blank" '));
    });
    return () => {
      isCurrent = false;
    };
  }, [html]);
  // biome-ignore lint/security/noDangerouslySetInnerHtml: cleaned above
  return <div className={`server-html ${className}`} dangerouslySetInnerHTML={{ __html: clean }} />;
}
