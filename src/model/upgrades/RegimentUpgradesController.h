#pragma once
#include "base/Event.h"
#include "engine/container/Container.h"
#include "model/upgrades/LegacyUpgradesGlue.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class INetworkService;
class IResourceController;
struct ParsedRegimentUpgrade;
struct ParsedRegimentUpgradeSet;

/// Puts upgrade cards into sets, claims sets and sells cards. It tells the server, and changes the model without
/// waiting for the answer. The caller must check whether an action is allowed. For an unknown id it throws an error and
/// sends nothing.
class RegimentUpgradesController final : public base::Object {
public:
    RegimentUpgradesController(GameModel& gameModel, IRegimentsModel& regiments, IResourceController& resources,
                               engine::Lazy<INetworkService> network, engine::Lazy<INetworkPopupSender> popupSender,
                               engine::SignalBus& signalBus);
    void Dispose() { _glue.Dispose(); }

    /// Arguments: regiment, upgrade, set, place in the set.
    Event<const std::string&, const std::string&, const std::string&, int> OnUpgradeApplied;
    /// Arguments: regiment, set.
    Event<const std::string&, const std::string&> OnSetClaimed;
    /// Arguments: regiment, upgrades.
    Event<const std::string&, const std::vector<std::string>&> OnBonusUpgradeApplied;
    /// Arguments: upgrade, amount.
    Event<const std::string&, int> OnUpgradeDestroyed;

    /// `setUpgradeId` is the id of the place in the set. Every `onFinished` of this class runs when the server has
    /// confirmed.
    void StartUpgrade(const std::string& regimentId, const std::string& setId, const std::string& setUpgradeId,
                      const std::string& upgradeId, std::function<void()> onFinished = {});
    void FinishUpgradeSet(const std::string& regimentId, const std::string& setId);
    void ApplyBonusUpgradesImmediately(const std::string& regimentId, const std::vector<std::string>& upgradeIDs);
    /// An amount below 1 counts as 1.
    void SellUpgradeCommand(const std::string& upgradeId, int amount, std::function<void()> onFinished = {});
    /// The model changes only once the server has answered.
    void MassSellUpgradeCommand(const std::vector<std::string>& upgradeIds, std::function<void()> onFinished);

    bool HasUpgrade(std::string_view upgradeId) const;
    /// Returns whether an open set has an open place for this card.
    bool CanUpgradeBeUsedByAnyRegiment(std::string_view upgradeId) const;

    // The local steps of the operations above.

    void SellUpgrade(const std::string& upgradeId, int amount);
    void DeductUpgradeFromInventory(std::string_view upgradeId, int amount);
    void DeductCostOfUpgrade(std::string_view upgradeId);
    void GrantRevenue(std::string_view upgradeId, int amount);
    /// Changes only the regiment's record, not the live regiment.
    void ApplyUpgradeToRegiment(std::string_view upgradeId, std::string_view regimentId);
    void ApplyUpgradeToRegiment(const std::string& regimentId, const std::string& upgradeId, const std::string& setId,
                                int setIndex);
    void ApplyUpgradeToUpgradeSet(std::string_view regimentId, std::string_view setId, int setIndex);
    void MarkUpgradeSetFinished(std::string_view regimentId, std::string_view setId);
    void ApplyBonusUpgrades(std::string_view regimentId, std::string_view setId);

private:
    const ParsedRegimentUpgrade& KnownUpgrade(std::string_view upgradeId) const;
    ParsedRegimentUpgradeSet& KnownSet(std::string_view regimentId, std::string_view setId) const;

    GameModel& _gameModel;
    IResourceController& _resources;
    engine::Lazy<INetworkService> _network;
    engine::Lazy<INetworkPopupSender> _popupSender;
    engine::SignalBus& _signalBus;
    LegacyUpgradesGlue _glue;  // the first listener, so that others find the live regiment changed
};

}  // namespace Diza
