/*
 * Keeps uploaded files in the world under random names, so that equal filenames don't collide, and
 * serves them again with their own type.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import type { World } from "./world/world";

/** Stores an uploaded file, and returns its path in the storage. */
export function keepUpload({ uploads: kept }: World, file: File): string {
  const name = randomUUID();
  kept.set(name, file);
  return `/unggah/${name}`;
}

export function uploads(world: () => World): Hono {
  return new Hono().get("/:name", (c) => {
    // Asks for the world at each request, not once at the start.
    const file = world().uploads.get(c.req.param("name"));
    return file
      ? new Response(file, { headers: { "Content-Type": file.type } })
      : c.text("Berkas tidak ditemukan", 404);
  });
}
