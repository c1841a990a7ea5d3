import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, loadAll } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { BannerModel } from "../explore/explore.model";
import type { VoucherTopupCategoryModel } from "./topup.model";
import { getVoucherTopupBanners, getVoucherTopupList } from "./topup.service";

export const VoucherTopupEvent = events<{
  started: void;
  getVoucherTopupBanner: void;
}>("VoucherTopupEvent");

export const VoucherTopupState = record("VoucherTopupState", {
  /** The games that credit is sold for, and those with vouchers. None before somebody asks. */
  topup: value<Loaded<readonly VoucherTopupCategoryModel[]> | null>(null),
  voucher: value<Loaded<readonly VoucherTopupCategoryModel[]> | null>(null),
  listBanners: value<Loaded<readonly BannerModel[]> | null>(null),
});
export type VoucherTopupState = RecordOf<typeof VoucherTopupState>;

/** The catalogue of what can be topped up, as home and its own pages show it. */
export class VoucherTopupBloc extends Bloc<EventOf<typeof VoucherTopupEvent>, VoucherTopupState> {
  /** It is the same for everybody. */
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
