import { subscribeToTopic, unsubscribeFromTopic } from "@/platform/push";
import { lastSignOutDone, topicName } from "./accounts.service";

/** The push topics for new products: ordinary products, and products that can be bid for. */
const productTopics = { normal: "product_normal", snatch: "product_snatch" } as const;

export type ProductList = keyof typeof productTopics;

/** Subscribes this phone to a topic, or unsubscribes it. */
export async function followProducts(kind: ProductList, isFollowed: boolean) {
  await lastSignOutDone();
  await (isFollowed ? subscribeToTopic : unsubscribeFromTopic)(topicName(productTopics[kind]));
}
