#pragma once
#include "base/Color.h"
#include "base/DateTime.h"
#include "features/factions/energy/FactionEnergyData.h"
#include "features/factions/model/FactionId.h"

namespace Diza {

class APlayableMission;
class ICampaignSettings;
struct FactionsChapterUnlockCondition;
struct ParsedConfigFaction;
struct ParsedConfigFactionStage;
struct ParsedMissionConfig;
struct ParsedReward;
struct ParsedStateFaction;
struct ParsedStateFactionStage;

/// The rules of the faction campaigns, read from the game model at each call. A faction, stage or chapter that the
/// configuration lacks is an error.
class IFactionService {
public:
    virtual ~IFactionService() = default;

    // Requests. Each ends in a signal of factionSignals.h, unless it fails.
    virtual void RefetchFaction() = 0;
    virtual void FarmStage(const std::string& stageId, int amount) = 0;
    /// Lets the player confirm the price first.
    virtual void PurchaseEnergy() = 0;

    // Energy and coins
    virtual FactionEnergyData GetFactionEnergy() const = 0;
    virtual bool HasEnoughEnergy(int requiredFactionEnergy) const = 0;
    virtual int GetEnergyPurchaseAmount() const = 0;
    virtual int GetEnergyPurchasePremiumCost() const = 0;
    virtual int GetFarmMaxAmount() const = 0;
    virtual int GetFarmMaxAmountWithEnergy(FactionId factionId, const std::string& stageId) const = 0;
    /// The energy for one battle, fought or farmed.
    virtual int GetFarmCost(FactionId factionId, const std::string& stageId) const = 0;
    virtual std::string GetFactionResourceType(FactionId factionId) const = 0;
    virtual int GetAmountOfFactionCoins(FactionId factionId) const = 0;
    /// 0 for coins without a cap.
    virtual int GetFactionCoinsCap(FactionId factionId) const = 0;

    // The rotation. The active faction is the one that the server last named, whatever the clock says.
    virtual bool HasFactionData() const = 0;
    virtual int GetActiveFactionIndex() const = 0;
    virtual FactionId GetActiveFaction() const = 0;
    virtual std::string GetActiveFactionIconName() const = 0;
    virtual Color GetActiveFactionColor() const = 0;
    /// One faction for each day, today's first.
    virtual std::vector<FactionId> GetSequenceSchedule() const = 0;
    /// Negative once the rotation is overdue.
    virtual TimeSpan GetTimeUntilFactionChange() const = 0;

    // Progress
    /// None for a faction without progress.
    virtual Ptr<ParsedStateFaction> GetFactionState(FactionId factionId) const = 0;
    virtual Ptr<ParsedStateFactionStage> GetStageState(FactionId factionId, const std::string& stageId) const = 0;
    virtual FactionStageCompletionStatus GetStageCompletionStatus(const std::string& stageId) const = 0;
    virtual FactionStageCompletionStatus GetStageCompletionStatus(FactionId factionId,
                                                                  const std::string& stageId) const = 0;
    virtual bool HasFinishedStage(const std::string& stageId) const = 0;
    /// The stage can be played: it has no predecessor, or one of them has been won.
    virtual bool HasReachedStage(FactionId factionId, const std::string& stageId) const = 0;
    /// The server lists the stage among the player's.
    virtual bool HasStageBeenReached(FactionId factionId, const std::string& stageId) const = 0;
    /// The player's frontier: without progress the first stage; empty when no stage leads on.
    virtual std::string GetLastUnlockedStageId(FactionId factionId) const = 0;
    virtual int GetNumberOfFinishedStages(FactionId factionId) const = 0;
    virtual int GetNumberOfStages(FactionId factionId) const = 0;
    /// The chapter's digit in the stage's id.
    virtual std::string GetChapterToFinish(const std::string& stageId) const = 0;

    // What the chapter of one of the active faction's stages asks for
    virtual Ptr<FactionsChapterUnlockCondition> GetUnlockCondition(const std::string& stageId) const = 0;
    virtual bool HasUnmetUnlockConditions(const std::string& stageId) const = 0;
    /// False when no player can meet the condition yet.
    virtual bool GameDoesHaveAllRequiredFactionRegiments(const std::string& stageId) const = 0;
    virtual int GetRegimentsForFactionAndRank(FactionId factionId, int minimumRank) const = 0;
    /// By the regiment's first tag that names a faction.
    virtual FactionId GetFactionFromRegimentId(const std::string& regimentId) const = 0;

    // Stages
    virtual const ICampaignSettings& GetCampaignSettings(FactionId factionId) const = 0;
    virtual Ptr<ParsedConfigFaction> GetFactionConfig(FactionId factionId) const = 0;
    virtual Ptr<ParsedConfigFactionStage> GetStageConfig(FactionId factionId, const std::string& stageId) const = 0;
    virtual Ptr<ParsedMissionConfig> GetMissionConfig(FactionId factionId, const std::string& stageId) const = 0;
    virtual std::vector<Ptr<ParsedReward>> GetMileStoneRewards(FactionId factionId,
                                                               const std::string& stageId) const = 0;
    virtual std::vector<Ptr<ParsedReward>> GetStandardRewards(FactionId factionId,
                                                              const std::string& stageId) const = 0;
    /// A new one at each call.
    virtual Ptr<APlayableMission> GetMission(FactionId factionId, const std::string& stageId) const = 0;
    /// In skulls.
    virtual int GetMissionDifficulty(FactionId factionId, const std::string& stageId) const = 0;
    // Finished texts. A stage without its own takes those of an earlier one.
    virtual std::string GetStoryTitle(FactionId factionId, const std::string& stageId) const = 0;
    virtual std::string GetStoryContent(FactionId factionId, const std::string& stageId) const = 0;

    /// The stage whose briefing the story screen opens next; empty for none.
    virtual void SetTargetBriefingStageId(std::string stageId) = 0;
    virtual const std::string& GetTargetBriefingStageId() const = 0;
};

}  // namespace Diza
