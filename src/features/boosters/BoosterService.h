/*
 * Declares booster queries, scroll activation and the model callbacks as one object that holds
 * references to the game model and other services, which must therefore outlive it. Wrappers are
 * filled at the time of the call and don't follow later changes, so a holder has to ask again
 * after BoosterDataChangedSignal. The private helpers are the lookups by name that the public
 * methods share.
 */
#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/parameters.h"
#include "meta/contracts/IBoosterService.h"
#include "model/IModelObserver.h"

namespace Diza {

class BoosterMerchantController;
class GameModel;
class IAudioService;
class ICrashlyticsService;
class IFeatureController;
class INetworkPopupSender;
class ITaskScheduler;
class MasterAssetSettings;
struct BattleRewardsReceivedSignal;
struct ParsedActiveBooster;
struct ParsedConsumableConfig;
namespace Network {
struct ActivateBoosterScrollResponse;
}

/// Reads the boosters from the player's state, and activates scrolls.
class BoosterService final : public base::Object, public IBoosterService, public IModelObserver {
public:
    BoosterService(GameModel& gameModel, engine::SignalBus& signalBus, engine::Lazy<INetworkPopupSender> sender,
                   engine::Lazy<IAudioService> audio, MasterAssetSettings& settings, ITaskScheduler& scheduler,
                   BoosterMerchantController& merchant, engine::Lazy<ICrashlyticsService> crashlytics,
                   IFeatureController& features);

    // Returns before the outcome is known, because the work continues in OnActivated when the
    // response arrives.
    void ActivateBooster(const std::string& name) override;
    std::vector<BoosterWrapper> GetBoosters(BoosterViewType viewType) const override;
    std::vector<BoosterWrapper> GetActiveBoosters(BoosterViewType viewType) const override;
    bool HasExpired() const override;
    // Tests for entries without looking at their end times, unlike HasActiveNotExpired.
    bool AreBoostersActive() const override;
    bool AreGlobalBoostersActive() const override;
    bool HasActiveNotExpired() const override { return IsAnyRunning(""); }
    BoosterWrapper GetBooster(const std::string& name, BoosterViewType viewType) const override;
    int GetScrollEffect(const std::string& name) const override;
    Value::List GetLocaPlaceholders(const std::string& name) const override;
    // Callers that show boosters must refresh by themselves afterwards, since no change signal is
    // fired.
    void RemoveExpired(bool playSound) override;
    std::string GetBoosterId(const std::string& name) const override;
    Ptr<ParsedMerchantItem> GetMerchantItemById(const std::string& name) const override;
    std::string GetBoosterIdForPurchasing(const std::string& name) const override;
    // The constant is matched as a part of the name, so variants that contain it count as well.
    bool HasActiveRejuvenationBooster() const override { return IsAnyRunning(RejuvenationBooster); }
    bool HasActiveForgeGoldBooster() const override { return IsAnyRunning(ForgeGoldCostBooster); }
    bool IsBattleTypeBoosted(const std::string& battleType) const override;
    bool IsGlobal(const std::string& name) const override;
    // Gives the default while the booster feature is locked, even if a matching booster is active.
    float GetBoosterFactor(const std::string& namePart, float defaultValue) const override;
    std::vector<Ptr<ParsedConsumableInventory>> GetAllOwnedScrollsFromInventory() const override;

    // Both callbacks ignore what changed, because listeners read the current values from the
    // service.
    void OnModelReloaded(IModel&) override { NotifyChanged(); }
    void OnValueChanged(const std::string&, const Value&) override { NotifyChanged(); }

private:
    std::vector<Ptr<ParsedActiveBooster>> Active() const;
    // Empty if the user state or its inventory is not there yet, so callers need no null check for
    // the list.
    std::vector<Ptr<ParsedConsumableInventory>> Inventory() const;
    // Null if config has no scroll with this id.
    Ptr<ParsedConsumableConfig> ScrollOf(const std::string& name) const;
    // Null if there is no merchant or none of its items rewards this booster.
    Ptr<ParsedMerchantItem> OfferOf(const std::string& name) const;
    BoosterWrapper Wrap(const std::string& name, int expires) const;
    bool IsAnyRunning(std::string_view namePart) const;
    void OnActivated(const Network::ActivateBoosterScrollResponse& response);
    void OnBattleRewardsReceived(const BattleRewardsReceivedSignal& signal);
    void NotifyChanged();

    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    engine::Lazy<INetworkPopupSender> _sender;
    engine::Lazy<IAudioService> _audio;
    MasterAssetSettings& _settings;
    ITaskScheduler& _scheduler;
    BoosterMerchantController& _merchant;
    engine::Lazy<ICrashlyticsService> _crashlytics;
    IFeatureController& _features;
};

}  // namespace Diza
