import { goToNamedRoute } from "@/core/navigator";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { ProductStrip } from "@/modules/product/ProductStrip";
import { LoadedSection } from "@/ui/loading/LoadedSection";
import { useSection } from "./view/widget/useSection";

/** The newest products, for pages on which the user waits, for example until a payment has arrived. */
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
