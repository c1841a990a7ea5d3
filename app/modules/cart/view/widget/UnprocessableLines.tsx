/*
 * Lists the lines it is given, dimmed and with their totals, below a notice that they are no
 * longer available. Which lines appear is up to the caller; CartBloc only supplies the ids in
 * deleting. Removal goes through events: the link in the heading sends one for all such lines, and
 * each trash button sends one with its own cartId.
 */
import RemoveIcon from "icon:trash";
import { useBloc } from "@/core/useBloc";
import { TextLink } from "@/ui/buttons/TextLink";
import { tapArea } from "@/ui/buttons/tapArea";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { CartBloc, CartEvent } from "../../cart.bloc";
import type { Product } from "../../cart.model";
import { LineTotal } from "./CartLine";

/** The lines that can't be bought any more, with buttons to delete them. */
export function UnprocessableLines({ lines }: { lines: readonly Product[] }) {
  // Holds cartIds, so a trash button is disabled on its own while the others stay usable.
  const [deleting, bloc] = useBloc(CartBloc, (state) => state.deleting);
  // Has to stay below the hook, because React needs the same hooks in the same order on each
  // render, also when the last line disappears. Without this return, an empty list would still
  // show the heading, the warning and a link that counts 0.
  if (!lines.length) return null;
  return (
    <section aria-label="Tidak Bisa Diproses" className="flex flex-col gap-12 p-16 text-12 leading-135">
      <div className="flex items-center justify-between">
        <h2 className="font-semibold text-14">Tidak Bisa Diproses</h2>
        <span className="text-brand">
          <TextLink standalone onPress={() => void bloc.add(CartEvent.deleteAllUnprocessable())}>
            Hapus ({lines.length})
          </TextLink>
        </span>
      </div>
      <SideStatusCard type="warning">Produk sudah tidak tersedia.</SideStatusCard>
      <ul className="flex flex-col gap-16">
        {lines.map((line) => (
          <li key={line.cartId} className="flex items-center gap-12">
            <div className="flex min-w-0 flex-1 items-center gap-12 opacity-50">
              <NetworkImageView url={line.imageablePath} className="size-64 rounded-4" />
              <div className="flex min-w-0 flex-col gap-4">
                <span className="truncate">{line.name ?? "-"}</span>
                <LineTotal line={line} />
              </div>
            </div>
            <button
              type="button"
              aria-label={`Hapus ${line.name ?? ""}`}
              disabled={deleting.includes(line.cartId)}
              onClick={() => void bloc.add(CartEvent.deleteProduct({ cartId: line.cartId }))}
              className={`disabled:text-disabled ${tapArea}`}
            >
              <RemoveIcon className="size-24" />
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
