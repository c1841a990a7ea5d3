import Capacitor
import UIKit
import WebKit

@main
class AppDelegate: UIResponder, UIApplicationDelegate {
    var window: UIWindow?

    func application(
        _ application: UIApplication,
        configurationForConnecting connectingSceneSession: UISceneSession,
        options: UIScene.ConnectionOptions
    ) -> UISceneConfiguration {
        let configuration = UISceneConfiguration(
            name: "Default Configuration", sessionRole: connectingSceneSession.role)
        configuration.delegateClass = SceneDelegate.self
        return configuration
    }

    // Only the app's delegate receives push tokens and push messages. These three methods pass them on to the plugin.

    func application(
        _ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data
    ) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(
        _ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error
    ) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

    func application(
        _ application: UIApplication,
        didReceiveRemoteNotification userInfo: [AnyHashable: Any],
        fetchCompletionHandler completionHandler: @escaping (UIBackgroundFetchResult) -> Void
    ) {
        NotificationCenter.default.post(
            name: Notification.Name("didReceiveRemoteNotification"), object: nil, userInfo: userInfo)
        // iOS wakes an app less often if the app doesn't report that it is done
        completionHandler(.newData)
    }
}

/// Lets the user zoom the page with two fingers, and move it while it is zoomed. The page sets a zoom limit, which only
/// keeps iOS from zooming in when the user taps a field.
class PageViewController: CAPBridgeViewController, UIScrollViewDelegate {
    override func webViewConfiguration(for instanceConfiguration: InstanceConfiguration) -> WKWebViewConfiguration {
        let configuration = super.webViewConfiguration(for: instanceConfiguration)
        configuration.ignoresViewportScaleLimits = true
        return configuration
    }

    override func capacitorDidLoad() {
        // With `scrollEnabled: false` in capacitor.config.ts, the keyboard plugin would become the delegate instead. It
        // holds the page at its top left corner, even while the page is zoomed.
        webView?.scrollView.isScrollEnabled = false
        webView?.scrollView.delegate = self
    }

    func scrollViewDidZoom(_ view: UIScrollView) {
        view.isScrollEnabled = view.zoomScale > 1
    }

    /// Keeps iOS from pushing the whole page up for the keyboard. The app itself makes room for the keyboard.
    func scrollViewDidScroll(_ view: UIScrollView) {
        if view.zoomScale <= 1, view.contentOffset != .zero { view.contentOffset = .zero }
    }
}
