import { settings } from "@/core/settings";
import { farewellIsSaid } from "@/modules/auth/accounts.service";
import { subscribeToTopic, unsubscribeFromTopic } from "@/platform/push";

/** The lists of new products that a phone can be told of: ordinary ones, and those that can be bid for. */
const productTopics = {
  normal: `${settings.environment}_product_normal`,
  snatch: `${settings.environment}_product_snatch`,
} as const;

export type ProductList = keyof typeof productTopics;

/** Puts this phone on a list, or takes it off. */
export async function followProducts(kind: ProductList, isFollowed: boolean) {
  await farewellIsSaid();
  await (isFollowed ? subscribeToTopic : unsubscribeFromTopic)(productTopics[kind]);
}
