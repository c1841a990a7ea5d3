import { tapArea } from "./tapArea";

/** Title of a section, with the way to all that it holds. */
export function SectionHeader({ title, onSeeAll }: { title: string; onSeeAll?: () => void }) {
  return (
    <div className="flex items-center justify-between gap-12">
      <h2 className="font-semibold text-14">{title}</h2>
      {onSeeAll && (
        <button type="button" onClick={onSeeAll} className={`shrink-0 font-semibold text-12 text-brand ${tapArea}`}>
          Lihat Semua
        </button>
      )}
    </div>
  );
}
