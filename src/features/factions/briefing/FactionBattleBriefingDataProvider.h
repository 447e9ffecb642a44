#pragma once
#include "base/Object.h"
#include "features/factions/model/FactionId.h"

namespace Diza {

class IFactionService;
class IResourceController;
class ITooltipManager;
class Reward;
struct FactionsChapterUnlockCondition;
struct PVSEMissionRegiment;

/// All that the player is told of a stage before fighting or farming it.
struct FactionBattleBriefingViewData {
    std::string ChapterId, StageId;
    int BattleEnergyCost = 0;
    int FarmEnergyCost = 0;  // of one run
    int FarmMaximumAmount = 0;
    int FarmMaximumAmountWithEnergy = 0;
    bool HasReachedStage = false;
    bool IsFarmable = false;
    FactionStageCompletionStatus StageCompletionStatus = FactionStageCompletionStatus::None;
    std::vector<Ptr<PVSEMissionRegiment>> EnemyRegiments;
    std::vector<Ptr<Reward>> Rewards;
    std::vector<Ptr<Reward>> MilestoneRewards;  // none once the stage is won
    Ptr<Reward> CoinReward;                     // the faction's coins among the rewards; may be none
    int PlayerSpawnCount = 0;
    int EnemySpawnCount = 0;
    int CurrentCoinAmount = 0;
    int ResourceCap = 0;  // of the coins; 0 without a cap, which every run then exceeds
    Ptr<FactionsChapterUnlockCondition> UnlockCondition;
    int Difficulty = 0;  // skulls
    bool HasUnmetUnlockConditions = false;
    bool GameHasAllRegiments = false;
    std::string StoryTitle, StoryText;  // finished texts
    Ptr<ITooltipManager> RewardsTooltipManager;

    bool ExceedsCoinCap(int runs) const;
    /// The first reason why the stage can't be fought or farmed in full; empty when there is none.
    std::string Warning() const;
};

class IFactionBattleBriefingDataProvider {
public:
    virtual ~IFactionBattleBriefingDataProvider() = default;

    /// For a stage of the active faction.
    virtual Ptr<FactionBattleBriefingViewData> GetViewData(const std::string& stageId) const = 0;
};

class FactionBattleBriefingDataProvider final : public base::Object, public IFactionBattleBriefingDataProvider {
public:
    FactionBattleBriefingDataProvider(IFactionService& factionService, IResourceController& resourceController)
        : _factionService(factionService), _resourceController(resourceController) {}

    Ptr<FactionBattleBriefingViewData> GetViewData(const std::string& stageId) const override;

private:
    void AddEnemy(FactionBattleBriefingViewData& data, FactionId faction) const;
    void AddRewards(FactionBattleBriefingViewData& data, FactionId faction) const;

    IFactionService& _factionService;
    IResourceController& _resourceController;
};

}  // namespace Diza
