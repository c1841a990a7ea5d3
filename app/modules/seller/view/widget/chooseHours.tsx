/*
 * Sets the opening or closing time of one day through two sheets in turn. The first sheet offers
 * open all day, closed, or a chosen time, and only the last choice opens the second sheet with its
 * two wheels. The result reaches the caller through `onChange` as a changed copy of the day;
 * leaving the second sheet without a time changes nothing.
 */
import { useState } from "react";
import type { OperationalTime } from "@/modules/product/store.model";
import { dayNameLabel } from "@/modules/store/storeHours";
import { Button } from "@/ui/buttons/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";

/** Asks when the store opens or closes on this day. */
export function chooseHours(
  day: OperationalTime,
  side: "startTime" | "endTime",
  onChange: (day: OperationalTime) => void,
) {
  const pickTime = async () => {
    const time = await showBottomSheetView<string>((close) => <TimePicker onChoose={close} />, { maxHeight: "50%" });
    // The two flags are set together with the time, so that a day that was closed or open for 24
    // hours becomes a day with chosen hours. `side` decides which of the two times is replaced.
    if (time) onChange(day.copyWith({ status: 1, isAlwaysOpen: 0, [side]: time }));
  };
  showListBottomSheet({
    title: dayNameLabel(day.day ?? ""),
    entries: [
      { label: "24 Jam", onPress: closingFirst(() => onChange(day.copyWith({ status: 1, isAlwaysOpen: 1 }))) },
      { label: "Libur", onPress: closingFirst(() => onChange(day.copyWith({ status: 0, isAlwaysOpen: 0 }))) },
      { label: "Pilih Jam", onPress: closingFirst(pickTime) },
    ],
  });
}

const twoDigits = (number: number) => String(number).padStart(2, "0");
const hours = Array.from({ length: 24 }, (_, hour) => twoDigits(hour));
/**
 * Steps of five minutes: 0 to 11 become "00" to "55".
 */
const minutes = Array.from({ length: 12 }, (_, step) => twoDigits(step * 5));

function TimePicker({ onChoose }: { onChoose: (time: string) => void }) {
  // Saving without a tap on either wheel gives "00:00:00". That is not an empty string, so
  // midnight passes the check in `chooseHours`.
  const [hour, setHour] = useState("00");
  const [minute, setMinute] = useState("00");
  return (
    <SheetFrame title="Pilih Jam" footer={<Button label="Simpan" onPress={() => onChoose(`${hour}:${minute}:00`)} />}>
      <div className="flex h-200 items-center justify-center gap-24">
        <Wheel label="Jam" items={hours} chosen={hour} onChoose={setHour} />
        <span className="font-bold text-16">:</span>
        <Wheel label="Menit" items={minutes} chosen={minute} onChoose={setMinute} />
      </div>
    </SheetFrame>
  );
}

interface WheelProps {
  label: string;
  items: readonly string[];
  chosen: string;
  onChoose: (item: string) => void;
}

/** A column of numbers to scroll through. Only a tap chooses a number. */
function Wheel({ label, items, chosen, onChoose }: WheelProps) {
  return (
    <fieldset aria-label={label} className="h-full overflow-y-auto overscroll-contain">
      {items.map((item) => (
        <button
          key={item}
          type="button"
          aria-pressed={item === chosen}
          onClick={({ currentTarget }) => {
            onChoose(item);
            // Moves the tapped number to the middle of the column, so that its neighbours stay in
            // reach on both sides.
            currentTarget.scrollIntoView({ block: "center", behavior: "smooth" });
          }}
          className={`flex h-40 w-64 items-center justify-center rounded-8 text-16 ${item === chosen ? "bg-[#edf6ff] font-semibold" : ""}`}
        >
          {item}
        </button>
      ))}
    </fieldset>
  );
}
