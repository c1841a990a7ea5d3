/*
 * Lets the user pick a day between two limits on a bottom sheet. The dates are turned into day
 * numbers on entry, where 1 more is the next day and 7 more the same weekday a week later.
 * `DatePicker` owns the chosen number; the month chooser and the day grid receive it and report
 * wishes through `onChoose`, which keeps them within the limits. The number becomes a date again
 * for display and when the user confirms.
 */
import DownIcon from "icon:caret-down";
import PreviousIcon from "icon:caret-left";
import NextIcon from "icon:caret-right";
import { type KeyboardEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { ButtonPair } from "../buttons/Button";
import { formatDate } from "../format/dates";
import type { Icon } from "../icon";
import { SheetFrame, showBottomSheetView } from "../popups/sheet";
import { dateOf, dayOf, type Month, monthOf, monthSheet, moveToMonth } from "./calendar";

/**
 * Both limits can be chosen themselves, and `first` must not be after `last`. `initial` may lie
 * outside: the nearest limit is then selected.
 */
interface DateChoice {
  initial: Date;
  first: Date;
  last: Date;
}

/** Lets the user choose a date. Resolves with undefined if the sheet is closed without a choice. */
export function pickDate(choice: DateChoice) {
  // "Pilih" passes a date to `close`, "Batal" passes nothing.
  return showBottomSheetView<Date>((close) => <DatePicker {...choice} onClose={close} />);
}

function DatePicker({ initial, first, last, onClose }: DateChoice & { onClose: (date?: Date) => void }) {
  const [firstDay, lastDay] = [dayOf(first), dayOf(last)];
  const [day, setDay] = useState(Math.min(Math.max(dayOf(initial), firstDay), lastDay));
  // The calendar parts don't check the limits before they call this. With `lastDay` 200, ArrowDown
  // on day 197 asks for 204 and gets 200.
  const choose = (next: number) => setDay(Math.min(Math.max(next, firstDay), lastDay));
  return (
    <SheetFrame
      title="Pilih Tanggal"
      footer={
        <ButtonPair
          left={{ label: "Batal", onPress: () => onClose() }}
          right={{ label: "Pilih", onPress: () => onClose(dateOf(day)) }}
        />
      }
    >
      <p aria-live="polite" className="pb-12 text-center font-semibold text-16 text-brand">
        {formatDate(dateOf(day), "long")}
      </p>
      <MonthChooser day={day} firstDay={firstDay} lastDay={lastDay} onChoose={choose} />
      <DayGrid day={day} firstDay={firstDay} lastDay={lastDay} onChoose={choose} />
    </SheetFrame>
  );
}

interface CalendarProps {
  day: number;
  firstDay: number;
  lastDay: number;
  onChoose: (day: number) => void;
}

function MonthChooser({ day, firstDay, lastDay, onChoose }: CalendarProps) {
  const { year, month } = monthOf(day);
  const [earliest, latest] = [monthOf(firstDay), monthOf(lastDay)];
  // Replaces only the given part of the month. The arrows can ask for month 0 or 13, so
  // `moveToMonth` has to take these as months of the neighbouring year.
  const go = (to: Partial<Month>) => onChoose(moveToMonth(day, { year, month, ...to }));
  // The first and last year list only their months within the limits: March to August of one year
  // gives 3 to 8. As `day` is kept within the limits, its month is always among them.
  const months = range(year === earliest.year ? earliest.month : 1, year === latest.year ? latest.month : 12);
  return (
    <div className="flex items-center justify-between pb-8">
      <Arrow icon={PreviousIcon} label="Bulan sebelumnya" onPress={() => go({ month: month - 1 })} />
      <div className="flex gap-8">
        <Choice label="Bulan" value={month} values={months} nameOf={monthName} onChange={(month) => go({ month })} />
        <Choice
          label="Tahun"
          value={year}
          values={range(earliest.year, latest.year)}
          nameOf={String}
          onChange={(year) => go({ year })}
        />
      </div>
      <Arrow icon={NextIcon} label="Bulan berikutnya" onPress={() => go({ month: month + 1 })} />
    </div>
  );
}

/**
 * `ArrowIcon` needs its capital: JSX would take a lowercase name for an HTML tag.
 */
function Arrow({ icon: ArrowIcon, label, onPress }: { icon: Icon; label: string; onPress: () => void }) {
  return (
    <button type="button" aria-label={label} onClick={onPress} className="p-10">
      <ArrowIcon className="size-20" />
    </button>
  );
}

interface ChoiceProps {
  label: string;
  value: number;
  values: number[];
  nameOf: (value: number) => string;
  onChange: (value: number) => void;
}
/**
 * An option's value is a string in the DOM, hence `Number`. The icon lets presses through to the
 * select below it.
 */
function Choice({ label, value, values, nameOf, onChange }: ChoiceProps) {
  return (
    <span className="relative flex items-center">
      <select
        aria-label={label}
        value={value}
        onChange={(event) => onChange(Number(event.currentTarget.value))}
        className="h-40 appearance-none rounded-4 bg-surface pr-32 pl-12 font-medium text-14"
      >
        {values.map((each) => (
          <option key={each} value={each}>
            {nameOf(each)}
          </option>
        ))}
      </select>
      <DownIcon className="pointer-events-none absolute right-10 size-14" />
    </span>
  );
}

const weekdays = ["Min", "Sen", "Sel", "Rab", "Kam", "Jum", "Sab"];
/**
 * Up and down move by 7 days, one row of the grid.
 */
const arrowKeys: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 };

