import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, loadAll } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { BannerModel } from "@/modules/banner/banner.model";
import type { VoucherTopupCategoryModel } from "./topup.model";
import { getVoucherTopupBanners, getVoucherTopupList } from "./topup.service";

export const VoucherTopupEvent = events<{
  started: void;
  getVoucherTopupBanner: void;
}>("VoucherTopupEvent");

export const VoucherTopupState = record("VoucherTopupState", {
  /** The games with top-ups (`topup`) and those with vouchers (`voucher`); null until they are first requested. */
  topup: value<Loaded<readonly VoucherTopupCategoryModel[]> | null>(null),
  voucher: value<Loaded<readonly VoucherTopupCategoryModel[]> | null>(null),
  listBanners: value<Loaded<readonly BannerModel[]> | null>(null),
});
export type VoucherTopupState = RecordOf<typeof VoucherTopupState>;

/** The catalogue of games with top-ups and vouchers, and its banners. */
export class VoucherTopupBloc extends Bloc<EventOf<typeof VoucherTopupEvent>, VoucherTopupState> {
  /** The catalogue is the same for every user. */
  static override readonly lifetime = "app";

  protected readonly handlers = this.define({
    started: latest((_, work) =>
      loadAll(
        load(this, "topup", getVoucherTopupList("topup", work.signal), work),
        load(this, "voucher", getVoucherTopupList("voucher", work.signal), work),
      ),
    ),
    getVoucherTopupBanner: latest((_, work) => load(this, "listBanners", getVoucherTopupBanners(work.signal), work)),
  });

  constructor() {
    super(VoucherTopupState());
  }
}
