import { goToNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { ProductStrip } from "@/modules/product/ProductStrip";
import { SectionHeader } from "@/ui/SectionHeader";
import { openCollection } from "../../collection.bloc";
import { type CollectionSectionEnum, collections } from "../../explore.model";
import { useSection } from "./useSection";

const most = 6;

/** The first products of a collection, with the way to all of them. */
export function CollectionSection({ collection }: { collection: CollectionSectionEnum }) {
  return (
    <ProductSection
      section={collection}
      title={collections[collection].title}
      onSeeAll={() => openCollection(collection)}
    />
  );
}

export function LastSeenSection() {
  return <ProductSection section="lastSeen" title="Cukup Korwa Yang Digantung, Dibawah Ini Jangan" forMembers />;
}

/** What has just been put on sale, for pages where people come to an end. */
export function NewUploadsSection() {
  const openExplore = () => {
    goToNamedRoute("navigation");
    switchTab(tabIndex("explore"));
  };
  return <ProductSection section="mostRecents" title="Baru di Upload Nih" onSeeAll={openExplore} />;
}

interface ProductSectionProps {
  section: CollectionSectionEnum | "lastSeen" | "mostRecents";
  title: string;
  onSeeAll?: () => void;
  /** Guests would see it vanish as soon as the empty answer is there. */
  forMembers?: boolean;
}
function ProductSection({ section, title, onSeeAll, forMembers = false }: ProductSectionProps) {
  const [products, ref] = useSection(section);
  if (products?.length === 0 || (forMembers && !session.isLoggedIn)) return null;
  return (
    <section ref={ref} aria-label={title} className="flex flex-col gap-8 px-16">
      <SectionHeader title={title} onSeeAll={products ? onSeeAll : undefined} />
      <ProductStrip products={products?.slice(0, most)} />
    </section>
  );
}
