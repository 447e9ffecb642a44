#pragma once
#include "engine/scene/Object.h"
#include "engine/services/Achievements.h"
#include "engine/services/AnalyticsEvents.h"
#include "engine/services/Attribution.h"
#include "engine/services/CrashReports.h"
#include "engine/services/DebugPanel.h"
#include "engine/services/Device.h"
#include "engine/services/LocalNotifications.h"
#include "engine/services/Reachability.h"
#include "engine/services/Screen.h"
#include "engine/services/StoreBilling.h"
#include "engine/services/TrackingConsent.h"
#include "engine/services/UrlOpener.h"

// Local stand-ins for the services of a mobile device. Each is a part of the player, so that tests can change the one
// that the game uses: Player::Current().Part<StoreBillingStandIn>().nextResult = PurchaseResult::Cancelled.

namespace engine {

class Container;

/// Binds every service to its stand-in.
void BindStandIns(Container& root);

/// The content of content/device.json.
struct DeviceFacts {
    std::string uniqueId = "local-device";
    std::string name = "Local Device";
    std::string packageName = "com.diza.game";
    std::string userAgent = "Diza";
    std::string model = "Local";
    std::string device = "local";
    std::string brand = "Local";
    std::string processor = "ARMv8";
    int memory = 4096;
    std::string graphicsName = "Local Graphics";
    std::string graphicsVendor = "Local";
    std::string graphicsVersion = "OpenGL ES 3.0";
    int graphicsLevel = 30;
    std::string osVersion = "10";
    std::string language = "English";
    std::string languageCode = "en";
    std::string country = "US";
    PlatformKind platform = PlatformKind::Android;  // also decides on the names of bundles and on headers
    OrderedMap<std::string, std::vector<std::string>> networkInterfaces{{"lo", {"127.0.0.1"}}};
    FIELDS(uniqueId, name, packageName, userAgent, model, device, brand, processor, memory, graphicsName,
           graphicsVendor, graphicsVersion, graphicsLevel, osVersion, language, languageCode, country, platform,
           networkInterfaces)
};

class DeviceStandIn final : public Device {
public:
    DeviceStandIn();
    DeviceFacts facts;

    std::string UniqueId() const override { return facts.uniqueId; }
    std::string Name() const override { return facts.name; }
    std::string Model() const override { return facts.model; }
    std::string Processor() const override { return facts.processor; }
    int Memory() const override { return facts.memory; }
    std::string GraphicsName() const override { return facts.graphicsName; }
    std::string GraphicsVendor() const override { return facts.graphicsVendor; }
    std::string GraphicsVersion() const override { return facts.graphicsVersion; }
    int GraphicsLevel() const override { return facts.graphicsLevel; }
    std::string OsVersion() const override { return facts.osVersion; }
    std::string Language() const override { return facts.language; }
    PlatformKind Platform() const override { return facts.platform; }
    std::vector<NetworkInterface> NetworkInterfaces() const override;
};

/// The window, or the picture when drawing off-screen.
class ScreenStandIn final : public Screen {
public:
    int Width() const override;
    int Height() const override;
    float DotsPerInch() const override;
    SleepTimeout Sleep() const override { return _sleep; }
    void SetSleep(SleepTimeout timeout) override;

private:
    SleepTimeout _sleep = SleepTimeout::System;
};

class ReachabilityStandIn final : public Reachability {
public:
    NetworkReach reach = NetworkReach::Local;
    NetworkReach Reach() const override { return reach; }
};

/// Records the opened addresses. A game in a window also opens the browser.
class UrlOpenerStandIn final : public UrlOpener {
public:
    std::vector<std::string> opened;
    /// Set to false for a device without a browser, which refuses web addresses, or without a store.
    bool hasBrowser = true;
    bool hasStore = true;

    bool Open(const std::string& address) override;
};

class LocalNotificationsStandIn final : public LocalNotifications {
public:
    struct Notification {
        int id;
        int64_t due;  // in UtcTicks
        std::string title;
        std::string message;
        std::string profile;
    };
    std::vector<Notification> pending;  // in the order in which they were scheduled
    bool isAllowed = true;

    /// The notifications whose time has come.
    std::vector<Notification> Due() const;

    bool Initialize() override { return isAllowed; }
    void Schedule(int64_t delay, const std::string& title, const std::string& message, int id,
                  const std::string& profile) override;
    void CancelAll() override { pending.clear(); }
};

/// Also records the errors that the engine reports.
class CrashReportsStandIn final : public CrashReports, public base::Object {
public:
    CrashReportsStandIn();
    bool isReady = true;

    void CheckReady(std::function<void(bool)> done) override;
    void Log(const std::string& line) override;
    void Record(const std::string& name, const std::string& reason, const std::string& stack) override;
    void SetUser(const std::string& id) override;

private:
    void OnError(const std::exception& error, const engine::Object* context);
};

class AnalyticsEventsStandIn final : public AnalyticsEvents {
public:
    void Log(const std::string& name) override;
};

class AttributionStandIn final : public Attribution {
public:
    void Start(const AttributionConfig& config) override;
    void Track(const std::string& token, const Parameters& parameters, const Parameters& partnerParameters,
               double revenue, const std::string& currency) override;
    std::string Campaign() const override { return _campaign; }

    void SetCampaign(std::string campaign);

private:
    std::string _campaign;
    bool _isStarted = false;
};

class TrackingConsentStandIn final : public TrackingConsent {
public:
    bool isGranted = true;
    void Request(std::function<void(bool)> done) override;
};

/// Sells the products of content/store.json. A purchase succeeds in the next frame. Unfinished receipts are stored in
/// receipts.json.
class StoreBillingStandIn final : public StoreBilling {
public:
    StoreBillingStandIn();
    std::vector<StoreProduct> products;
    bool isReachable = true;
    PurchaseResult nextResult = PurchaseResult::Bought;

    void Connect(std::function<void(bool)> done) override;
    void Disconnect() override { _isConnected = false; }
    void LoadProducts(std::vector<std::string> ids, std::function<void(std::vector<StoreProduct>)> done) override;
    void Buy(const std::string& id, std::function<void(PurchaseResult, const StoreReceipt&)> done) override;
    std::vector<StoreReceipt> Pending() const override { return _pending; }
    void Finish(const StoreReceipt& receipt) override;

private:
    const StoreProduct* Find(std::string_view id) const;
    void Save(std::vector<StoreReceipt> pending);

    bool _isConnected = false;
    std::vector<StoreReceipt> _pending;
};

class AchievementsStandIn final : public Achievements {
public:
    int timesOpened = 0;
    bool Open() override {
        ++timesOpened;
        return false;
    }
};

/// A panel that stays hidden until a test shows it.
class DebugPanelStandIn final : public DebugPanel {
public:
    void SetVisible(bool visible);
    std::vector<std::string> Options() const { return _options.Keys(); }
    /// Throws if there is no such option.
    void Run(std::string_view name) const {
        const auto run = _options.At(name);  // a copy, because the option may remove itself
        run();
    }

    bool IsVisible() const override { return _isVisible; }
    void AddOption(const std::string& name, std::function<void()> run) override { _options.Set(name, std::move(run)); }
    void RemoveOption(const std::string& name) override { _options.Remove(name); }

private:
    bool _isVisible = false;
    OrderedMap<std::string, std::function<void()>> _options;
};

}  // namespace engine
