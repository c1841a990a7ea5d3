/*
 * Turns two constant tables into rows of tiles, one for purchases and one for sales. The exported
 * components hand a table and the matching list opener to `StatusShortcuts`, which reads the
 * counts from `NotificationBloc` and draws a tile for each entry. Nothing here asks for a load, so
 * the numbers change only when the bloc's state does.
 */
import ArrivedIcon from "icon:check-circle";
import WaitingIcon from "icon:clock-clockwise";
import TruckIcon from "icon:truck";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { openPurchaseList, openSaleList } from "@/modules/transaction/openOrderLists";
import type { TransactionStatusType } from "@/modules/transaction/orderStatus";
import { CountTile } from "@/ui/content/CountTile";
import { SectionHeader } from "@/ui/content/SectionHeader";
import type { Icon } from "@/ui/icon";
import { NotificationBloc } from "./notification.bloc";
import type { NotificationCountModel } from "./notification.model";

interface Shortcut {
  readonly label: string;
  readonly icon: Icon;
  /**
   * Passed to `openList` on a tap, so it must belong to the same orders that `count` counts.
   */
  readonly status: TransactionStatusType;
  /**
   * Called only when there are counts, so it need not handle their absence.
   */
  readonly count: (counts: NotificationCountModel) => number;
}

/**
 * Labels must differ within a table, because `StatusShortcuts` uses them as React keys. The grid
 * has three columns, so a fourth entry would begin a second row.
 */
const purchases: readonly Shortcut[] = [
  {
    label: "Pesanan Diproses",
    icon: WaitingIcon,
    status: "waitDelivery",
    count: (counts) => counts.pembelianSiapDikirim,
  },
  {
    label: "Dalam Pengiriman",
    icon: TruckIcon,
    status: "onDelivery",
    count: (counts) => counts.pembelianDalamPengiriman,
  },
  { label: "Pesanan Sampai", icon: ArrivedIcon, status: "delivered", count: (counts) => counts.pembelianPesananTiba },
];
/**
 * Has the same statuses as `purchases` but other counts: `onDelivery` shows
 * `penjualanDalamPengiriman` here and `pembelianDalamPengiriman` there.
 */
const sales: readonly Shortcut[] = [
  { label: "Pesanan Baru", icon: WaitingIcon, status: "waitDelivery", count: (counts) => counts.penjualanSiapDikirim },
  {
    label: "Dalam Pengiriman",
    icon: TruckIcon,
    status: "onDelivery",
    count: (counts) => counts.penjualanDalamPengiriman,
  },
  { label: "Pesanan Sampai", icon: ArrivedIcon, status: "delivered", count: (counts) => counts.penjualanPesananTiba },
];

/** Shows how many purchases are being prepared, on their way and delivered. A tap opens the list of these orders. */
export const PurchaseStatusShortcuts = () => (
  <StatusShortcuts title="Pembelian" shortcuts={purchases} openList={openPurchaseList} />
);

/** Like `PurchaseStatusShortcuts`, for the member's sales. */
export const SaleStatusShortcuts = (head: { title: string; titleOnDark?: boolean }) => (
  <StatusShortcuts shortcuts={sales} openList={openSaleList} {...head} />
);

interface StatusShortcutsProps {
  title: string;
  /**
   * Makes the title white. The grid sets `text-ink` again, so that the tiles don't inherit the
   * white.
   */
  titleOnDark?: boolean;
  shortcuts: readonly Shortcut[];
  openList: (status: TransactionStatusType) => void;
}
function StatusShortcuts({ title, titleOnDark = false, shortcuts, openList }: StatusShortcutsProps) {
  // While there are no counts, `counts && count(counts)` passes the empty value on to the tile
  // instead of calling the picker, so an unknown number is not shown as a counted 0.
  const [counts] = useBloc(NotificationBloc, (state) => valueIn(state.notifications));
  return (
    <section aria-label={title} className={`flex flex-col gap-12 px-16 ${titleOnDark ? "text-white" : ""}`}>
      <SectionHeader title={title} />
      <div className="grid grid-cols-3 gap-8 text-ink">
        {shortcuts.map(({ label, icon, status, count }) => (
          <CountTile
            key={label}
            layout="stacked"
            icon={icon}
            label={label}
            count={counts && count(counts)}
            onPress={() => openList(status)}
          />
        ))}
      </div>
    </section>
  );
}
