import { lazyScreen } from "./core/lazyScreen";
import type { Screen, ScreensOf } from "./core/route";
import SplashView from "./modules/auth/view/splash.view";
import type { routes } from "./routes";
import { PlainPage } from "./ui/PlainPage";

/** The screens by their route's name. But for the greeting, each one's code is loaded when it is first opened. */
const screens: Partial<ScreensOf<typeof routes>> = {
  splash: SplashView,
  auth: lazyScreen(() => import("./modules/auth/view/auth.view")),
  "forgot-password": lazyScreen(() => import("./modules/auth/view/forgot-password.view")),
  "sign-up": lazyScreen(() => import("./modules/auth/view/sign-up.view")),
  "input-data": lazyScreen(() => import("./modules/auth/view/input-data.view")),
  "input-password": lazyScreen(() => import("./modules/auth/view/input-password.view")),
  "input-pin": lazyScreen(() => import("./modules/auth/view/input-pin.view")),
  "input-conf-pin": lazyScreen(() => import("./modules/auth/view/input-conf-pin.view")),
  otp: lazyScreen(() => import("./modules/auth/view/otp.view")),
  "complete-profile": lazyScreen(() => import("./modules/auth/view/complete-profile.view")),
  "security-landing": lazyScreen(() => import("./modules/auth/view/security-landing.view")),
  "security-change-password": lazyScreen(() => import("./modules/auth/view/security-change-password.view")),
  profile: lazyScreen(() => import("./modules/profile/view/profile.view")),
  settings: lazyScreen(() => import("./modules/profile/view/settings.view")),
  "whats-new": lazyScreen(() => import("./modules/navigation/view/whats-new.view")),
  "old-pin": lazyScreen(() => import("./modules/auth/view/old-pin.view")),
  "forgot-pin": lazyScreen(() => import("./modules/auth/view/forgot-pin.view")),
  "otp-forgot-pin": lazyScreen(() => import("./modules/auth/view/otp-forgot-pin.view")),
  "reset-pin": lazyScreen(() => import("./modules/auth/view/reset-pin.view")),
  "confirmation-reset-pin": lazyScreen(() => import("./modules/auth/view/confirmation-reset-pin.view")),
  "withdraw-confirmation": lazyScreen(() => import("./modules/auth/view/withdraw-confirmation.view")),
  feeds: lazyScreen(() => import("./modules/feed/feeds.view")),
  navigation: lazyScreen(() => import("./modules/navigation/navigation.view")),
  "camera-view": lazyScreen(() => import("./modules/media/view/camera.view")),
  address: lazyScreen(() => import("./modules/address/view/address.view")),
  "add-address": lazyScreen(() => import("./modules/address/view/add-address.view")),
  "web-app": lazyScreen(() => import("./modules/app/view/web-app.view")),
  "see-all-category": lazyScreen(() => import("./modules/category/view/see-all-category.view")),
  "hobbies-category": lazyScreen(() => import("./modules/category/view/hobbies-category.view")),
  "brand-category": lazyScreen(() => import("./modules/category/view/brand-category.view")),
  "see-all-location": lazyScreen(() => import("./modules/location/view/see-all-location.view")),
  "detail-location": lazyScreen(() => import("./modules/location/view/detail-location.view")),
  "see-all-collection": lazyScreen(() => import("./modules/explore/view/see-all-collection.view")),
  giveaway: lazyScreen(() => import("./modules/explore/view/giveaway.view")),
  wishlist: lazyScreen(() => import("./modules/wishlist/view/wishlist.view")),
  "product-bid": lazyScreen(() => import("./modules/bidding/view/product-bid.view")),
  search: lazyScreen(() => import("./modules/search/view/search.view")),
  product: lazyScreen(() => import("./modules/product/view/product.view")),
  "product-account-item": lazyScreen(() => import("./modules/product/view/product-account-item.view")),
};

/** For developers: all pieces of the kit on one page. A production build has neither the route nor the page. */
const sandboxScreens =
  import.meta.env.MODE === "sandbox" ? { kit: lazyScreen(() => import("./ui/gallery/GalleryPage")) } : {};

/** A route whose screen is still to come shows a plain page with its title. */
export function screenOf(name: string): Screen<object> {
  const all: Readonly<Record<string, unknown>> = { ...sandboxScreens, ...screens };
  return (all[name] as Screen<object> | undefined) ?? PlainPage;
}
