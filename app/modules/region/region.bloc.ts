import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, loadAll, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { CityModel, DistrictModel, KnownRegion, ProvinceModel, VillageModel } from "./region.model";
import { getCities, getDistricts, getProvinces, getVillages } from "./region.service";

export const RegionalEvent = events<{
  started: void;
  /** Loads the lists that are missing below the chosen levels. */
  continueBelow: void;
  setProvince: { province: ProvinceModel };
  setCity: { city: CityModel };
  setDistrict: { district: DistrictModel };
}>("RegionalEvent");

export const RegionalState = record("RegionalState", {
  selectedProvince: value<ProvinceModel | null>(null),
  selectedCity: value<CityModel | null>(null),
  selectedDistrict: value<DistrictModel | null>(null),
  province: value<Loaded<readonly ProvinceModel[]>>(waiting),
  /** The cities of the selected province. The next two lists belong to the selected city and district. */
  cities: value<Loaded<readonly CityModel[]>>(waiting),
  district: value<Loaded<readonly DistrictModel[]>>(waiting),
  village: value<Loaded<readonly VillageModel[]>>(waiting),
});
export type RegionalState = RecordOf<typeof RegionalState>;

/** The choice of a region, level by level. Each choice clears the choices below it and loads the next list. */
export class RegionalBloc extends Bloc<EventOf<typeof RegionalEvent>, RegionalState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "province", getProvinces(work.signal), work)),
    continueBelow: latest((_, work) => this.#loadMissing(work), choice),
    setProvince: latest(({ province }, work) => {
      work.emit(
        this.state.copyWith({
          selectedProvince: province,
          selectedCity: null,
          selectedDistrict: null,
          cities: waiting,
        }),
      );
      return this.#loadMissing(work);
    }, choice),
    setCity: latest(({ city }, work) => {
      work.emit(this.state.copyWith({ selectedCity: city, selectedDistrict: null, district: waiting }));
      return this.#loadMissing(work);
    }, choice),
    setDistrict: latest(({ district }, work) => {
      work.emit(this.state.copyWith({ selectedDistrict: district, village: waiting }));
      return this.#loadMissing(work);
    }, choice),
  });

  constructor({ province, city, district }: KnownRegion = {}) {
    super(RegionalState({ selectedProvince: province, selectedCity: city, selectedDistrict: district }));
    this.add(RegionalEvent.started());
    if (province) this.add(RegionalEvent.continueBelow());
  }

  /**
   * Loads the missing lists below all chosen levels, not only below the last choice, because each choice aborts the
   * loads that earlier choices have begun.
   */
  #loadMissing(work: Work<RegionalState>) {
    const { selectedProvince: province, selectedCity: city, selectedDistrict: district } = this.state;
    const { cities, district: districts, village: villages } = this.state;
    const isMissing = ({ status }: Loaded<unknown>) => status !== "there";
    return loadAll(
      ...(province && isMissing(cities) ? [load(this, "cities", getCities(work.signal, province.id), work)] : []),
      ...(city && isMissing(districts) ? [load(this, "district", getDistricts(city.id, work.signal), work)] : []),
      ...(district && isMissing(villages) ? [load(this, "village", getVillages(district.id, work.signal), work)] : []),
    );
  }
}

const choice = { group: "choice" };
