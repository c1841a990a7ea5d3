import { bool, int, model, type RecordOf, record, text } from "@/core/record";

const GlobalConfigAndroidModel = record("GlobalConfigAndroidModel", { buildNumber: int({ required: true }) });
const GlobalConfigIosModel = record("GlobalConfigIosModel", { buildNumber: int({ required: true }) });

/** Which builds may still be used, and whether the marketplace is open at all. */
export const GlobalConfigModel = record("GlobalConfigModel", {
  appVersion: text({ required: true }),
  buildNumber: int({ required: true }),
  maintenance: bool({ required: true }),
  forceUpdate: bool({ required: true }),
  androidAppId: text({ required: true }),
  iosAppId: text({ required: true }),
  /** Its build number is the oldest one that may still be used, on every platform. */
  android: model(GlobalConfigAndroidModel, { required: true }),
  ios: model(GlobalConfigIosModel, { required: true }),
});
export type GlobalConfigModel = RecordOf<typeof GlobalConfigModel>;
