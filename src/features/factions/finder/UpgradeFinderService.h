#pragma once
#include "features/factions/finder/FactionUpgradeFinderProvider.h"

namespace Diza {

/// Searches each part of the game in which items can be won. At present these are only the faction campaigns.
class UpgradeFinderService final : public base::Object, public IUpgradeFinderService {
public:
    explicit UpgradeFinderService(FactionUpgradeFinderProvider& factions) : _dataProviders{&factions} {}

    bool IsUpgradeFindable(const std::string& itemId) override;
    void NavigateToUpgrade(DataProviderType dataProviderType, const std::string& itemId) override;

private:
    std::vector<IUpgradeFinderProvider*> _dataProviders;
};

}  // namespace Diza
