/*
 * Checks `RegionalBloc` against a mocked service. One test lets a newer choice overtake a pending
 * load, and the other lets a choice repair a list that failed earlier.
 */
import { expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { RegionalBloc, RegionalEvent } from "./region.bloc";
import { CityModel, DistrictModel, ProvinceModel } from "./region.model";
import { getCities, getDistricts, getProvinces, getVillages } from "./region.service";

// Vitest hoists this call above the imports, so the bloc receives the mocked functions, too.
vi.mock("./region.service");

const java = ProvinceModel({ id: 9, name: "Jawa Barat" });
const bali = ProvinceModel({ id: 1, name: "Bali" });
const bandung = CityModel({ id: 32, name: "Bandung" });
const denpasar = CityModel({ id: 1, name: "Denpasar" });

test("clears the city when another province is chosen, and ignores a late list of that city's districts", async () => {
  vi.mocked(getProvinces).mockResolvedValue([bali, java]);
  vi.mocked(getCities).mockImplementation(async (_, provinceId) => (provinceId === java.id ? [bandung] : [denpasar]));
  // Takes over the `resolve` of the promise below, so that the test decides when the districts
  // arrive.
  let answer = (_: readonly DistrictModel[]) => {};
  vi.mocked(getDistricts).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );

  const bloc = new RegionalBloc();
  await bloc.add(RegionalEvent.setProvince({ province: java }));
  // Not awaited, because the districts are still pending and the test would hang here.
  const late = bloc.add(RegionalEvent.setCity({ city: bandung }));
  await bloc.add(RegionalEvent.setProvince({ province: bali }));
  answer([DistrictModel({ id: 3203, name: "Coblong" })]);
  await late;

  expect(bloc.state).toMatchObject({ selectedProvince: bali, selectedCity: null, district: { status: "waiting" } });
  expect(valueIn(bloc.state.cities)).toEqual([denpasar]);
});

test("loads a failed list of cities again when a district is chosen, and keeps the chosen city", async () => {
  const coblong = DistrictModel({ id: 3203, name: "Coblong" });
  // The first call, made by the constructor's `continueBelow`, fails; later calls succeed.
  vi.mocked(getCities).mockRejectedValueOnce(new Error("Offline")).mockResolvedValue([bandung]);
  vi.mocked(getDistricts).mockResolvedValue([coblong]);
  vi.mocked(getVillages).mockResolvedValue([]);
  const bloc = new RegionalBloc({ province: java, city: bandung });
  // The constructor does not hand out its load, so the test polls for the failure. An earlier
  // choice would replace that load before it had failed.
  await vi.waitUntil(() => bloc.state.cities.status === "failed");

  await bloc.add(RegionalEvent.setDistrict({ district: coblong }));
  expect(valueIn(bloc.state.cities)).toEqual([bandung]);
  expect(bloc.state).toMatchObject({ selectedCity: bandung, selectedDistrict: coblong });
});
