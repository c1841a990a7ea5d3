import { expect, test } from "vitest";
import { pageStorage } from "./pageStorage";

test("keeps values as long as the page if the browser can't store them", async () => {
  // there is no IndexedDB in this test
  await pageStorage.write("draft", "Halo kak");
  expect([await pageStorage.read("draft"), await pageStorage.names()]).toEqual(["Halo kak", ["draft"]]);
  await pageStorage.remove("draft");
  expect([await pageStorage.read("draft"), await pageStorage.names()]).toEqual([undefined, []]);
});
