import { useState } from "react";
import { useBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { RegionalBloc, RegionalEvent } from "../region.bloc";
import { cityDisplayName, type KnownRegion, type Region } from "../region.model";
import { RegionStep } from "./RegionStep";

/**
 * Four lists side by side. A choice leads to the next one, "back" to the one before. They are clipped, not hidden:
 * otherwise a focus that is quicker than the slide would scroll them out of sight.
 */
export function RegionPage({ known = {} }: { known?: KnownRegion }) {
  const page = usePage();
  const [state, bloc] = useBloc(usePageBloc(() => new RegionalBloc(known)));
  const { selectedProvince: province, selectedCity: city, selectedDistrict: district } = state;
  const [wanted, setStep] = useState(Object.values(known).filter(Boolean).length);
  // no further than what is chosen: that is gone when the session has ended
  const step = Math.min(wanted, [province, city, district].filter(Boolean).length);
  useBack(() => {
    setStep(Math.max(0, step - 1));
    return step > 0;
  });
  const choose = (choice: Parameters<typeof bloc.add>[0]) => {
    bloc.add(choice);
    setStep(step + 1);
  };
  // what is chosen below a list that failed stays
  const continueBelow = () => bloc.add(RegionalEvent.continueBelow());

  return (
    <div className="size-full moves-up overflow-clip bg-white">
      <div
        className="flex h-full w-[400%] transition-transform duration-300"
        style={{ transform: `translateX(${step * -25}%)` }}
      >
        <RegionStep
          title="Provinsi"
          isShown={step === 0}
          regions={state.province}
          labelOf={({ name }) => name}
          onChoose={(chosen) => choose(RegionalEvent.setProvince({ province: chosen }))}
          retry={() => bloc.add(RegionalEvent.started())}
        />
        {province && (
          <RegionStep
            key={`province ${province.id}`}
            title="Kota/Kabupaten"
            isShown={step === 1}
            regions={state.cities}
            labelOf={cityDisplayName}
            onChoose={(chosen) => choose(RegionalEvent.setCity({ city: chosen }))}
            retry={continueBelow}
          />
        )}
        {city && (
          <RegionStep
            key={`city ${city.id}`}
            title="Kecamatan"
            isShown={step === 2}
            regions={state.district}
            labelOf={({ name }) => name}
            onChoose={(chosen) => choose(RegionalEvent.setDistrict({ district: chosen }))}
            retry={continueBelow}
          />
        )}
        {province && city && district && (
          <RegionStep
            key={`district ${district.id}`}
            title="Kelurahan/Desa"
            isShown={step === 3}
            regions={state.village}
            labelOf={({ name }) => name ?? "-"}
            noteOf={({ postalCode }) => postalCode ?? "-"}
            onChoose={(village) => page.close({ province, city, district, village } satisfies Region)}
            retry={continueBelow}
          />
        )}
      </div>
    </div>
  );
}
