#include "features/alliance/quests/cards/cardViewData.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

int GoldOfQuest(const ParsedAllianceQuestDynamicData& quest) {
    for (const auto& reward : quest.rewards)
        if (reward->type == "resource" && reward->name == "gold") return reward->amount;
    return 0;
}

}  // namespace

std::string AllianceQuestCardBonusObjectiveViewData::SpriteName() const { return Format("BonusBadge_{0}", {Type}); }

std::string AllianceQuestCardBonusObjectiveViewData::Title() const {
    return Localized(Format("bonus_objective_{0}_title", {Type}));
}

std::string AllianceQuestCardBonusObjectiveViewData::Description() const {
    return Localized(Format("bonus_objective_{0}_description", {Type}));
}

AllianceQuestCardViewData::AllianceQuestCardViewData(const ParsedAllianceQuestStaticData& definition,
                                                     const ParsedAllianceQuestDynamicData& quest,
                                                     const AllianceQuestCardBonusObjectiveViewData& bonusObjective,
                                                     int rerollCost, const std::string& reuseIdentifierPrefix)
    : ConfigId(definition.configId),
      Progress(quest.progress),
      Amount(definition.amount),
      ProgressPercentage(Clamp01(static_cast<float>(Progress) / static_cast<float>(Amount))),
      Condition(definition.condition),
      Difficulty(definition.difficulty),
      QuestPoints(definition.questPoints),
      Id(quest.id),
      SlotId(quest.slotId),
      IsCompleted(quest.isCompleted),
      LastReroll(DizaTime::ConvertFromUnixTimestamp(quest.lastReroll)),
      RerollCost(rerollCost),
      GoldAmount(GoldOfQuest(quest)),
      Regiment(quest.regiment),
      ReuseIdentifier(reuseIdentifierPrefix + std::to_string(SlotId)),
      BonusObjective(bonusObjective) {}

}  // namespace Diza
