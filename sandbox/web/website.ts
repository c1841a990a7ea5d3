/*
 * Builds the web pages from two tables, `pages` for public texts and `documents` for functions
 * that return a PDF's lines, plus a fixed page for the courier. The HTML goes through `document`,
 * which the payment provider's pages use too.
 */
import { Hono } from "hono";
import { html } from "hono/html";
import type { SandboxSettings } from "../settings";
import { memberOfToken } from "../tokens";
import type { World } from "../world/world";
import { documents } from "./documents";
import { pages } from "./pages";
import { pdfOf } from "./pdf";

/**
 * The part of the marketplace's web site that the app shows: help pages, documents for members, and the courier's
 * position.
 */
export function website(settings: SandboxSettings, world: () => World): Hono {
  const site = new Hono();

  for (const [path, { title, sections }] of Object.entries(pages)) {
    site.get(`/${path}`, (c) => c.html(document(title, sections)));
  }

  for (const [path, linesOf] of Object.entries(documents)) {
    // The pattern `.+` lets the number contain slashes, where a plain parameter would end at the
    // first one.
    site.get(`/${path}/:number{.+}`, (c) => {
      const user = memberOfToken(world(), settings, c.req.header("authorization"));
      // The token tells who is asking, and the key must match as well. `linesOf` gets the user
      // along with the number.
      const isAllowed = user && c.req.header("access-public-key") === settings.documentKey;
      if (!isAllowed) return c.text("Masuk dulu di aplikasi Velunda untuk membuka dokumen ini.", 401);

      const number = c.req.param("number");
      const lines = linesOf(world(), user, number);
      if (!lines) return c.text("Dokumen tidak ditemukan.", 404);
      // Turns each run of other characters into one hyphen, so A/12/B gives A-12-B. This also
      // keeps quotes and line breaks out of the header below.
      const name = `${path}-${number.replace(/[^\w-]+/g, "-")}.pdf`;
      return c.body(pdfOf(lines), 200, {
        "Content-Type": "application/pdf",
        "Content-Disposition": `${c.req.query("download") ? "attachment" : "inline"}; filename="${name}"`,
      });
    });
  }

  site.get("/peta/:code", (c) => {
    const place = { id: "kurir", title: c.req.param("code"), text: "Kurir sedang dalam perjalanan." };
    return c.html(document("Posisi Kurir", [place]));
  });

  site.notFound((c) => c.html(document("Halaman tidak ditemukan", []), 404));
  return site;
}

type Html = ReturnType<typeof html>;

/** Returns a page with the web site's layout. */
export function document(title: string, sections: { id: string; title: string; text: string }[], end?: Html) {
  // The `html` tag escapes plain strings but inserts nested `html` results as they are, so the
  // sections and `end` keep their markup. A missing `end` adds nothing.
  return html`<!doctype html>
    <html lang="id">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title} - Velunda</title>
        <style>
          body { font: 15px/1.6 system-ui, sans-serif; color: #2f2f2f; margin: 0 auto; padding: 16px; max-width: 640px; }
          h1 { font-size: 22px; }
          button { font: inherit; width: 100%; padding: 12px; border: 0; border-radius: 8px; color: #fff; background: #3a70c5; }
          h2 { font-size: 16px; margin-top: 28px; }
        </style>
      </head>
      <body>
        <h1>${title}</h1>
        ${sections.map(({ id, title, text }) => html`<h2 id="${id}">${title}</h2><p>${text}</p>`)}
        ${end}
      </body>
    </html>`;
}
