#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include <vector>

namespace Diza {

struct ParsedRegimentUpgradeSet;
struct ParsedRegimentUpgradeSets;

enum class UpgradeSetState { Open, Locked, Finished };
ENUM_NAMES(UpgradeSetState, Open, Locked, Finished)

enum class UpgradeSetItemState { Disabled, Open, Running, Finished };
ENUM_NAMES(UpgradeSetItemState, Disabled, Open, Running, Finished)

/// The place of one card in an upgrade set.
struct StatefulRegimentUpgradeSetItem {
    std::string Id;
    UpgradeSetItemState State = UpgradeSetItemState::Disabled;
    std::string UpgradeId;
    std::string UpgradeSetId;
    std::string UpgradeSetItemId;  // the same as Id

    void LoadFromConfig(std::string id, UpgradeSetItemState state, std::string upgradeId, std::string setId);
};

/// How far one regiment has filled one upgrade set.
struct StatefulRegimentUpgradeSet {
    std::string Id;
    UpgradeSetState State = UpgradeSetState::Locked;
    std::vector<Ptr<StatefulRegimentUpgradeSetItem>> Upgrades;  // in the order in which they are shown
    int RequiredLevel = -1;
    std::vector<std::string> CompletionBonus;
    int SortId = 0;

    /// The set is then locked, and all its places are disabled.
    void LoadFromConfig(const ParsedRegimentUpgradeSets& setRecord);
    void LoadFromUserState(const std::string& setId, const ParsedRegimentUpgradeSet& stateRecord);
};

}  // namespace Diza
