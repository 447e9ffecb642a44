#pragma once
#include "features/alliance/quests/rewards/AllianceQuestRewardInfoPopupView.h"
#include "features/alliance/quests/screen/AllianceQuestMainView.h"
#include "features/alliance/quests/screen/LastSeenProgressData.h"

namespace Diza {

class GameModel;
class IAllianceQuestService;
class IAllianceService;

/// Reads the quests, their configuration and the alliance's season as they are now, for the quest views. What is absent
/// counts as empty.
class AllianceQuestViewDataProvider {
public:
    AllianceQuestViewDataProvider(GameModel& gameModel, IAllianceQuestService& quests, IAllianceService& alliances)
        : _gameModel(gameModel), _quests(quests), _alliances(alliances) {}

    Ptr<ParsedAllianceQuestData> Quests() const;
    ParsedAllianceQuestRewardProgress Season() const;
    /// The tier of the reward that waits to be collected, else the one reached this season.
    int GetTier() const;

    /// All but the templates, which the mediator adds.
    AllianceQuestMainViewData GetMainViewData() const;
    std::vector<AllianceMemberViewData> GetMemberViewData() const;
    /// By slot. A quest without a definition has no card.
    std::vector<AllianceQuestCardViewData> GetQuestCardData() const;
    AllianceQuestCardBonusObjectiveViewData
    GetBonusObjectiveViewData(const ParsedAllianceQuestDynamicData& quest) const;
    AllianceQuestProgressViewData GetProgressViewData(const LastSeenProgressData& lastSeen) const;
    /// All but the colour and the heights, which the mediator adds.
    AllianceQuestRewardInfoPopupViewData GetRewardInfoViewData() const;
    std::string GetShipTextKey() const;
    /// The time left for quests, or on the reward day the time until the next season.
    std::string GetTimerText() const;

private:
    Ptr<ParsedAllianceQuestConfig> Config() const;
    /// Empty for a tier that isn't configured.
    std::string RewardNameAt(int index) const;

    GameModel& _gameModel;
    IAllianceQuestService& _quests;
    IAllianceService& _alliances;
};

}  // namespace Diza
