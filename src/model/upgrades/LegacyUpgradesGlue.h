#pragma once
#include "base/Object.h"
#include <vector>

namespace Diza {

class ConfigModel;
class IRegimentsModel;
class RegimentUpgradesController;

/// Applies to the live regiments what the upgrades controller changes in their records.
class LegacyUpgradesGlue final : public base::Object {
public:
    LegacyUpgradesGlue(RegimentUpgradesController& controller, IRegimentsModel& regiments, const ConfigModel& config);
    void Dispose();

private:
    void OnUpgradeApplied(const std::string& regimentId, const std::string& upgradeId, const std::string& setId,
                          int setIndex);
    void OnSetClaimed(const std::string& regimentId, const std::string& setId);
    void ApplyUpgrades(const std::string& regimentId, const std::vector<std::string>& upgradeIds);

    RegimentUpgradesController& _controller;
    IRegimentsModel& _regiments;
    const ConfigModel& _config;
};

}  // namespace Diza
