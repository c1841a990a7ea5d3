import { useState } from "react";
import { useBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { RegionalBloc, RegionalEvent } from "../region.bloc";
import { cityDisplayName, type KnownRegion, type Region } from "../region.model";
import { RegionStep } from "./RegionStep";

/**
 * The lists of the levels lie side by side, and one of them is visible. A choice slides to the next list, and "back" to
 * the previous list. The choice of a village closes the page.
 *
 * The page has `overflow-clip`, because the browser could still scroll inside `overflow-hidden`: a field that gets the
 * focus during the slide would then move the lists out of sight.
 */
export function RegionPage({ known = {} }: { known?: KnownRegion }) {
  const page = usePage();
  const [state, bloc] = useBloc(usePageBloc(() => new RegionalBloc(known)));
  const { selectedProvince: province, selectedCity: city, selectedDistrict: district } = state;
  const [wanted, setStep] = useState(Object.values(known).filter(Boolean).length);
  // goes back to an earlier list if an expired session has cleared the choices
  const step = Math.min(wanted, [province, city, district].filter(Boolean).length);
  useBack(() => {
    setStep(Math.max(0, step - 1));
    return step > 0;
  });
  const choose = (choice: Parameters<typeof bloc.add>[0]) => {
    bloc.add(choice);
    setStep(step + 1);
  };
  // loads a failed list again, and keeps the choices that were made on lower levels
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
