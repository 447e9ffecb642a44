#pragma once
#include "base/fields.h"
#include "foundation/json/PolymorphicTypeMapper.h"
#include "model/conditions/BaseCondition.h"

namespace Diza {

/// A condition that earns extra points and gold for a quest, each time it is met.
struct AllianceQuestBonusObjective : PolymorphicRecord {
    using PolymorphicType = AllianceQuestBonusObjective;

    int questPoints = 0;
    int rewardPoints = 0;
    int progress = 0;
    Ptr<BaseCondition> unlockCondition;  // if null, the objective always counts

    FIELDS(questPoints, rewardPoints, progress, unlockCondition)
};

struct BattleTypeBonusCondition : AllianceQuestBonusObjective {
    using PolymorphicType = BattleTypeBonusCondition;

    std::string battleType;  // "pvp", "stronghold" or "bandits"

    FIELDS_OF(AllianceQuestBonusObjective, battleType)
};

struct SkullBonusCondition : AllianceQuestBonusObjective {
    using PolymorphicType = SkullBonusCondition;
    FIELDS_OF(AllianceQuestBonusObjective)
};

struct RegimentSurvivedBonusCondition : AllianceQuestBonusObjective {
    using PolymorphicType = RegimentSurvivedBonusCondition;
    FIELDS_OF(AllianceQuestBonusObjective)
};

struct CrushingVictoryBonusCondition : AllianceQuestBonusObjective {
    using PolymorphicType = CrushingVictoryBonusCondition;
    FIELDS_OF(AllianceQuestBonusObjective)
};

}  // namespace Diza