/**
 * Only the chosen day can be reached with Tab; the arrow keys move on from there.
 */
function DayGrid({ day, firstDay, lastDay, onChoose }: CalendarProps) {
  const chosen = useRef<HTMLButtonElement>(null);
  const { days, emptyPlaces } = monthSheet(day);
  const pressKey = (event: KeyboardEvent) => {
    const step = arrowKeys[event.key];
    if (!step) return;
    event.preventDefault();
    // Renders the new day at once, so that `chosen` already points to its button on the next line,
    // even in another month. Otherwise the old button would get the focus.
    flushSync(() => onChoose(day + step));
    chosen.current?.focus();
  };
  // The minimum height fits the weekdays and six weeks, 24 + 6 × 40 = 264, so the sheet keeps its
  // height from month to month. Only the first day needs a column: after 3 empty places it starts
  // in column 4, and the rest follow.
  return (
    <fieldset
      aria-label="Tanggal"
      onKeyDown={pressKey}
      className="grid min-h-[calc(264*var(--u))] grid-cols-7 content-start text-center text-12"
    >
      {weekdays.map((weekday) => (
        <span key={weekday} className="flex h-24 items-center justify-center text-10 text-ink-300">
          {weekday}
        </span>
      ))}
      {days.map((each, index) => (
        <button
          key={each}
          ref={each === day ? chosen : undefined}
          type="button"
          aria-label={formatDate(dateOf(each), "long")}
          aria-pressed={each === day}
          disabled={each < firstDay || each > lastDay}
          tabIndex={each === day ? 0 : -1}
          onClick={() => onChoose(each)}
          style={{ gridColumnStart: index === 0 ? emptyPlaces + 1 : undefined }}
          className={`mx-auto size-40 rounded-full disabled:text-disabled ${each === day ? "bg-brand font-semibold text-white" : ""}`}
        >
          {index + 1}
        </button>
      ))}
    </fieldset>
  );
}

const monthNames = new Intl.DateTimeFormat("id", { month: "long", timeZone: "UTC" });
/**
 * Months count from 1 here, but from 0 in `Date.UTC`. Both sides use UTC, or the first of a month
 * could fall into the previous one.
 */
const monthName = (month: number) => monthNames.format(Date.UTC(2000, month - 1));
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index);
