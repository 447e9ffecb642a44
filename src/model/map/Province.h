#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include <string>
#include <vector>

namespace Diza {

struct ParsedCost;
struct ParsedProvinceUnlockCondition;
struct ParsedUserState;
struct Shire;

enum class ProvinceType { PVE, PVP };
ENUM_NAMES(ProvinceType, PVE, PVP)

/// The victories that a province requires, and how many of them the player has.
struct MissionRequirementState {
    int ActualProgress = 0;
    int ExpectedProgress = 0;
    std::string Type;  // for a boss, the id of that boss
    bool IsBoss = false;
};

/// A group of shires that is explored as a whole, and the conditions for exploring it.
struct Province {
    std::string Id;
    std::string ContinentId;
    ProvinceType Type = ProvinceType::PVE;
    int UnlockTime = 0;  // seconds
    Ptr<ParsedCost> Cost;
    std::vector<Ptr<Shire>> Shires;
    int MinVorgauntLevel = 0;                            // only shown; the level that counts stands in the condition
    Ptr<ParsedProvinceUnlockCondition> UnlockCondition;  // may be null
    std::string UnlockConditionShireType;                // the type of the shire that must be liberated first

    Ptr<MissionRequirementState> MissionRequirement = {};  // as of the last HasCompletedMission
    bool IsUnlocking = false;

    bool HasRequirementsMet(const ParsedUserState& state) {
        return HasRequiredLevel(state) && HasCompletedMission(state) && HasLiberatedShire(state) &&
               HasFeatureUnlocked(state);
    }
    bool HasRequiredLevel(const ParsedUserState& state) const;
    /// The condition reads "grubak_kills_2" for a boss's counter, or "pvse_3" for medals of the brigand island.
    bool HasCompletedMission(const ParsedUserState& state);
    bool HasLiberatedShire(const ParsedUserState& state) const;
    bool HasFeatureUnlocked(const ParsedUserState& state) const;
};

}  // namespace Diza
