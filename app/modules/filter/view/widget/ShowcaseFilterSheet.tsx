/*
 * Shows the showcases of a store in a bottom sheet and hands the tapped one back as the result of
 * a promise. `pickShowcase` opens the sheet; every button in it ends in `page.close`, whose
 * argument becomes that result. The sheet keeps no state and doesn't mark a current choice.
 */
import { usePage } from "@/core/page";
import { EmptyState } from "@/ui/EmptyState";
import { NetworkImageView } from "@/ui/NetworkImageView";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { TextLink } from "@/ui/TextLink";

interface Showcase {
  readonly id: number | null;
  readonly name: string | null;
  readonly image: string | null;
}

/** Lets the user see only what a store has put into one showcase; null stands for all its products. */
export function pickShowcase<T extends Showcase>(showcases: readonly T[]): Promise<T | null | undefined> {
  // The sheet passes on the very element it was given, so the caller gets its own `T` back. Reset
  // yields null; none of the buttons yields undefined, so a caller must keep it apart from null.
  return showBottomSheetView<T | null>(() => <ShowcaseFilterSheet showcases={showcases} />);
}

function ShowcaseFilterSheet({ showcases }: { showcases: readonly Showcase[] }) {
  const page = usePage();
  return (
    <SheetFrame
      title="Etalase"
      action={
        <TextLink standalone onPress={() => page.close(null)}>
          Reset
        </TextLink>
      }
    >
      {showcases.length ? (
        <ul>
          {showcases.map((showcase) => (
            <li key={showcase.id}>
              <button
                type="button"
                onClick={() => page.close(showcase)}
                className="flex w-full items-center gap-12 py-8 text-left text-12 leading-135"
              >
                <NetworkImageView url={showcase.image} className="size-42 rounded-8" />
                <span className="line-clamp-2">{showcase.name}</span>
              </button>
            </li>
          ))}
        </ul>
      ) : (
        <EmptyState noun="etalase" message="Etalase tidak ditemukan." />
      )}
    </SheetFrame>
  );
}
