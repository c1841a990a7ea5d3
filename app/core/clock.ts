import { simulatedDevice } from "@/platform/simulatedDevice";

/** How many milliseconds the server's clock is ahead of the phone's. */
let correction = 0;

/**
 * Returns the server's time. The whole app uses it, because players set their phones a day ahead for a game, and an
 * order must not expire because of that. Testers can set another time.
 */
export function nowDateTime(): Date {
  return simulatedDevice.now ?? new Date(phoneTime() + correction);
}

const phoneTime = () => Date.now() + simulatedDevice.clockError;

/**
 * Corrects the clock by a response's `Date` header. Small differences are ignored: the header has only whole seconds,
 * and the response took a moment to arrive.
 */
export function learnServerTime(date: string | undefined, answerTook: number) {
  const served = Date.parse(date ?? "");
  if (Number.isNaN(served)) return;
  // `answerTook` is negative if the phone's clock was set back in the meantime
  const took = Math.max(0, answerTook);
  const found = served + 500 + took / 2 - phoneTime();
  if (Math.abs(found - correction) > 1000 + took) correction = found;
}

/** Waits. If the signal aborts, the promise resolves early; it never rejects. */
export function delay(milliseconds: number, signal?: AbortSignal): Promise<void> {
  return new Promise((done) => {
    if (signal?.aborted) return done();
    const timer = setTimeout(finish, milliseconds);
    signal?.addEventListener("abort", finish, { once: true });
    function finish() {
      clearTimeout(timer);
      signal?.removeEventListener("abort", finish);
      done();
    }
  });
}

const form =
  /^([+-]?\d{4,6})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:[.,](\d{1,9}))?)?)?\s*(Z|[+-]\d\d(?::?\d\d)?)?$/i;

/** Reads "2024-05-01 13:45:10" and similar ISO 8601 forms. A text without a time zone is in Jakarta time. */
export function parseDateTime(text: string): Date {
  const parts = form.exec(text.trim());
  if (!parts) throw new TypeError("expected a date");
  const [, year, month, day, hour = "0", minute = "0", second = "0", fraction = "0", zone = "+07:00"] = parts;
  const milliseconds = Number(fraction.padEnd(3, "0").slice(0, 3));
  const local = new Date(0);
  local.setUTCFullYear(Number(year), Number(month) - 1, Number(day));
  local.setUTCHours(Number(hour), Number(minute), Number(second), milliseconds);
  if (local.getUTCMonth() !== Number(month) - 1 || Number(hour) > 24) throw new TypeError("no such date");
  return new Date(local.getTime() - zoneOffset(zone));
}

function zoneOffset(zone: string): number {
  if (/^z$/i.test(zone)) return 0;
  const digits = zone.slice(1).replace(":", "");
  const minutes = Number(digits.slice(0, 2)) * 60 + Number(digits.slice(2) || 0);
  return (zone.startsWith("-") ? -minutes : minutes) * 60_000;
}

/** Returns the current time if the text can't be read. */
export function parseDateOrNow(text: string | null | undefined): Date {
  try {
    return parseDateTime(text ?? "");
  } catch {
    return nowDateTime();
  }
}

/** Jakarta is seven hours ahead of UTC all year. */
const shiftToJakarta = (date: Date) => new Date(date.getTime() + 7 * 3_600_000);

/** Returns the time in the server's format and zone, such as "2024-05-01 13:45:10". */
export const serverTimeText = (date: Date) => shiftToJakarta(date).toISOString().slice(0, 19).replace("T", " ");

export function jakartaTime(date: Date) {
  const shifted = shiftToJakarta(date);
  return {
    year: shifted.getUTCFullYear(),
    month: shifted.getUTCMonth() + 1,
    day: shifted.getUTCDate(),
    weekday: shifted.getUTCDay(),
    hour: shifted.getUTCHours(),
    minute: shifted.getUTCMinutes(),
    second: shifted.getUTCSeconds(),
    millisecond: shifted.getUTCMilliseconds(),
  };
}
