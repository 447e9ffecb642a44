#include "features/alliance/quests/screen/AllianceQuestViewDataProvider.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "meta/contracts/IAllianceQuestService.h"
#include "meta/contracts/IAllianceService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/missions/ParsedRewardPreview.h"
#include "model/state/ParsedUserState.h"
#include "model/state/bonusObjectives.h"
#include "model/state/playerRecords.h"
#include "ui/localization/questTexts.h"

namespace Diza {

Ptr<ParsedAllianceQuestData> AllianceQuestViewDataProvider::Quests() const {
    const auto quests = _gameModel.User().State()->allianceQuest;
    return quests ? quests : Make<ParsedAllianceQuestData>();
}

Ptr<ParsedAllianceQuestConfig> AllianceQuestViewDataProvider::Config() const {
    const auto config = _gameModel.Config().ConfigFile()->alliancequest;
    return config ? config : Make<ParsedAllianceQuestConfig>();
}

ParsedAllianceQuestRewardProgress AllianceQuestViewDataProvider::Season() const {
    const auto alliance = _alliances.OwnAlliance();
    return alliance && alliance->allianceQuest ? *alliance->allianceQuest : ParsedAllianceQuestRewardProgress();
}

int AllianceQuestViewDataProvider::GetTier() const {
    return Quests()->canCollectReward ? Season().rewardTierToCollect : Season().tier;
}

std::string AllianceQuestViewDataProvider::RewardNameAt(int index) const {
    const auto config = Config();
    const bool isKnown = index >= 0 && index < std::ssize(config->seasonRewards);
    return isKnown ? GetTranslatedRewardName(config->seasonRewards[index]->rarity) : "";
}

AllianceQuestMainViewData AllianceQuestViewDataProvider::GetMainViewData() const {
    const auto data = Quests();
    const auto finished = std::ranges::count_if(data->quests, [](const auto& quest) { return quest->isCompleted; });
    return {.FinishedQuestAmount = static_cast<int>(finished),
            .LastWeekDayOfSeason = Config()->lastWeekDayOfSeason,
            .QuestRerollCost = Config()->questRerollCost,
            .NextSpawn = DizaTime::ConvertFromUnixTimestamp(data->nextSpawn),
            .NextReset = DizaTime::ConvertFromUnixTimestamp(data->nextReset),
            .SeasonActive = data->areQuestsActive,
            .AllianceMembers = GetMemberViewData()};
}

std::vector<AllianceMemberViewData> AllianceQuestViewDataProvider::GetMemberViewData() const {
    return AllianceMemberViewData::ByQuestPoints(_alliances.OwnAlliance()->members,
                                                 _gameModel.User().State()->player->name);
}

std::vector<AllianceQuestCardViewData> AllianceQuestViewDataProvider::GetQuestCardData() const {
    const auto data = Quests();
    std::vector<AllianceQuestCardViewData> cards;
    for (const auto& quest : data->quests)
        if (const auto definition = _quests.GetConfigForDynamicQuestData(*quest))
            cards.emplace_back(*definition, *quest, GetBonusObjectiveViewData(*quest), Config()->questRerollCost,
                               "QuestTask");
    StableSort(cards, [](const auto& a, const auto& b) { return a.SlotId < b.SlotId; });
    return cards;
}

AllianceQuestCardBonusObjectiveViewData
AllianceQuestViewDataProvider::GetBonusObjectiveViewData(const ParsedAllianceQuestDynamicData& quest) const {
    const auto bonus = quest.bonusCondition;
    if (!bonus) return {};
    const BonusObjectiveType type = _quests.GetObjectiveTypeFromClass(bonus);
    return {.Type = type,
            .BasePointAmount = bonus->questPoints,
            .BonusPointAmount = bonus->questPoints * bonus->progress,
            .BaseGoldAmount = bonus->rewardPoints,
            .BonusGoldAmount = bonus->rewardPoints * bonus->progress,
            .ShouldShow =
                type != BonusObjectiveType::None && (!bonus->unlockCondition || bonus->unlockCondition->Evaluate())};
}

AllianceQuestProgressViewData
AllianceQuestViewDataProvider::GetProgressViewData(const LastSeenProgressData& lastSeen) const {
    const auto config = Config();
    const AllianceQuestSeasonRewards& tiers = config->seasonRewards;
    const ParsedAllianceQuestRewardProgress season = Season();
    const int most = tiers.empty() ? 0 : tiers.back()->questPointsRequired;
    const float gold = config->extraQuestPointsToGoldMultiplier * static_cast<float>(season.extraQuestPoints);
    return {.RewardName = RewardNameAt(std::max(0, GetTier() - 1)),
            .CanCollect = Quests()->canCollectReward,
            .RewardAt = season.nextReward,
            .SeasonRewards = tiers,
            .ProgressBarViewData = {.MaxPointsInSeason = most,
                                    .CurrentPoints = std::min(season.questPoints, most),
                                    .CurrentBonusGold = RoundToInt(gold),
                                    .CurrentTier = GetTier(),
                                    .LastPoints = Clamp(lastSeen.Points, 0, most),
                                    .LastTier = Clamp(lastSeen.Tier, 0, static_cast<int>(tiers.size())),
                                    .SeasonRewards = tiers}};
}

AllianceQuestRewardInfoPopupViewData AllianceQuestViewDataProvider::GetRewardInfoViewData() const {
    AllianceQuestRewardInfoPopupViewData viewData{.TiersCount = static_cast<int>(Config()->seasonRewards.size()),
                                                  .CurrentTier = GetTier(),
                                                  .TooltipDescription =
                                                      StringUtils::GetLocalizedString(GetShipTextKey())};
    const auto data = Quests();
    for (const auto& [tier, previews] : data->rewardPreviews)
        if (const int index = ParseInt(tier).value_or(0) - 1; index >= 0)
            viewData.RewardPreviews[index] = {previews, RewardNameAt(index), index};
    return viewData;
}

std::string AllianceQuestViewDataProvider::GetShipTextKey() const {
    if (Quests()->canCollectReward) return "alliance_quest_ship_tooltip_claim_reward";
    if (Season().tier <= 0) return "alliance_quest_ship_tooltip_not_ready";
    return Quests()->areQuestsActive ? "alliance_quest_ship_tooltip_text"
                                     : "alliance_quest_ship_tooltip_already_claimed";
}

std::string AllianceQuestViewDataProvider::GetTimerText() const {
    constexpr int day = 24 * 60 * 60;
    const int seconds =
        std::max(DizaTime::CalculateRemainingTime(Quests()->nextReset) - (Quests()->areQuestsActive ? day : 0), 0);
    return seconds >= day ? StringUtils::TransformSecondsIntoTimeString2(seconds)
                          : StringUtils::TransformSecondsIntoTimeString(seconds);
}

}  // namespace Diza
