#pragma once
#include "meta/contracts/BonusObjectiveType.h"
#include "model/config/questRecords.h"

namespace engine {
class SceneObject;
}

namespace Diza {

struct AllianceQuestCardBonusObjectiveViewData {
    BonusObjectiveType Type = BonusObjectiveType::None;
    int BasePointAmount = 0;   // each time the objective is met
    int BonusPointAmount = 0;  // earned so far
    int BaseGoldAmount = 0;
    int BonusGoldAmount = 0;
    bool ShouldShow = false;

    std::string SpriteName() const;
    std::string Title() const;
    std::string Description() const;
    bool operator==(const AllianceQuestCardBonusObjectiveViewData&) const = default;
};

struct AllianceQuestCardViewData {
    AllianceQuestCardViewData() = default;
    AllianceQuestCardViewData(const ParsedAllianceQuestStaticData& definition,
                              const ParsedAllianceQuestDynamicData& quest,
                              const AllianceQuestCardBonusObjectiveViewData& bonusObjective, int rerollCost,
                              const std::string& reuseIdentifierPrefix);

    std::string ConfigId;
    int Progress = 0;
    int Amount = 0;
    float ProgressPercentage = 0;  // from 0 to 1
    AllianceQuestCondition Condition{};
    AllianceQuestDifficulty Difficulty{};
    int QuestPoints = 0;
    std::string Id;
    int SlotId = 0;
    bool IsCompleted = false;
    DateTime LastReroll;
    int RerollCost = 0;
    int GoldAmount = 0;
    std::string Regiment;
    std::string ReuseIdentifier;
    AllianceQuestCardBonusObjectiveViewData BonusObjective;

    bool operator==(const AllianceQuestCardViewData&) const = default;
};

struct AllianceQuestTaskSubviewData {
    std::vector<AllianceQuestCardViewData> CardViewDataSet;
    Ref<engine::SceneObject> CardPrefab;
};

}  // namespace Diza
