/*
 * Finds the React component for the name of a route. The table holds one component per route, and
 * the compiler compares it with the type of `routes`, so a route without a screen does not
 * compile. Apart from the splash screen, which is imported directly, the pages are loaded through
 * dynamic imports, and `fetchPagesAhead` can start some of these loads early. When the module
 * loads, the pages listed in `membersPages` are wrapped in `MembersPage` once and kept in a map.
 * `screenOf` asks that map first and then the plain table, so other code gets the wrapped version
 * of such a page.
 */
import { type ComponentType, createElement } from "react";
import { fetchAhead, lazyScreen } from "./core/lazyScreen";
import type { Screen, ScreensOf } from "./core/route";
import { session } from "./core/session";
import { membersPages } from "./membersPages";
import SplashView from "./modules/auth/view/splash.view";
import type { routes } from "./routes";
import { ArrivingPage } from "./ui/ArrivingPage";
import { MembersPage } from "./ui/MembersPage";

/** A page whose code is not part of what the app starts with. */
const page = <P extends object>(load: () => Promise<{ default: ComponentType<P> }>) => lazyScreen(load, ArrivingPage);

/** The screens by their route's name. */
const screens = {
  splash: SplashView,
  navigation: page(() => import("./modules/navigation/navigation.view")),
  feeds: page(() => import("./modules/feed/feeds.view")),
  "web-app": page(() => import("./modules/app/view/web-app.view")),
  auth: page(() => import("./modules/auth/view/auth.view")),
  "forgot-password": page(() => import("./modules/auth/view/forgot-password.view")),
  "sign-up": page(() => import("./modules/auth/view/sign-up.view")),
  "input-data": page(() => import("./modules/auth/view/input-data.view")),
  "input-password": page(() => import("./modules/auth/view/input-password.view")),
  "input-pin": page(() => import("./modules/auth/view/input-pin.view")),
  "input-conf-pin": page(() => import("./modules/auth/view/input-conf-pin.view")),
  otp: page(() => import("./modules/auth/view/otp.view")),
  profile: page(() => import("./modules/profile/view/profile.view")),
  "detail-account": page(() => import("./modules/profile/view/detail-account.view")),
  "account-setting": page(() => import("./modules/profile/view/account-setting.view")),
  "change-phone-number": page(() => import("./modules/profile/view/change-phone-number.view")),
  "otp-change-phone": page(() => import("./modules/profile/view/otp-change-phone.view")),
  "change-email": page(() => import("./modules/profile/view/change-email.view")),
  "otp-change-email": page(() => import("./modules/profile/view/otp-change-email.view")),
  wishlist: page(() => import("./modules/wishlist/view/wishlist.view")),
  "verify-account": page(() => import("./modules/verification/view/verify-account.view")),
  "status-profile": page(() => import("./modules/verification/view/status-profile.view")),
  "close-account": page(() => import("./modules/closeAccount/view/close-account.view")),
  leaderboard: page(() => import("./modules/leaderboard/leaderboard.view")),
  membership: page(() => import("./modules/membership/view/membership.view")),
  "history-membership": page(() => import("./modules/membership/view/history-membership.view")),
  "how-top-point": page(() => import("./modules/membership/view/how-top-point.view")),
  withdraw: page(() => import("./modules/wallet/view/withdraw.view")),
  "withdraw-detail": page(() => import("./modules/wallet/view/withdraw-detail.view")),
  account: page(() => import("./modules/bankAccount/view/account.view")),
  "add-account": page(() => import("./modules/bankAccount/view/add-account.view")),
  "withdraw-confirmation": page(() => import("./modules/access/view/withdraw-confirmation.view")),
  settings: page(() => import("./modules/profile/view/settings.view")),
  address: page(() => import("./modules/address/view/address.view")),
  "add-address": page(() => import("./modules/address/view/add-address.view")),
  "notification-setting": page(() => import("./modules/notification/view/notification-setting.view")),
  "security-landing": page(() => import("./modules/auth/view/security-landing.view")),
  "security-change-password": page(() => import("./modules/auth/view/security-change-password.view")),
  "old-pin": page(() => import("./modules/auth/view/old-pin.view")),
  "forgot-pin": page(() => import("./modules/auth/view/forgot-pin.view")),
  "otp-forgot-pin": page(() => import("./modules/auth/view/otp-forgot-pin.view")),
  "reset-pin": page(() => import("./modules/auth/view/reset-pin.view")),
  "confirmation-reset-pin": page(() => import("./modules/auth/view/confirmation-reset-pin.view")),
  "store-list-showcase": page(() => import("./modules/store/view/store-list-showcase.view")),
  "store-create-showcase": page(() => import("./modules/store/view/store-create-showcase.view")),
  "store-seller-detail": page(() => import("./modules/store/view/store-seller-detail.view")),
  "store-front-seller-detail-product-list": page(() => import("./modules/store/view/showcase-products.view")),
  "store-seller-info": page(() => import("./modules/store/view/store-seller-info.view")),
  "whats-new": page(() => import("./modules/navigation/view/whats-new.view")),
  product: page(() => import("./modules/productDetail/view/product.view")),
  "product-bid": page(() => import("./modules/bidding/view/product-bid.view")),
  "snatch-product": page(() => import("./modules/bidding/view/snatch-product.view")),
  "snatch-information-details": page(() => import("./modules/bidding/view/snatch-information-details.view")),
  queue: page(() => import("./modules/bidding/view/queue.view")),
  "product-account-item": page(() => import("./modules/productDetail/view/product-account-item.view")),
  cart: page(() => import("./modules/cart/view/cart.view")),
  "cart-checkout": page(() => import("./modules/cart/view/cart-checkout.view")),
  checkout: page(() => import("./modules/checkout/view/checkout.view")),
  payment: page(() => import("./modules/payment/view/payment.view")),
  "payment-select": page(() => import("./modules/payment/view/payment-select.view")),
  "payment-webview": page(() => import("./modules/payment/view/payment-webview.view")),
  "payment-bca": page(() => import("./modules/payment/view/payment-bca.view")),
  "payment-qris": page(() => import("./modules/payment/view/payment-qris.view")),
  "payment-success": page(() => import("./modules/payment/view/payment-success.view")),
  transaction: page(() => import("./modules/transaction/view/transaction.view")),
  "sale-transaction": page(() => import("./modules/transaction/view/sale-transaction.view")),
  "purchase-transaction": page(() => import("./modules/transaction/view/purchase-transaction.view")),
  "order-history": page(() => import("./modules/shipping/view/order-history.view")),
  "order-document": page(() => import("./modules/transaction/view/order-document.view")),
  "order-tracking": page(() => import("./modules/shipping/view/order-tracking.view")),
  "same-day-tracking": page(() => import("./modules/shipping/view/same-day-tracking.view")),
  "live-tracking": page(() => import("./modules/shipping/view/live-tracking.view")),
  "freight-tracking": page(() => import("./modules/shipping/view/freight-tracking.view")),
  "courier-info": page(() => import("./modules/shipping/view/courier-info.view")),
  "pickup-request": page(() => import("./modules/shipping/view/pickup-request.view")),
  "input-receipt": page(() => import("./modules/shipping/view/input-receipt.view")),
  "scan-receipt": page(() => import("./modules/shipping/view/scan-receipt.view")),
  "detail-booking-code": page(() => import("./modules/shipping/view/detail-booking-code.view")),
  "chat-certified-seller": page(() => import("./modules/chat/view/chat-certified-seller.view")),
  "chat-certified-list": page(() => import("./modules/chat/view/chat-certified-list.view")),
  "admin-chat": page(() => import("./modules/chat/view/admin-chat.view")),
  "chat-seller": page(() => import("./modules/chat/view/chat-seller.view")),
  complaint: page(() => import("./modules/complaint/view/complaint.view")),
  "charge-payment-complaint": page(() => import("./modules/complaint/view/charge-payment-complaint.view")),
  "payment-success-charge": page(() => import("./modules/complaint/view/payment-success-charge.view")),
  "complaint-form": page(() => import("./modules/complaint/view/complaint-form.view")),
  "change-complaint-solution": page(() => import("./modules/complaint/view/change-complaint-solution.view")),
  "center-complaint": page(() => import("./modules/complaint/view/center-complaint.view")),
  "voucher-topup-transaction": page(() => import("./modules/transaction/view/voucher-topup-transaction.view")),
  activity: page(() => import("./modules/activity/view/activity.view")),
  notification: page(() => import("./modules/notification/view/notification.view")),
  discussion: page(() => import("./modules/discussion/view/discussion.view")),
  "center-discussion": page(() => import("./modules/discussion/view/center-discussion.view")),
  consign: page(() => import("./modules/consign/view/consign.view")),
  "select-game-id": page(() => import("./modules/consign/view/select-game-id.view")),
  "select-sales-type-id": page(() => import("./modules/consign/view/select-sales-type-id.view")),
  "status-product": page(() => import("./modules/productConsign/view/status-product.view")),
  "list-product": page(() => import("./modules/productConsign/view/list-product.view")),
  "draft-product": page(() => import("./modules/productConsign/view/draft-product.view")),
  "response-consign": page(() => import("./modules/productConsign/view/response-consign.view")),
  "cek-harga-fee": page(() => import("./modules/consign/view/cek-harga-fee.view")),
  search: page(() => import("./modules/search/view/search.view")),
  "see-all-category": page(() => import("./modules/category/view/see-all-category.view")),
  "see-all-location": page(() => import("./modules/location/view/see-all-location.view")),
  "detail-location": page(() => import("./modules/location/view/detail-location.view")),
  giveaway: page(() => import("./modules/explore/view/giveaway.view")),
  "hobbies-category": page(() => import("./modules/category/view/hobbies-category.view")),
  "see-all-collection": page(() => import("./modules/explore/view/see-all-collection.view")),
  "brand-category": page(() => import("./modules/category/view/brand-category.view")),
  "need-response": page(() => import("./modules/needResponse/view/need-response.view")),
  "rating-user-view": page(() => import("./modules/rating/view/rating-user.view")),
  "pending-rating-view": page(() => import("./modules/rating/view/pending-rating.view")),
  "rating-store-view": page(() => import("./modules/store/view/rating-store.view")),
  "complete-profile": page(() => import("./modules/auth/view/complete-profile.view")),
  "register-store": page(() => import("./modules/seller/view/register-store.view")),
  "store-address-info": page(() => import("./modules/seller/view/store-address-info.view")),
  "store-courier-info": page(() => import("./modules/seller/view/store-courier-info.view")),
  "store-operational-hours": page(() => import("./modules/seller/view/store-operational-hours.view")),
  "seller-info": page(() => import("./modules/seller/view/seller-info.view")),
  "seller-profile": page(() => import("./modules/seller/view/seller-profile.view")),
  "topup-view": page(() => import("./modules/topup/view/topup.view")),
  "topup-explore-view": page(() => import("./modules/topup/view/topup-explore.view")),
  "topup-game-checkout": page(() => import("./modules/topup/view/topup-game-checkout.view")),
  "topup-pulsa-checkout": page(() => import("./modules/topup/view/topup-pulsa-checkout.view")),
  "topup-confirmation": page(() => import("./modules/topup/view/topup-confirmation.view")),
  "payment-voucher-topup": page(() => import("./modules/payment/view/payment-voucher-topup.view")),
  "camera-view": page(() => import("./modules/media/view/camera.view")),
} satisfies ScreensOf<typeof routes>;

