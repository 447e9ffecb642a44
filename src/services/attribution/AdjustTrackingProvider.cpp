#include "services/attribution/AdjustTrackingProvider.h"

#include "base/format.h"
#include "base/text.h"
#include "engine/storage/KeyValueStore.h"
#include "frame/GameModule.h"
#include "frame/composition/MetaData.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/features/IFeatureController.h"
#include "frame/worldMapSignals.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/modelSignals.h"
#include "model/services/IGameModelService.h"
#include "model/state/ParsedUserState.h"
#include "net/INetworkPopupSender.h"
#include "net/messages/playerRequests.h"

namespace Diza {

namespace {

std::string AttributionLogLevel(const std::string& name) {
    for (const char* level : {"verbose", "debug", "info", "warn", "error", "assert", "suppress"})
        if (EqualsIgnoringCase(name, level)) return level;
    return "debug";
}

}  // namespace

AdjustTrackingProvider::AdjustTrackingProvider(engine::Attribution& sdk, AttributionSettings& settings,
                                               engine::Lazy<IFeatureController> features,
                                               ICrashlyticsService& crashlytics, engine::SignalBus& signalBus,
                                               MetaData& metaData, engine::Lazy<GameModel> gameModel,
                                               engine::Lazy<IGameModelService> gameModelService,
                                               engine::Lazy<INetworkPopupSender> sender)
    : _sdk(sdk),
      _settings(settings),
      _features(features),
      _crashlytics(crashlytics),
      _signalBus(signalBus),
      _metaData(metaData),
      _gameModel(gameModel),
      _gameModelService(gameModelService),
      _sender(sender) {
    Initialize();
}

void AdjustTrackingProvider::Initialize() {
    if (_isInitialized) return;
    if (_metaData.AdjustAppId.empty())
        return _crashlytics.RecordException(
            ReportName, "Could not initialize Adjust SDK: No app id set in build information(aka MetaData)");

    engine::SceneObject& receiver = engine::SceneObject::Make("Adjust");
    receiver.KeepAcrossScenes();
    receiver.AddComponent<AttributionReceiver>().changed.Add(this, &AdjustTrackingProvider::CheckAttributionUpdate);
    _signalBus.Subscribe<GameModelModifiedSignal>(this, &AdjustTrackingProvider::CheckAttributionUpdate);
    _signalBus.Subscribe<GameModuleChangedSignal>(this, &AdjustTrackingProvider::CheckAttributionUpdate);
    _signalBus.Subscribe<ShireLiberatedSignal>(this, &AdjustTrackingProvider::OnShireLiberated);

    _sdk.Start({
        .appToken = _metaData.AdjustAppId,
        .isSandbox = _metaData.IsAdjustSandboxEnabled,
        .logLevel = AttributionLogLevel(_metaData.AdjustLogLevel),
        .sendsInBackground = true,
        .buffersEvents = true,
        .opensDeferredLinks = true,
        .secretId = _settings.SdkSignatureId,
        .secret = {_settings.SdkSignatureInfo1, _settings.SdkSignatureInfo2, _settings.SdkSignatureInfo3,
                   _settings.SdkSignatureInfo4},
    });
    _isInitialized = true;
}

void AdjustTrackingProvider::SetUserId(int portalId) {
    _userId = Format("davorudad_{0}_{1}", {_metaData.MarketId(), portalId});
}

bool AdjustTrackingProvider::MayBeSent(const std::string& eventId) const {
    return std::ranges::any_of(AlwaysAllowedEvents, [&](const char* allowed) { return Contains(eventId, allowed); }) ||
           _features->IsFeatureUnlocked(FeatureType::HasAcceptedAdjustEvents);
}

void AdjustTrackingProvider::SendEvent(const std::string& eventId, Arguments arguments, bool isEventIdToken) {
    const std::string token = isEventIdToken ? eventId : _settings.EventTokenMapping.Get(ToLower(eventId));
    if (!_isInitialized || token.empty() || !MayBeSent(eventId)) return;

    Arguments parameters;
    if (!_userId.empty()) parameters.Set("user", _userId);

    double revenue = 0;
    std::string currency;
    if (eventId == "purchase" && arguments.Has("price") && arguments.Has("currency")) {
        revenue = ParseDouble(arguments.At("price")).value_or(0);
        currency = arguments.At("currency");
        arguments.Remove("price");
        arguments.Remove("currency");
    } else if (eventId == "purchase") {
        _crashlytics.RecordException(
            ReportName, Format("Insufficient arguments for purchase event. Missing keys price= {0}, currency={1}",
                               {arguments.Has("price"), arguments.Has("currency")}));
    }
    _sdk.Track(token, parameters, arguments, revenue, currency);
}

void AdjustTrackingProvider::OnShireLiberated(const ShireLiberatedSignal& signal) {
    const std::string token = _settings.ShireUnlockMapping.Get(signal.ShireId);
    const std::string key = "marketing_retention_" + token;
    if (token.empty() || engine::KeyValueStore::Has(key)) return;
    engine::KeyValueStore::SetInt(key, 1);
    engine::KeyValueStore::Save();
    SendEvent(token, {}, true);
}

void AdjustTrackingProvider::CheckAttributionUpdate() {
    const std::string campaign = _sdk.Campaign();
    if (campaign.empty() || !_gameModel->User().IsInitialized() || _gameModelService->IsFirstBattle()) return;
    if (std::ranges::count(_alreadySent, campaign) ||
        std::ranges::count(_gameModel->User().State()->marketingCampaigns, campaign))
        return;

    _alreadySent.push_back(campaign);
    _sender->Send<ParsedUserStateDiff>(Make<Network::ActivateMarketingCampaign>(campaign), {});
}

}  // namespace Diza
