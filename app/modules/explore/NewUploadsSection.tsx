import { goToNamedRoute } from "@/core/navigator";
import { LoadedSection } from "@/ui/LoadedSection";
import { switchTab } from "../navigation/navigation.bloc";
import { tabIndex } from "../navigation/navigation.model";
import { ProductStrip } from "../product/ProductStrip";
import { useSection } from "./view/widget/useSection";

/** What has just been put on sale, for pages where people come to an end. */
export function NewUploadsSection() {
  const openExplore = () => {
    goToNamedRoute("navigation");
    switchTab(tabIndex("explore"));
  };
  return (
    <LoadedSection
      {...useSection("mostRecents")}
      title="Baru di Upload Nih"
      onSeeAll={openExplore}
      skeleton={<ProductStrip />}
    >
      {(products) => <ProductStrip products={products} />}
    </LoadedSection>
  );
}
