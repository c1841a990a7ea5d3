/*
 * Polls the remote config for as long as the bloc's loop runs and turns each result into state.
 * `started` launches the loop and meanwhile restores the stored discount; the loop sends what it
 * reads back as events, whose handlers emit the new state. Version data bypasses the state and
 * goes straight to `checkVersion`.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { equal } from "@/core/equal";
import { type RecordOf, record, value } from "@/core/record";
import { readSecureValue, StorageKey, writeSecureValue } from "@/core/storage";
import { readRemoteConfig } from "./remoteConfig";
import { checkVersion } from "./versionCheck";

export const AppEvent = events<{
  started: void;
  getRemoteConfig: void;
  setConsignDiscount: { discount: unknown };
  setGiveAway: { giveAway: unknown };
  setAlertTransaction: { alertTransaction: unknown };
}>("AppEvent");

/** Remote switches, which the server can change without a new release. Each can hold any JSON. */
export const AppState = record("AppState", {
  /** Null at first, then the last known value, or false if there is none. */
  consignDiscount: value<unknown>(null),
  alertTransaction: value<unknown>(null),
  giveaway: value<unknown>(null),
});
export type AppState = RecordOf<typeof AppState>;

const firstCheckAfter = 2200;
const checkEvery = 60_000;

export class AppBloc extends Bloc<EventOf<typeof AppEvent>, AppState> {
  static override readonly lifetime = "app";

  protected readonly handlers = this.define({
    started: async () => {
      this.add(AppEvent.getRemoteConfig());
      // starts with the last known value, so that the home page looks as it did before
      const discount = await readSecureValue(StorageKey.consignDiscount);
      // Reading the storage takes time; the null check keeps an old stored value from replacing
      // one that has been set since.
      if (discount !== null && this.state.consignDiscount === null) this.add(AppEvent.setConsignDiscount({ discount }));
    },
    getRemoteConfig: latest(async (_, { signal }) => {
      await delay(firstCheckAfter, signal);
      while (!signal.aborted) {
        const config = await readRemoteConfig();
        // The default applies only to undefined: a missing value keeps the current one, while null
        // becomes false below. With nothing known yet, null also ends as false, which marks the
        // value as loaded.
        const { consignDiscount = this.state.consignDiscount } = config;
        this.add(AppEvent.setConsignDiscount({ discount: consignDiscount ?? false }));
        if (config.giveAway !== undefined) this.add(AppEvent.setGiveAway({ giveAway: config.giveAway }));
        if (config.alertTransaction !== undefined)
          this.add(AppEvent.setAlertTransaction({ alertTransaction: config.alertTransaction }));
        // Awaited, so the next minute starts only once the version check has finished.
        if (config.version !== undefined) await checkVersion(config.version);
        await delay(checkEvery, signal);
      }
    }),
    setConsignDiscount: async ({ discount }, { emit }) => {
      // The loop sends this event at every check; without the comparison, an unchanged value would
      // be emitted and written to storage each time.
      if (equal(discount, this.state.consignDiscount)) return;
      emit(this.state.copyWith({ consignDiscount: discount }));
      await writeSecureValue(StorageKey.consignDiscount, discount);
    },
    // Unlike the discount, this value and the next are not stored, so they are null again at each
    // start.
    setGiveAway: ({ giveAway }, { emit }) => emit(this.state.copyWith({ giveaway: giveAway })),
    setAlertTransaction: ({ alertTransaction }, { emit }) => emit(this.state.copyWith({ alertTransaction })),
  });

  constructor() {
    super(AppState());
    // Field initialisers run once `super` returns, so `handlers` is defined before this first
    // event is added.
    this.add(AppEvent.started());
  }
}