/** Fetches the pages while nobody waits for them; first those that most people open next. */
export function fetchPagesAhead() {
  // The order is the priority. A guest's list begins with the sign-in page, followed by
  // navigation, product and search. A member's list has navigation twice, at the first and the
  // second place, which costs no second download because importing the same module again gives the
  // module that is already there. The session is read when the function is called, so call it only
  // once it is known whether somebody is signed in. The entries come straight from `screens`,
  // since the wrappers made for members are ordinary functions and not the results of
  // `lazyScreen`.
  fetchAhead([
    session.isLoggedIn ? screens.navigation : screens.auth,
    screens.navigation,
    screens.product,
    screens.search,
  ]);
}

/** For developers: all pieces of the kit on one page. A production build has neither the route nor the page. */
const sandboxScreens =
  import.meta.env.MODE === "sandbox" ? { kit: page(() => import("./ui/gallery/GalleryPage")) } : {};

/**
 * Joins both tables for lookups by a name that is known only at run time. The app's own screens
 * are spread last, so they would win if a sandbox page ever had the same name. Outside the sandbox
 * the first table is empty and "kit" is simply absent. The values are typed as unknown because the
 * screens expect different parameters and share no useful common type. Only `screens` is checked
 * against the routes, so a new sandbox route needs its page added to `sandboxScreens` by hand.
 */
