import { expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { RegionalBloc, RegionalEvent } from "./region.bloc";
import { CityModel, DistrictModel, ProvinceModel } from "./region.model";
import { getCities, getDistricts, getProvinces } from "./region.service";

vi.mock("./region.service");
vi.mock("@/core/log");

const java = ProvinceModel({ id: 9, name: "Jawa Barat" });
const bali = ProvinceModel({ id: 1, name: "Bali" });
const bandung = CityModel({ id: 32, name: "Bandung" });
const denpasar = CityModel({ id: 1, name: "Denpasar" });

test("another province clears what was chosen below, and late answers to the first don't count", async () => {
  vi.mocked(getProvinces).mockResolvedValue([bali, java]);
  vi.mocked(getCities).mockImplementation(async (_, provinceId) => (provinceId === java.id ? [bandung] : [denpasar]));
  let answer = (_: readonly DistrictModel[]) => {};
  vi.mocked(getDistricts).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );

  const bloc = new RegionalBloc();
  await bloc.add(RegionalEvent.setProvince({ province: java }));
  const late = bloc.add(RegionalEvent.setCity({ city: bandung }));
  await bloc.add(RegionalEvent.setProvince({ province: bali }));
  answer([DistrictModel({ id: 3203, name: "Coblong" })]);
  await late;

  expect(bloc.state).toMatchObject({ selectedProvince: bali, selectedCity: null, district: { status: "waiting" } });
  expect(valueIn(bloc.state.cities)).toEqual([denpasar]);
});
