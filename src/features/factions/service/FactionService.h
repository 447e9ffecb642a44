/*
 * Declares the service that answers questions about the faction campaigns and starts their
 * requests. Configuration and state are fetched from the game model when needed instead of being
 * kept here, so the answers follow the model. Requests return nothing to the caller: their outcome
 * comes later through the signal bus. The stage queries share one pair of keys, a faction and a
 * stage id, and a few take the stage id alone, searching all unlocked factions or using the active
 * one.
 */
#pragma once
#include "engine/container/SignalBus.h"
#include "meta/contracts/IFactionService.h"

namespace Diza {

// These types appear below only as references, pointers or template arguments in declarations, so
// including their headers can be left to the source file.
class FactionEnergyDataProvider;
class GameConfig;
class GameModel;
class ICostCurvesController;
class IDiamondConfirmationService;
class IDizaMessage;
class INetworkPopupSender;
class IRegimentsModel;
class IResourceController;
class IViewPresenter;
class MasterAssetSettings;
struct ParsedConfigFactions;
struct ParsedRewardToken;
struct ParsedStateFactions;
struct MissionServices;

/// Implements the rules of the faction campaigns, and sends their requests. Its only state is the target briefing.
class FactionService final : public base::Object, public IFactionService {
public:
    // The placeholder takes a full stage id.
    static constexpr const char* StageStoryTitleLocalizationKey = "{0}_story_title";
    // Used at two levels: with a stage id for the stage's text, and with the faction and chapter
    // alone for the chapter's opening.
    static constexpr const char* StageStoryContentLocalizationKey = "{0}_story_content";
    // Takes the faction alone, as there is one outro for the whole campaign.
    static constexpr const char* StageStoryOutroLocalizationKey = "{0}_story_outro_content";

    // Only stores references and reads neither configuration nor state, so the service can be
    // built before faction data has arrived. The objects passed in must outlive it.
    FactionService(IResourceController& resourceController, MasterAssetSettings& assetSettings, GameModel& gameModel,
                   INetworkPopupSender& networkPopupSender, const MissionServices& missionServices,
                   engine::SignalBus& signalBus, ICostCurvesController& costCurvesController,
                   IDiamondConfirmationService& diamondConfirmationService, IRegimentsModel& regimentsModel,
                   GameConfig& gameConfig, IViewPresenter& viewPresenter,
                   FactionEnergyDataProvider& factionEnergyDataProvider)
        : _resourceController(resourceController),
          _assetSettings(assetSettings),
          _gameModel(gameModel),
          _networkPopupSender(networkPopupSender),
          _missionServices(missionServices),
          _signalBus(signalBus),
          _costCurvesController(costCurvesController),
          _diamondConfirmationService(diamondConfirmationService),
          _regimentsModel(regimentsModel),
          _gameConfig(gameConfig),
          _viewPresenter(viewPresenter),
          _factionEnergyDataProvider(factionEnergyDataProvider) {}

