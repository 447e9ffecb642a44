#include "engine/services/StandIns.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/Workers.h"
#include "engine/bundles/Digest.h"
#include "engine/container/Container.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Window.h"
#include "engine/json/Json.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/ReportFile.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include <SDL2/SDL.h>
#include <unistd.h>

namespace engine {
namespace {

/// The stand-in that the current player uses.
template <class T>
T& Own() {
    return Player::Current().Part<T>();
}

/// Reads a record from a file that may be missing. Errors are reported, and the record keeps its defaults.
template <class T>
void ReadRecord(const std::string& file, T& record) {
    Errors::Try(nullptr, [&] {
        if (const auto text = ReadFile(file)) Json::Read(*text, record, file);
    });
}

/// SDL reports success even if nothing on this machine opens web pages.
bool HasBrowser() {
    const char* folders = std::getenv("PATH");
    return std::ranges::any_of(base::Split(folders ? folders : "", ':'), [](const std::string& folder) {
        return ::access((folder + "/xdg-open").c_str(), X_OK) == 0;
    });
}

/// Runs the answer early in the next frame.
void Later(std::function<void()> answer) { Player::Current().Post(std::move(answer)); }

}  // namespace

void BindStandIns(Container& root) {
    root.Bind<Device>().FromInstance(Own<DeviceStandIn>());
    root.Bind<Screen>().FromInstance(Own<ScreenStandIn>());
    root.Bind<Reachability>().FromInstance(Own<ReachabilityStandIn>());
    root.Bind<UrlOpener>().FromInstance(Own<UrlOpenerStandIn>());
    root.Bind<LocalNotifications>().FromInstance(Own<LocalNotificationsStandIn>());
    root.Bind<CrashReports>().FromInstance(Own<CrashReportsStandIn>());
    root.Bind<AnalyticsEvents>().FromInstance(Own<AnalyticsEventsStandIn>());
    root.Bind<Attribution>().FromInstance(Own<AttributionStandIn>());
    root.Bind<TrackingConsent>().FromInstance(Own<TrackingConsentStandIn>());
    root.Bind<StoreBilling>().FromInstance(Own<StoreBillingStandIn>());
    root.Bind<Achievements>().FromInstance(Own<AchievementsStandIn>());
    root.Bind<DebugPanel>().FromInstance(Own<DebugPanelStandIn>());
}

DeviceStandIn::DeviceStandIn() { ReadRecord(Folders::Packaged() + "/device.json", facts); }

std::vector<NetworkInterface> DeviceStandIn::NetworkInterfaces() const {
    std::vector<NetworkInterface> interfaces;
    for (const auto& [name, addresses] : facts.networkInterfaces) {
        NetworkInterface& made = interfaces.emplace_back(NetworkInterface{name, {}});
        for (const std::string& address : addresses) made.addresses.push_back({address});
    }
    return interfaces;
}

int ScreenStandIn::Width() const { return Graphics::ScreenWidth(); }
int ScreenStandIn::Height() const { return Graphics::ScreenHeight(); }

float ScreenStandIn::DotsPerInch() const {
    if (Player::Current().Settings().display != Display::Window) return 160;
    constexpr float UsualMonitor = 96;
    float dots = 0;
    const int display = SDL_GetWindowDisplayIndex(Window::Current().Handle());
    return SDL_GetDisplayDPI(display, &dots, nullptr, nullptr) == 0 ? dots : UsualMonitor;
}

void ScreenStandIn::SetSleep(SleepTimeout timeout) {
    _sleep = timeout;
    if (Player::Current().Settings().display != Display::Window) return;
    if (timeout == SleepTimeout::Never)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

bool UrlOpenerStandIn::Open(const std::string& address) {
    const std::string scheme = ToLower(address.substr(0, address.find(':') + 1));  // empty if there is no scheme
    const bool isWeb = scheme == "http:" || scheme == "https:";
    const bool isClean =
        std::none_of(address.begin(), address.end(), [](char c) { return static_cast<unsigned char>(c) <= ' '; });
    const bool isOnDesktop = Player::Current().Settings().display == Display::Window;  // where no store exists
    if (!isClean || !(isWeb ? hasBrowser : scheme == "market:" && hasStore && !isOnDesktop)) return false;
    opened.push_back(address);
    return !isOnDesktop || (HasBrowser() && SDL_OpenURL(address.c_str()) == 0);
}

std::vector<LocalNotificationsStandIn::Notification> LocalNotificationsStandIn::Due() const {
    std::vector<Notification> due;
    std::ranges::copy_if(pending, std::back_inserter(due),
                         [now = Player::Clock().UtcTicks()](const Notification& one) { return one.due <= now; });
    return due;
}

void LocalNotificationsStandIn::Schedule(int64_t delay, const std::string& title, const std::string& message, int id,
                                         const std::string& profile) {
    std::erase_if(pending, [id](const Notification& one) { return one.id == id; });
    const DateTime due =
        DateTime::FromTicks(Player::Clock().UtcTicks()).AddSeconds(static_cast<double>(std::max<int64_t>(delay, 0)));
    pending.push_back({id, due.Ticks(), title, message, profile});
}

CrashReportsStandIn::CrashReportsStandIn() { Errors::OnReport().Add(this, &CrashReportsStandIn::OnError); }

void CrashReportsStandIn::CheckReady(std::function<void(bool)> done) {
    Workers::Current().Run([done = std::move(done), isReady = isReady] { done(isReady); }, [](std::exception_ptr) {});
}
void CrashReportsStandIn::Log(const std::string& line) { Own<ReportFile>().Add("log", line); }
void CrashReportsStandIn::Record(const std::string& name, const std::string& reason, const std::string& stack) {
    Own<ReportFile>().Add("report", name + ": " + reason + "\n" + stack);
}
void CrashReportsStandIn::SetUser(const std::string& id) { Own<ReportFile>().Add("user", id); }

void CrashReportsStandIn::OnError(const std::exception& error, const engine::Object*) {
    const auto* ours = dynamic_cast<const GameError*>(&error);
    Record(ours ? ours->TypeName() : ReadableName(typeid(error).name()), error.what(), ours ? ours->CallStack() : "");
}

void AnalyticsEventsStandIn::Log(const std::string& name) { Own<ReportFile>().Add("event", name); }

void AttributionStandIn::Start(const AttributionConfig& config) {
    _isStarted = true;
    Own<ReportFile>().Add("attribution", config.isSandbox ? "started in the sandbox" : "started");
}

void AttributionStandIn::Track(const std::string& token, const Parameters& parameters,
                               const Parameters& partnerParameters, double revenue, const std::string& currency) {
    if (!_isStarted) return;
    std::string line = "event " + token;
    for (const auto* list : {&parameters, &partnerParameters})
        for (const auto& [name, value] : *list) line += " " + name + "=" + value;
    if (!currency.empty()) line += " revenue " + std::to_string(revenue) + " " + currency;
    Own<ReportFile>().Add("attribution", line);
}

void AttributionStandIn::SetCampaign(std::string campaign) {
    _campaign = std::move(campaign);
    Later([campaign = _campaign] {
        if (SceneObject* listener = SceneObject::Find("Adjust")) listener->Send("OnAttributionChanged", campaign);
    });
}

void TrackingConsentStandIn::Request(std::function<void(bool)> done) {
    Later([done = std::move(done), isGranted = isGranted] { done(isGranted); });
}

StoreBillingStandIn::StoreBillingStandIn() {
    ReadRecord(Folders::Packaged() + "/store.json", products);
    ReadRecord(Folders::Persistent() + "/receipts.json", _pending);
}

void StoreBillingStandIn::Connect(std::function<void(bool)> done) {
    _isConnected = isReachable;
    Later([done = std::move(done), isConnected = _isConnected] { done(isConnected); });
}

const StoreProduct* StoreBillingStandIn::Find(std::string_view id) const {
    const auto found = std::ranges::find(products, id, &StoreProduct::id);
    return _isConnected && found != products.end() ? &*found : nullptr;
}

void StoreBillingStandIn::LoadProducts(std::vector<std::string> ids,
                                       std::function<void(std::vector<StoreProduct>)> done) {
    std::vector<StoreProduct> found;
    for (const std::string& id : ids)
        if (const StoreProduct* product = Find(id)) found.push_back(*product);
    Later([done = std::move(done), found = std::move(found)] { done(found); });
}

void StoreBillingStandIn::Buy(const std::string& id, std::function<void(PurchaseResult, const StoreReceipt&)> done) {
    PurchaseResult result = Find(id) ? nextResult : PurchaseResult::Failed;
    StoreReceipt receipt;
    if (result == PurchaseResult::Bought) {
        receipt = {Hash128::Random().ToText(), id, "local purchase of " + id};
        auto pending = _pending;
        pending.push_back(receipt);
        // The purchase only counts once its receipt is stored, so that a crash can't lose it.
        if (!Errors::Try(nullptr, [&] { Save(std::move(pending)); })) {
            result = PurchaseResult::Failed;
            receipt = {};
        }
    }
    Later([done = std::move(done), result, receipt] { done(result, receipt); });
}

void StoreBillingStandIn::Finish(const StoreReceipt& receipt) {
    auto pending = _pending;
    std::erase_if(pending, [&](const StoreReceipt& one) { return one.id == receipt.id; });
    Save(std::move(pending));
}

void StoreBillingStandIn::Save(std::vector<StoreReceipt> pending) {
    WriteFile(Folders::Persistent() + "/receipts.json", Json::Write(pending));
    _pending = std::move(pending);
}

void DebugPanelStandIn::SetVisible(bool visible) {
    if (std::exchange(_isVisible, visible) != visible) visibilityChanged.Raise(visible);
}

}  // namespace engine
