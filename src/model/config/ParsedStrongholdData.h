/*
 * Holds a daily battle limit and two conditions for each event's stronghold. The conditions are
 * only declared here, so code that evaluates them needs the definition of BaseCondition.
 */
#pragma once
#include "base/fields.h"

namespace Diza {

struct BaseCondition;

struct ParsedBrigandStronghold {
    int maxBattlesPerDay = 0;
    Ptr<BaseCondition> isActiveCondition;
    Ptr<BaseCondition> isPlayableCondition;

    FIELDS(maxBattlesPerDay, isActiveCondition, isPlayableCondition)
};

/// The strongholds of the two live events.
struct ParsedStrongholdData {
    Ptr<ParsedBrigandStronghold> DazerudStronghold;
    Ptr<ParsedBrigandStronghold> ZerudStronghold;

    FIELDS(DazerudStronghold, ZerudStronghold)
};

}  // namespace Diza
