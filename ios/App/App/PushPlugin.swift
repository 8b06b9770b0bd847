import Capacitor
import UIKit
import UserNotifications

/// The iOS side of src/platform/push.ts.
@objc(PushPlugin)
class PushPlugin: CAPPlugin, CAPBridgedPlugin, NotificationHandlerProtocol {
    let identifier = "PushPlugin"
    let jsName = "Push"
    let pluginMethods = [
        CAPPluginMethod(name: "setAlias", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "deleteAlias", returnType: CAPPluginReturnPromise)
    ]

    /// Apple serves builds that Xcode puts on a phone apart from those of the store.
    #if DEBUG
    private let isFromStore = false
    #else
    private let isFromStore = true
    #endif

    private let appKey = Bundle.main.object(forInfoDictionaryKey: "PushAppKey") as? String ?? ""
    private var isStarted = false
    private var lastOpened: Date?
    /// Whether the user has left, and the push service doesn't know it yet
    private var hasLeft: Bool {
        get { UserDefaults.standard.bool(forKey: "hasLeft") }
        set { UserDefaults.standard.set(newValue, forKey: "hasLeft") }
    }

    override func load() {
        bridge?.notificationRouter.pushNotificationHandler = self
        if hasLeft {
            start()
            tellOfLeaving()
        }
    }

    @objc func setAlias(_ call: CAPPluginCall) {
        if appKey.isEmpty { return call.resolve() }
        let alias = call.getString("alias")
        hasLeft = false
        DispatchQueue.main.async {
            self.start()
            // It answers as soon as the push service knows this phone.
            JPUSHService.registrationIDCompletionHandler { _, _ in
                JPUSHService.setAlias(alias, completion: nil, seq: 0)
            }
            call.resolve()
        }
    }

    @objc func deleteAlias(_ call: CAPPluginCall) {
        if appKey.isEmpty { return call.resolve() }
        UNUserNotificationCenter.current().removeAllDeliveredNotifications()
        hasLeft = true
        tellOfLeaving()
        call.resolve()
    }

    /// Tries again until it gets through, as it doesn't without a network: the next user would read what comes for the last one.
    private func tellOfLeaving() {
        if !hasLeft { return }
        JPUSHService.deleteAlias({ code, _, _ in
            if code == 0 {
                self.hasLeft = false
            } else {
                DispatchQueue.main.asyncAfter(deadline: .now() + 60) { self.tellOfLeaving() }
            }
        }, seq: 0)
    }

    /// Only after the login, as the SDK may not start before the user has agreed to the privacy policy there.
    private func start() {
        if isStarted { return }
        isStarted = true
        JPUSHService.setup(withOption: nil, appKey: appKey, channel: "App Store", apsForProduction: isFromStore)
        UNUserNotificationCenter.current().requestAuthorization(options: [.alert, .badge, .sound]) { _, _ in }
        UIApplication.shared.registerForRemoteNotifications()
    }

    func willPresent(notification: UNNotification) -> UNNotificationPresentationOptions {
        notifyListeners("received", data: [:])
        return [.banner, .list, .badge]
    }

    func didReceive(response: UNNotificationResponse) {
        // Of the tap that starts the app it may hear twice.
        if response.notification.date == lastOpened { return }
        lastOpened = response.notification.date
        let extras = response.notification.request.content.userInfo
        guard let json = try? JSONSerialization.data(withJSONObject: extras), let text = String(data: json, encoding: .utf8) else { return }
        notifyListeners("opened", data: ["extras": text], retainUntilConsumed: true)
    }
}

class AppViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(PushPlugin())
        // A swipe from the left edge leads back, as everywhere on iPhones.
        webView?.allowsBackForwardNavigationGestures = true
    }
}
