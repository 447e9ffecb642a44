#pragma once
#include "features/alliance/quests/rewards/AllianceQuestRewardInfoPopupView.h"
#include "features/alliance/quests/screen/AllianceQuestMainView.h"
#include "features/alliance/quests/screen/LastSeenProgressData.h"

namespace Diza {

class GameModel;
class IAllianceQuestService;
class IAllianceService;

/// Reads the quests, their configuration and the alliance's season for the quest views. Missing data counts as empty.
class AllianceQuestViewDataProvider {
public:
    AllianceQuestViewDataProvider(GameModel& gameModel, IAllianceQuestService& quests, IAllianceService& alliances)
        : _gameModel(gameModel), _quests(quests), _alliances(alliances) {}

    Ptr<ParsedAllianceQuestData> Quests() const;
    ParsedAllianceQuestRewardProgress Season() const;
    /// Returns the tier of the reward that can be collected, or else the tier reached in this season.
    int GetTier() const;

    /// Returns everything except the templates, which the mediator adds.
    AllianceQuestMainViewData GetMainViewData() const;
    std::vector<AllianceMemberViewData> GetMemberViewData() const;
    /// Sorted by slot. A quest without a definition has no card.
    std::vector<AllianceQuestCardViewData> GetQuestCardData() const;
    AllianceQuestCardBonusObjectiveViewData
    GetBonusObjectiveViewData(const ParsedAllianceQuestDynamicData& quest) const;
    AllianceQuestProgressViewData GetProgressViewData(const LastSeenProgressData& lastSeen) const;
    /// Returns everything except the colour and the heights, which the mediator adds.
    AllianceQuestRewardInfoPopupViewData GetRewardInfoViewData() const;
    std::string GetShipTextKey() const;
    /// Returns the remaining time for quests or, on the reward day, the time until the next season.
    std::string GetTimerText() const;

private:
    Ptr<ParsedAllianceQuestConfig> Config() const;
    /// Returns an empty name for a tier that isn't configured.
    std::string RewardNameAt(int index) const;

    GameModel& _gameModel;
    IAllianceQuestService& _quests;
    IAllianceService& _alliances;
};

}  // namespace Diza
