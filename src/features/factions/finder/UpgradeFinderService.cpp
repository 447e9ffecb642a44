#include "features/factions/finder/UpgradeFinderService.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

bool UpgradeFinderService::IsUpgradeFindable(const std::string& itemId) {
    if (_dataProviders.empty())
        CoreLogger::Error(LoggerDavorudad::Davorudad_UpgradeFinder,
                          "No upgrade finder data providers have been defined.");
    return std::ranges::any_of(_dataProviders, [&](auto* provider) { return provider->IsUpgradeFindable(itemId); });
}

void UpgradeFinderService::NavigateToUpgrade(DataProviderType dataProviderType, const std::string& itemId) {
    const auto provider = std::ranges::find(_dataProviders, dataProviderType, &IUpgradeFinderProvider::Type);
    if (provider != _dataProviders.end()) return (*provider)->NavigateToUpgrade(itemId);
    CoreLogger::ErrorFormat(
        LoggerDavorudad::Davorudad_UpgradeFinder, nullptr,
        "UpgradeFinder navigation to finder service {0} was requested, but finder service of that type does not exist.",
        {dataProviderType});
}

}  // namespace Diza
