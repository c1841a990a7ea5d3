import type { Api } from "../api";
import { accountRoutes } from "./accounts";
import { activityRoutes } from "./activities";
import { addressRoutes } from "./addresses";
import { biddingRoutes } from "./bidding";
import { cartRoutes } from "./cart";
import { cartCheckoutRoutes } from "./cartCheckout";
import { categoryRoutes } from "./categories";
import { chatRoutes } from "./chats";
import { checkoutRoutes } from "./checkout";
import { complaintRoutes } from "./complaints";
import { consignRoutes } from "./consign";
import { consignmentRoutes } from "./consignments";
import { discussionRoutes } from "./discussions";
import { feedRoutes } from "./feed";
import { homeRoutes } from "./home";
import { identityRoutes } from "./identity";
import { membershipRoutes } from "./membership";
import { notificationRoutes } from "./notifications";
import { orderRoutes } from "./orders";
import { paymentRoutes } from "./payments";
import { pinRoutes } from "./pin";
import { profileRoutes } from "./profile";
import { ratingRoutes } from "./ratings";
import { regionRoutes } from "./regions";
import { registrationRoutes } from "./registration";
import { saleRoutes } from "./sales";
import { securityRoutes } from "./security";
import { sellerRoutes } from "./sellers";
import { staffChatRoutes } from "./staffChats";
import { storeRoutes } from "./stores";
import { topupRoutes } from "./topup";
import { trackingRoutes } from "./tracking";
import { voucherRoutes } from "./vouchers";
import { walletRoutes } from "./wallet";
import { wishlistRoutes } from "./wishlist";

/** All routes of the marketplace's API. A new feature gets a file in this folder and a line here. */
export const routes: ((api: Api) => void)[] = [
  accountRoutes,
  activityRoutes,
  addressRoutes,
  biddingRoutes,
  cartRoutes,
  cartCheckoutRoutes,
  categoryRoutes,
  chatRoutes,
  checkoutRoutes,
  complaintRoutes,
  consignRoutes,
  consignmentRoutes,
  discussionRoutes,
  feedRoutes,
  homeRoutes,
  identityRoutes,
  membershipRoutes,
  notificationRoutes,
  orderRoutes,
  paymentRoutes,
  pinRoutes,
  profileRoutes,
  ratingRoutes,
  regionRoutes,
  registrationRoutes,
  saleRoutes,
  securityRoutes,
  sellerRoutes,
  staffChatRoutes,
  storeRoutes,
  topupRoutes,
  trackingRoutes,
  voucherRoutes,
  walletRoutes,
  wishlistRoutes,
];