const allScreens: Readonly<Record<string, unknown>> = { ...sandboxScreens, ...screens };
/**
 * The cast gives up what the compiler knows about a screen's parameters: "otp" needs an email, for
 * instance, but the result accepts just an object. The caller must pass the parameters that belong
 * to the same route. The cast also hides that an unknown name gives undefined, so use names from
 * the two tables only. This function and `allScreens` must stay above the map that follows,
 * because building that map calls it while the module is still loading.
 */
const anyScreenOf = (name: string) => allScreens[name] as Screen<object>;

/**
 * Built once, when the module loads, so that a name keeps the same wrapper component for as long
 * as the app runs. React compares components by identity. If `screenOf` made a new wrapper on each
 * call, React would take it for a different page, unmount the old one and lose its state, such as
 * a half-filled form. In this module the list `membersPages` alone decides which pages are
 * wrapped. The type arguments also let the compiler read the returned array as a pair of name and
 * screen.
 */
const membersScreens = new Map<string, Screen<object>>(
  membersPages.map((name) => {
    // Looked up outside the returned function, so the wrapper holds one fixed component and does
    // not search the table at each render. This line loads no page, because the table holds lazy
    // components. A name in `membersPages` has to exist in the table: a wrong one would go
    // unnoticed here and fail only when the page is rendered. The constant shares its name with
    // the imported type, which is no conflict, as types and values have separate names in
    // TypeScript.
    const Screen = anyScreenOf(name);
    // The route's parameters go to the inner screen as its props, while `MembersPage` receives
    // nothing but that screen as its child. Creating the child element does not render it yet. It
    // is rendered, and its code requested if that has not happened before, only when `MembersPage`
    // puts its children on the page, so that component has control over what appears. The calls to
    // `createElement` stand in for JSX, which a file ending in `.ts` can't contain.
    return [name, (parameters) => createElement(MembersPage, null, createElement(Screen, parameters))];
  }),
);
/**
 * The order of the two lookups matters. The plain table contains the members' pages too, but
 * without their wrapper, so asking it first would show them without `MembersPage`. For a name that
 * is not in the map, the lookup gives undefined and the plain screen is used. Repeated calls with
 * one name return the same component, which lets React keep the page mounted. A name in neither
 * table gives undefined in spite of the declared type.
 */
export const screenOf = (name: string) => membersScreens.get(name) ?? anyScreenOf(name);
