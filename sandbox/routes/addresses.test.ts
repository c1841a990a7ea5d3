/*
 * Takes one member's address book through adding, selecting, editing and deleting, and compares
 * the whole list after each step. The steps build on each other, so their order matters.
 */
import { expect, test } from "vitest";
import { createSandbox } from "../app";
import { Tester } from "../tester";

const house = {
  address_name: "Jl. Braga No. 5",
  address_alias: "Rumah Ibu",
  postal_code: "40111",
  receipient_as: "Ibu",
  receipient_phone: "08123",
  latlongitude: "-6.9,107.6",
  notes: "",
  is_selected: "0",
};

test("keeps exactly one primary address when addresses are added, selected, edited and deleted", async () => {
  const sandbox = createSandbox();
  const app = await new Tester(sandbox).signIn("pembeli@velunda.test");
  const cities = (await app.get("/region/city?province_id=9")).body.data;
  const districts = (await app.get(`/region/district?city_id=${cities[0].id}`)).body.data;
  // The district must come from the chosen city, or the route refuses the address.
  const place = { province_id: "9", city_id: String(cities[0].id), district_id: String(districts[1].id) };
  // Sums up the book as aliases in the order of the answer, with a star after the primary address.
  const book = async () =>
    (await app.get("/profile/address")).body.data.map(
      (one: { address_alias: string; is_selected: number }) => one.address_alias + (one.is_selected ? "*" : ""),
    );

  const { data } = (await app.post("/profile/address", { ...house, ...place, is_selected: "1" })).body;
  expect(data).toMatchObject({
    district_name: districts[1].name,
    city_name: "Kota Bandung",
    latlongitude: "-6.9,107.6",
  });
  expect(await book()).toEqual(["Rumah Ibu*", "Kantor", "Rumah"]);

  // Address 2 is "Kantor". Once it is primary, "Rumah Ibu" falls back to its place by id, ahead of
  // the older "Rumah".
  await app.post("/profile/address/selected/2");
  expect(await book()).toEqual(["Kantor*", "Rumah Ibu", "Rumah"]);

  // `house` sends is_selected "0", so the edit must leave the primary address as it is.
  const changes = new URLSearchParams({ ...house, ...place, address_alias: "Rumah Ayah" });
  await app.send("PUT", `/profile/address/${data.id}`, changes);
  expect(await book()).toEqual(["Kantor*", "Rumah Ayah", "Rumah"]);

  // Deleting the primary address passes the star to the newest one left.
  await app.send("DELETE", "/profile/address/2");
  expect(await book()).toEqual(["Rumah Ayah*", "Rumah"]);

  // A single space counts as empty, because the names are trimmed first.
  const nameless = await app.post("/profile/address", { ...house, ...place, receipient_as: " " });
  expect([nameless.status, nameless.body.message]).toEqual([422, "Nama penerima wajib diisi."]);
  expect((await app.post("/profile/address/selected/3")).status).toBe(404); // the seller's address
});