    // The default applies to calls made through this class. Calls through IFactionService use the
    // default declared there, as default arguments follow the static type.
    void RefetchFaction(bool isAwaited = true) override;
    // The amount is sent as given. GetFarmMaxAmountWithEnergy tells beforehand how many runs the
    // energy and the cap allow.
    void FarmStage(const std::string& stageId, int amount) override;
    void PurchaseEnergy() override;
    FactionEnergyData GetFactionEnergy() const override;
    bool HasEnoughEnergy(int requiredFactionEnergy) const override;
    int GetEnergyPurchaseAmount() const override;
    // The price of the next purchase, which depends on how many were made before.
    int GetEnergyPurchasePremiumCost() const override;
    int GetFarmMaxAmount() const override;
    int GetFarmMaxAmountWithEnergy(FactionId factionId, const std::string& stageId) const override;
    int GetFarmCost(FactionId factionId, const std::string& stageId) const override;
    std::string GetFactionResourceType(FactionId factionId) const override;
    int GetAmountOfFactionCoins(FactionId factionId) const override;
    int GetFactionCoinsCap(FactionId factionId) const override;
    // Check this before calling methods that depend on the player's faction state.
    bool HasFactionData() const override;
    int GetActiveFactionIndex() const override;
    FactionId GetActiveFaction() const override;
    std::string GetActiveFactionIconName() const override;
    Color GetActiveFactionColor() const override;
    // One entry per day starting with today, as many as the sequence has factions.
    std::vector<FactionId> GetSequenceSchedule() const override;
    TimeSpan GetTimeUntilFactionChange() const override;
    Ptr<ParsedStateFaction> GetFactionState(FactionId factionId) const override;
    Ptr<ParsedStateFactionStage> GetStageState(FactionId factionId, const std::string& stageId) const override;
    FactionStageCompletionStatus GetStageCompletionStatus(const std::string& stageId) const override;
    FactionStageCompletionStatus GetStageCompletionStatus(FactionId factionId,
                                                          const std::string& stageId) const override;
    bool HasFinishedStage(const std::string& stageId) const override;
    bool HasReachedStage(FactionId factionId, const std::string& stageId) const override;
    bool HasStageBeenReached(FactionId factionId, const std::string& stageId) const override;
    // Can be empty, so check the result before looking up a stage with it.
    std::string GetLastUnlockedStageId(FactionId factionId) const override;
    int GetNumberOfFinishedStages(FactionId factionId) const override;
    int GetNumberOfStages(FactionId factionId) const override;
    std::string GetChapterToFinish(const std::string& stageId) const override;
    Ptr<FactionsChapterUnlockCondition> GetUnlockCondition(const std::string& stageId) const override;
    // Throws if the active faction has no such stage, rather than returning false.
    bool HasUnmetUnlockConditions(const std::string& stageId) const override;
    bool GameDoesHaveAllRequiredFactionRegiments(const std::string& stageId) const override;
    int GetRegimentsForFactionAndRank(FactionId factionId, int minimumRank) const override;
    FactionId GetFactionFromRegimentId(const std::string& regimentId) const override;
    // The reference points into the asset settings, which keep the ownership.
    const ICampaignSettings& GetCampaignSettings(FactionId factionId) const override;
    Ptr<ParsedConfigFaction> GetFactionConfig(FactionId factionId) const override;
    Ptr<ParsedConfigFactionStage> GetStageConfig(FactionId factionId, const std::string& stageId) const override;
    Ptr<ParsedMissionConfig> GetMissionConfig(FactionId factionId, const std::string& stageId) const override;
    std::vector<Ptr<ParsedReward>> GetMileStoneRewards(FactionId factionId, const std::string& stageId) const override;
    std::vector<Ptr<ParsedReward>> GetStandardRewards(FactionId factionId, const std::string& stageId) const override;
    Ptr<APlayableMission> GetMission(FactionId factionId, const std::string& stageId) const override;
    // Builds a mission and sorts the regiments' scores on each call, so keep the result when it is
    // needed repeatedly.
    int GetMissionDifficulty(FactionId factionId, const std::string& stageId) const override;
    std::string GetStoryTitle(FactionId factionId, const std::string& stageId) const override;
    std::string GetStoryContent(FactionId factionId, const std::string& stageId) const override;
    // Taken by value so that a temporary can be moved in without a copy. The id is not checked
    // against the configuration.
    void SetTargetBriefingStageId(std::string stageId) override;
    // Refers to the member itself, so a later SetTargetBriefingStageId changes what the caller
    // sees. Copy the string to keep it.
    const std::string& GetTargetBriefingStageId() const override;

    /// Returns the index according to the clock. It is 0 or negative before the sequence has started.
    int GetGlobalActiveFactionIndex() const;
    /// Returns the last stage, which leads to no other, or an empty id if there is none.
    std::string GetLastStageId(FactionId factionId) const;
    // Returns null if the player's state has no reward under this id.
    Ptr<ParsedRewardToken> GetReward(const std::string& redeemableId) const;
    /// Returns the text key of this stage, or of the nearest earlier stage that has one. Returns an empty key if there
    /// is none.
    static std::string GetLastAvailableStageStoryLocalizationKey(FactionId factionId, const std::string& stageId,
                                                                 std::string_view localizationKeyFormatString);
    // Both are counted from 1.
    static int GetStageIndex(FactionId factionId, const std::string& stageId);
    // Returns 0 if the id is too short or has no number at that place, which can't be mistaken for
    // a valid index.
    static int GetChapterIndex(FactionId factionId, const std::string& stageId);

private:
    // Returned by reference into the model's data, so callers must not change or own it.
    const ParsedConfigFactions& Config() const;
    const ParsedStateFactions& State() const;
    // Shared by the two reward getters, which differ only in the flag.
    std::vector<Ptr<ParsedReward>> RewardsOf(FactionId factionId, const std::string& stageId, bool milestones) const;
    // Runs onFinish when the request is over, without telling how it ended.
    void Send(Ptr<IDizaMessage> request, std::function<void()> onFinish);

    // Used for the coins. Energy has its own provider below.
    IResourceController& _resourceController;
    MasterAssetSettings& _assetSettings;
    GameModel& _gameModel;
    INetworkPopupSender& _networkPopupSender;
    // Not used by the service itself, only handed on to the missions it builds.
    const MissionServices& _missionServices;
    engine::SignalBus& _signalBus;
    ICostCurvesController& _costCurvesController;
    IDiamondConfirmationService& _diamondConfirmationService;
    IRegimentsModel& _regimentsModel;
    // Supplies the limit on units for the difficulty. The faction configuration is read through
    // _gameModel instead.
    GameConfig& _gameConfig;
    IViewPresenter& _viewPresenter;
    FactionEnergyDataProvider& _factionEnergyDataProvider;
    // Empty until it is set. No method here reads it for its own work, so it only carries the id
    // from one caller to another.
    std::string _targetBriefingStageId;
};

}  // namespace Diza
