import { bool, int, model, type RecordOf, record, text } from "@/core/record";

const GlobalConfigAndroidModel = record("GlobalConfigAndroidModel", { buildNumber: int({ required: true }) });
const GlobalConfigIosModel = record("GlobalConfigIosModel", { buildNumber: int({ required: true }) });

/** Says which builds of the app may still be used, and whether the marketplace is closed for maintenance. */
export const GlobalConfigModel = record("GlobalConfigModel", {
  appVersion: text({ required: true }),
  buildNumber: int({ required: true }),
  maintenance: bool({ required: true }),
  forceUpdate: bool({ required: true }),
  androidAppId: text({ required: true }),
  iosAppId: text({ required: true }),
  /** Holds the oldest build number that may still be used, on iPhones too. */
  android: model(GlobalConfigAndroidModel, { required: true }),
  ios: model(GlobalConfigIosModel, { required: true }),
});
export type GlobalConfigModel = RecordOf<typeof GlobalConfigModel>;
