#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/parameters.h"
#include "engine/content/SettingsAsset.h"
#include "engine/scene/Component.h"
#include "engine/services/Attribution.h"

namespace Diza {

class GameModel;
class ICrashlyticsService;
class IFeatureController;
class IGameModelService;
class INetworkPopupSender;
class MetaData;
struct ShireLiberatedSignal;

/// Reports the marketing milestones of new players to an external service.
class ITrackingProvider {
public:
    using Arguments = OrderedMap<std::string, std::string>;

    virtual ~ITrackingProvider() = default;

    virtual void SetUserId(int portalId) = 0;
    virtual void SendEvent(const std::string& eventId, Arguments arguments = {}, bool isEventIdToken = false) = 0;
    virtual void Initialize() = 0;
};

/// The identifiers that the attribution service has assigned to this game.
class AttributionSettings final : public engine::SettingsAsset {
public:
    static constexpr const char* Resource = "Bundled/AttributionSettings";

    OrderedMap<std::string, std::string> EventTokenMapping;   // by event name
    OrderedMap<std::string, std::string> ShireUnlockMapping;  // by shire id
    int64_t SdkSignatureId = 0;
    int64_t SdkSignatureInfo1 = 0;
    int64_t SdkSignatureInfo2 = 0;
    int64_t SdkSignatureInfo3 = 0;
    int64_t SdkSignatureInfo4 = 0;

    FIELDS(EventTokenMapping, ShireUnlockMapping, SdkSignatureId, SdkSignatureInfo1, SdkSignatureInfo2,
           SdkSignatureInfo3, SdkSignatureInfo4)
};

/// Receives changes of the player's campaign from the attribution service, which calls the object named "Adjust".
class AttributionReceiver final : public engine::Component {
public:
    Event<> changed;

    void OnAttributionChanged() { changed.Raise(); }

    ACTIONS(OnAttributionChanged)
};

/// Sends events only with the player's consent. It also tells the game server which campaign the player came from.
class AdjustTrackingProvider final : public Object, public ITrackingProvider {
public:
    static constexpr const char* ReportName = "[Adjust]";
    static constexpr const char* AlwaysAllowedEvents[] = {"guest_success"};

    AdjustTrackingProvider(engine::Attribution& sdk, AttributionSettings& settings,
                           engine::Lazy<IFeatureController> features, ICrashlyticsService& crashlytics,
                           engine::SignalBus& signalBus, MetaData& metaData, engine::Lazy<GameModel> gameModel,
                           engine::Lazy<IGameModelService> gameModelService, engine::Lazy<INetworkPopupSender> sender);

    void SetUserId(int portalId) override;
    void SendEvent(const std::string& eventId, Arguments arguments = {}, bool isEventIdToken = false) override;
    /// Called by the constructor.
    void Initialize() override;

private:
    bool MayBeSent(const std::string& eventId) const;
    void OnShireLiberated(const ShireLiberatedSignal& signal);
    void CheckAttributionUpdate();

    engine::Attribution& _sdk;
    AttributionSettings& _settings;
    engine::Lazy<IFeatureController> _features;
    ICrashlyticsService& _crashlytics;
    engine::SignalBus& _signalBus;
    MetaData& _metaData;
    engine::Lazy<GameModel> _gameModel;
    engine::Lazy<IGameModelService> _gameModelService;
    engine::Lazy<INetworkPopupSender> _sender;

    std::string _userId;
    bool _isInitialized = false;
    std::vector<std::string> _alreadySent;  // the campaigns that were sent in this run
};

}  // namespace Diza
