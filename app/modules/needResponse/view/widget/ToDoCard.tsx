import { lookUp } from "@/core/record";
import { NewsDot } from "@/ui/content/NewsDot";
import { useCountdown } from "@/ui/countdown";
import { formatDate } from "@/ui/format/dates";
import { shortUnits } from "@/ui/format/timeLeft";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { NeedResponseModel } from "../../needResponse.model";
import { openNeedResponseItem } from "../../openNeedResponseItem";

/** What the card says for one kind of task: what to do, the current status, and the words before the time left. */
interface Look {
  readonly action: string;
  readonly chip: string;
  readonly end?: string;
}
const kinds: Readonly<Record<string, Look>> = {
  return: { action: "Perlu Diperbaiki", chip: "Under Review" },
  change: { action: "Beri Tanggapan", chip: "Under Review" },
  downprice: { action: "Perlu Ditanggapi", chip: "Downprice" },
  shipping: { action: "Segera Kirim & Input Resi", chip: "Menunggu Dikirim" },
  payment: { action: "Segera Lakukan Pembayaran", chip: "Menunggu Pembayaran" },
  arrived: { action: "Segera Selesaikan Pesanan", chip: "Pesanan Sampai", end: "Selesai Otomatis" },
  // not "Batal Otomatis": a member who doesn't answer in time usually counts as agreeing
  complaint: { action: "Beri Tanggapan Komplain", chip: "", end: "Batas Tanggapan" },
};
const other: Look = { action: "Perlu Ditanggapi", chip: "" };

/** One open task of the member, with the time left for it. */
export function ToDoCard({ item }: { item: NeedResponseModel }) {
  const { action, chip, end = "Batal Otomatis" } = lookUp(kinds, item.status) ?? other;
  return (
    <button
      type="button"
      onClick={() => openNeedResponseItem(item)}
      className="flex w-full min-w-0 flex-col justify-between gap-8 rounded-8 border border-line bg-white px-14 py-12 text-left transition-opacity active:opacity-70"
    >
      <span className="flex w-full items-center gap-8">
        <NetworkImageView url={item.imagePath} className="size-28 rounded-4" />
        <span className="flex min-w-0 flex-1 flex-col gap-2">
          <span className="truncate font-medium text-12">{action}</span>
          <span className="truncate text-10 text-grey-mid">{item.name}</span>
        </span>
        {item.isNotify === 1 && <NewsDot />}
      </span>
      <span className="flex w-full items-center justify-between gap-8">
        {item.expiredAt && <Deadline at={item.expiredAt} end={end} />}
        {chip && (
          <span
            className={`ml-auto min-w-0 truncate rounded-4 px-6 py-2 text-10 ${item.status === "downprice" ? "bg-[#19792e24] text-[#1d8a35]" : "bg-[#f898171f] text-alert"}`}
          >
            {chip}
          </span>
        )}
      </span>
    </button>
  );
}

/** Screen readers get the date of the deadline: a label that changes each second would be read out again and again. */
function Deadline({ at, end }: { at: Date; end: string }) {
  const seconds = useCountdown(at);
  return (
    <span className="flex shrink-0 items-center gap-4 whitespace-nowrap text-10">
      {end} <span className="sr-only">{formatDate(at, "dayMonthTime")}</span>
      {shortUnits(seconds).map((part) => (
        <span key={part.at(-1)} aria-hidden className="rounded-4 bg-[#fff2f0] px-4 py-2 text-alert">
          {part}
        </span>
      ))}
    </span>
  );
}
