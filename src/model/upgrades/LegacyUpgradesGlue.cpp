/*
 * Carries the events of the upgrades controller over to the player's regiments. The constructor
 * subscribes three handlers, and each of them leads to ApplyUpgrades, which looks up the upgrades
 * in the configuration and applies them to the regiment. The handlers for single upgrades and
 * claimed sets also update the state of the set.
 */
#include "model/upgrades/LegacyUpgradesGlue.h"

#include "frame/lookups.h"
#include "model/ConfigModel.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "model/upgrades/upgradeLogic.h"

namespace Diza {

namespace {

// Returns null if the player has no such regiment. Callers change the set through the returned
// pointer.
Ptr<StatefulRegimentUpgradeSet> LiveSet(const IRegimentsModel& regiments, std::string_view regimentId,
                                        std::string_view setId) {
    const auto regiment = regiments.GetPlayerRegiment(regimentId);
    return regiment ? regiment->UpgradeSetStates().Get(setId) : nullptr;
}

}  // namespace

LegacyUpgradesGlue::LegacyUpgradesGlue(RegimentUpgradesController& controller, IRegimentsModel& regiments,
                                       const ConfigModel& config)
    : _controller(controller), _regiments(regiments), _config(config) {
    _controller.OnUpgradeApplied.Add(this, &LegacyUpgradesGlue::OnUpgradeApplied);
    _controller.OnSetClaimed.Add(this, &LegacyUpgradesGlue::OnSetClaimed);
    _controller.OnBonusUpgradeApplied.Add(this, &LegacyUpgradesGlue::ApplyUpgrades);
}

// Must run while the controller still exists and before this object is destroyed, because the
// signals refer to this object. Each Remove has to name the same handler as its Add in the
// constructor.
void LegacyUpgradesGlue::Dispose() {
    _controller.OnUpgradeApplied.Remove(this, &LegacyUpgradesGlue::OnUpgradeApplied);
    _controller.OnSetClaimed.Remove(this, &LegacyUpgradesGlue::OnSetClaimed);
    _controller.OnBonusUpgradeApplied.Remove(this, &LegacyUpgradesGlue::ApplyUpgrades);
}

// Applies the upgrade first, whether or not the set is found; only marking the place depends on
// the set.
void LegacyUpgradesGlue::OnUpgradeApplied(const std::string& regimentId, const std::string& upgradeId,
                                          const std::string& setId, int setIndex) {
    ApplyUpgrades(regimentId, {upgradeId});
    const auto set = LiveSet(_regiments, regimentId, setId);
    // Places are found by their id, which is the index as text, so index 3 matches the id "3" and
    // not the fourth element.
    if (const auto place =
            set ? FirstWith(set->Upgrades, &StatefulRegimentUpgradeSetItem::Id, std::to_string(setIndex)) : nullptr)
        place->State = UpgradeSetItemState::Finished;
}

void LegacyUpgradesGlue::OnSetClaimed(const std::string& regimentId, const std::string& setId) {
    const auto set = LiveSet(_regiments, regimentId, setId);
    // Without the set there is no list of bonuses to apply.
    if (!set) return;
    set->State = UpgradeSetState::Finished;
    ApplyUpgrades(regimentId, set->CompletionBonus);
}

// Also the direct handler of OnBonusUpgradeApplied, so its parameters must fit that signal. Ids
// without a configuration are skipped and the rest still apply, in the order given. An id that
// occurs twice is applied twice.
void LegacyUpgradesGlue::ApplyUpgrades(const std::string& regimentId, const std::vector<std::string>& upgradeIds) {
    const auto regiment = _regiments.GetPlayerRegiment(regimentId);
    for (const std::string& id : upgradeIds)
        if (const auto upgrade = _config.GetUpgradeConfig(id))
            LegacyRegimentUpgradeLogic::ApplyToRegiment(*upgrade, regiment);
}

}  // namespace Diza
