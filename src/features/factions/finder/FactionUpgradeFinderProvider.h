#pragma once
#include "engine/container/Container.h"
#include "engine/container/SignalBus.h"
#include "meta/contracts/IUpgradeFinderService.h"

namespace Diza {

class IFactionService;
class IStartNewBattleService;
class IUIExecutor;

/// Finds stages of the active faction that have an item among their rewards. Only open stages count.
class FactionUpgradeFinderProvider final : public base::Object,
                                           public IUpgradeFinderProvider,
                                           public engine::IDisposable {
public:
    FactionUpgradeFinderProvider(engine::SignalBus& signalBus, IStartNewBattleService& startNewBattleService,
                                 IFactionService& factionService, IUIExecutor& uiExecutor);

    DataProviderType Type() const override { return DataProviderType::Factions; }
    bool IsUpgradeFindable(const std::string& itemId) override;
    void NavigateToUpgrade(const std::string& itemId) override;
    void Dispose() override;

private:
    /// Returns the stages that were won with gold first, then the other stages that were won.
    std::vector<std::string> FindStages(const std::string& itemId) const;
    void OnBattleEnd();
    void OnActiveFactionChanged() { _cache.clear(); }

    IStartNewBattleService& _startNewBattleService;
    IFactionService& _factionService;
    IUIExecutor& _uiExecutor;
    Subscription _battleEnds, _rotations;
    std::map<std::string, std::vector<std::string>> _cache;  // stage ids by item id
};

}  // namespace Diza
