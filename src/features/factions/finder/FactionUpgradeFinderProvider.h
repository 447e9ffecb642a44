#pragma once
#include "engine/container/Container.h"
#include "meta/contracts/IUpgradeFinderService.h"

namespace Diza {

class IFactionService;
class IUIExecutor;

/// Finds stages of the active faction that have an item among their rewards. Only open stages count.
class FactionUpgradeFinderProvider final : public base::Object, public IUpgradeFinderProvider {
public:
    FactionUpgradeFinderProvider(IFactionService& factionService, IUIExecutor& uiExecutor)
        : _factionService(factionService), _uiExecutor(uiExecutor) {}

    DataProviderType Type() const override { return DataProviderType::Factions; }
    bool IsUpgradeFindable(const std::string& itemId) override { return !FindStages(itemId).empty(); }
    void NavigateToUpgrade(const std::string& itemId) override;

private:
    /// Returns the stages that were won with gold first, then the other stages that were won.
    std::vector<std::string> FindStages(const std::string& itemId) const;

    IFactionService& _factionService;
    IUIExecutor& _uiExecutor;
};

}  // namespace Diza
