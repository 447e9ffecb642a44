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

/// How far the player is from a province's condition of won battles.
struct MissionRequirementState {
    int ActualProgress = 0;
    int ExpectedProgress = 0;
    std::string Type;  // of a boss: its id
    bool IsBoss = false;
};

/// A group of shires that is explored as one, and what the player needs before that.
struct Province {
    std::string Id;
    std::string ContinentId;
    ProvinceType Type = ProvinceType::PVE;
    int UnlockTime = 0;  // seconds
    Ptr<ParsedCost> Cost;
    std::vector<Ptr<Shire>> Shires;
    int MinVorgauntLevel = 0;                            // only shown; the condition has the level that counts
    Ptr<ParsedProvinceUnlockCondition> UnlockCondition;  // may be none
    std::string UnlockConditionShireType;                // of the shire that the condition wants liberated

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
