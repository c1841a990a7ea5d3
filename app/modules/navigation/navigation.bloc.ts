import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { nowDateTime } from "@/core/clock";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import { settings } from "@/core/settings";
import { readSecureText, readStoredDate, StorageKey, storedDateText, writeSecureText } from "@/core/storage";
import { isMadeHere } from "@/modules/profile/accountsMadeHere";
import { signedInMember } from "@/modules/profile/signedInMember";
import { openOutsideLink } from "@/platform/links";
import type { WhatsNewModel } from "./navigation.model";
import { getWhatsNew } from "./navigation.service";

export const BottomNavigationEvent = events<{
  started: void;
  getWhatsNew: void;
  setPageIndex: { index: number };
  setLastIndex: { index: number };
  closeRateApp: void;
  rateNow: void;
  showKycVerification: void;
  setIsNeverShowAgain: void;
  closeKycDialog: void;
}>("BottomNavigationEvent");

export const BottomNavigationState = record("BottomNavigationState", {
  /** The index of the open tab in `VLMainMenu`. */
  pageIndex: value(0),
  /** The tab that the user opened last: "back" leads from there to the home tab. */
  lastPageIndex: value(0),
  whatsNew: value<Loaded<WhatsNewModel | null>>(waiting),
  /** The main screen asks for a rating when this becomes true. */
  isShowRated: value(false),
  /** The main screen shows the notice about a reset verification when this becomes true. */
  isShowKyc: value(false),
  /** True if the member has ticked "never again" in the notice about a reset verification. */
  isNeverShowKyc: value(false),
});
export type BottomNavigationState = RecordOf<typeof BottomNavigationState>;

const aMonth = 30 * 86_400_000;

/** The open tab of the main screen, and the prompts that are due there. */
export class BottomNavigationBloc extends Bloc<EventOf<typeof BottomNavigationEvent>, BottomNavigationState> {
  /** The tab stays open when a guest signs in, and when a member's session expires. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    started: latest(async (_, { emit }) => {
      const isShowRated = await isRatingDue();
      emit(this.state.copyWith({ isShowRated }));
      this.add(BottomNavigationEvent.showKycVerification());
    }),
    getWhatsNew: latest((_, work) => load(this, "whatsNew", getWhatsNew(work.signal), work)),
    setPageIndex: ({ index }, { emit }) => emit(this.state.copyWith({ pageIndex: index })),
    setLastIndex: ({ index }, { emit }) => emit(this.state.copyWith({ lastPageIndex: index })),
    closeRateApp: () => writeSecureText(StorageKey.expiredRating, storedDateText(inAMonth())),
    rateNow: async (_, { emit }) => {
      emit(this.state.copyWith({ isShowRated: false }));
      const written = writeSecureText(StorageKey.expiredRating, "");
      openOutsideLink(settings.playStoreUrl);
      await written;
    },
    showKycVerification: async (_, { emit }) => {
      const user = await signedInMember();
      const isWanted = await wantsKycNotice();
      const isReset = user?.verificationIdentityStatus === 0 && user.isFillPassPin === 1;
      const isDue = isReset && isWanted && !(await isMadeHere(user.id));
      emit(this.state.copyWith({ isShowKyc: isDue }));
    },
    setIsNeverShowAgain: (_, { emit }) => emit(this.state.copyWith({ isNeverShowKyc: !this.state.isNeverShowKyc })),
    closeKycDialog: () => writeSecureText(StorageKey.showKycVerification, String(!this.state.isNeverShowKyc)),
  });

  constructor() {
    super(BottomNavigationState());
    this.add(BottomNavigationEvent.getWhatsNew());
  }
}

/** Selects a tab of the main screen. Pages above the main screen stay open. */
export function switchTab(index: number) {
  const bloc = read(BottomNavigationBloc);
  bloc.add(BottomNavigationEvent.setPageIndex({ index }));
  bloc.add(BottomNavigationEvent.setLastIndex({ index }));
}

/** Members are asked to rate the app a month after signing in, and again a month after each "later". */
async function isRatingDue(): Promise<boolean> {
  const isEnabled = (await readSecureText(StorageKey.isShowRated)) === "true";
  const expiry = await readSecureText(StorageKey.expiredRating);
  return session.isLoggedIn && isEnabled && !!expiry && readStoredDate(expiry) <= nowDateTime();
}
const inAMonth = () => new Date(nowDateTime().getTime() + aMonth);

async function wantsKycNotice(): Promise<boolean> {
  const stored = await readSecureText(StorageKey.showKycVerification);
  if (stored === null) await writeSecureText(StorageKey.showKycVerification, "true");
  return stored === null || stored === "true";
}
