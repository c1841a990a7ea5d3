/*
 * Shows the progress components side by side with sample data. One page number, held beside the
 * bars and dots, moves them together when the button is pressed, while the step cards and the
 * timeline stay as they are.
 */
import ClockIcon from "icon:clock-counter-clockwise";
import HandoverIcon from "icon:hand-arrow-down";
import PackageIcon from "icon:package";
import TruckIcon from "icon:truck";
import { useState } from "react";
import { Button } from "../buttons/Button";
import { Piece } from "../gallery/GalleryPage";
import { PageDots } from "./PageDots";
import { SegmentedProgressBar } from "./SegmentedProgressBar";
import { StepIndicator } from "./StepIndicator";
import { StageProgressCard, StepProgressCard } from "./StepProgressCard";
import { Timeline } from "./Timeline";

export default function Progress() {
  return (
    <>
      <Bars />
      <Piece name="Timeline">
        <Timeline
          entries={[
            { title: "Rabu, 30 Des 2026", time: "23:20", text: "Paket diterima - Bandung" },
            { title: "Rabu, 30 Des 2026", time: "07:20", text: "Paket diberangkatkan - Hub Bandung" },
          ]}
        />
      </Piece>
    </>
  );
}

/**
 * The first two stages count as reached, one as done and one as current. So only the line between
 * them is blue, and the lines after "Pengiriman" stay grey.
 */
const deliveryStages = [
  { title: "Menunggu Dikirim", icon: ClockIcon, current: false, done: true },
  { title: "Pengiriman", icon: TruckIcon, current: true, done: false },
  { title: "Sampai", icon: HandoverIcon, current: false, done: false },
  { title: "Selesai", icon: PackageIcon, current: false, done: false },
];

function Bars() {
  // Counts from 0 and wraps with the remainder: 0, 1, 2, 3, then 0 again. In the bar of nine
  // segments, which share the full width because there are more than seven, the last five
  // therefore never light up.
  const [page, setPage] = useState(0);
  return (
    <Piece name="Steps and pages">
      <StepIndicator steps={["Info Tutup Akun", "Alasan Tutup Akun", "Konfirmasi"]} current={2} />
      <div className="bg-surface">
        <StepProgressCard
          items={[
            { title: "Nama & Kategori", current: false, done: true },
            { title: "Foto Produk", current: true, done: false },
            { title: "Detail Produk", current: false, done: false },
          ]}
        />
      </div>
      <StageProgressCard items={deliveryStages} />
      <SegmentedProgressBar count={4} current={page} animateCurrent />
      <SegmentedProgressBar count={9} current={page} />
      <SegmentedProgressBar count={4} current={page} color="brand" segmentWidth={60} cumulative animateCurrent />
      <PageDots count={4} current={page} />
      <Button label="Halaman berikut" variant="outlined" onPress={() => setPage((page + 1) % 4)} />
    </Piece>
  );
}
