import { useEffect, useState } from "react";
import { nowDateTime } from "@/core/clock";
import { readBuildNumber } from "@/core/headers";
import { wholeNumber } from "@/core/record";
import { readSecureValue, readStoredDate, StorageKey, storedDateText, writeSecureValue } from "@/core/storage";

const aDay = 86_400_000;

/** True if the news is due: for each new build until the user presses "Close", and for one day after that. */
async function isWhatsNewDue(): Promise<boolean> {
  const expiry = await readSecureValue(StorageKey.expiredWhatsNew);
  if (typeof expiry === "string" && nowDateTime() < readStoredDate(expiry)) return true;
  return (await closedBuild()) < (await readBuildNumber());
}

export function useIsWhatsNewDue(): boolean {
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    isWhatsNewDue().then(setDue);
  }, []);
  return isDue;
}

/**
 * Remembers that the user has closed the news of this build. The first time, this also starts the last day on which the
 * news is shown.
 */
export async function rememberWhatsNewClosed() {
  const build = await readBuildNumber();
  if ((await closedBuild()) < build) {
    const tomorrow = new Date(nowDateTime().getTime() + aDay);
    await writeSecureValue(StorageKey.expiredWhatsNew, storedDateText(tomorrow));
  }
  await writeSecureValue(StorageKey.wmBuildNumber, build);
}

const closedBuild = async () => wholeNumber(await readSecureValue(StorageKey.wmBuildNumber)) ?? 0;
