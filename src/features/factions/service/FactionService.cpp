/*
 * Works out the faction rotation, stage progress, farming, rewards, difficulty and story texts
 * from the configuration and the player's state, both read from the game model. Config() tells
 * what exists and State() what the player has unlocked, and the two are joined by faction and
 * stage id. A missing faction, stage or chapter in the configuration throws a GameError through
 * Configured, while missing progress gives null, None or 0. Requests go out through Send, and
 * signals announce their end. Methods that use State() need loaded faction data, which
 * HasFactionData checks.
 */
#include "features/factions/service/FactionService.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/factions/campaigns/CampaignSettings.h"
#include "features/factions/energy/FactionEnergyDataProvider.h"
#include "features/factions/model/factionRequests.h"
#include "foundation/guids.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/faults.h"
#include "frame/lookups.h"
#include "meta/economy/ICostCurvesController.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "model/GameModel.h"
#include "model/conditions/conditions.h"
#include "model/config/CostCurve.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/boosterRecords.h"
#include "model/missions/FactionMission.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/player/IResourceController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/registries/GameConfig.h"
#include "model/signals/factionSignals.h"
#include "model/state/ParsedStateFactions.h"
#include "model/state/ParsedUserState.h"
#include "model/state/allStateRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/Unasked.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

namespace {

// Turns a failed lookup into an error that names the kind and the id, so callers can use the
// result without a null check.
template <class T>
Ptr<T> Configured(Ptr<T> record, std::string_view kind, std::string_view id) {
    if (!record) throw GameError(Format("the factions' configuration has no {0} \"{1}\"", {kind, id}));
    return record;
}

/// Returns the two-digit number at this offset after the faction's name, or 0 if there is none.
int NumberInStageId(FactionId factionId, const std::string& stageId, size_t offset) {
    // The name is only measured, not compared. For a name of 8 characters followed by "_02_05",
    // offset 1 reads "02" at position 9 and offset 4 reads "05" at position 12.
    const size_t at = NameOf(factionId).size() + offset;
    // An id that ends too early must not reach substr, which throws for a start beyond the end.
    return at < stageId.size() ? ParseInt(stageId.substr(at, 2)).value_or(0) : 0;
}

}  // namespace

const ParsedConfigFactions& FactionService::Config() const { return *_gameModel.Config().ConfigFile()->factions; }
const ParsedStateFactions& FactionService::State() const { return *_gameModel.User().State()->factions; }

// Requests

void FactionService::Send(Ptr<IDizaMessage> request, std::function<void()> onFinish) {
    // The callback gets no result, so it can't tell success from failure by itself. FarmStage
    // therefore looks in the state for what it asked for.
    _networkPopupSender.SendWithDiff(std::move(request), _gameModel, Guard(this, std::move(onFinish)));
}

// The signal is fired for both values of isAwaited. FactionSchedulerService depends on it to end
// its scheduled update.
void FactionService::RefetchFaction(bool isAwaited) {
    Send(AwaitedOrByItself<Network::RefetchFactions>(isAwaited, IdentityPreferences::UserId()),
         [this] { _signalBus.Fire(FactionRefetchedSignal{}); });
}

void FactionService::FarmStage(const std::string& stageId, int amount) {
    // The id is made before sending, so that the callback can find the reward of exactly this
    // request in the state.
    const std::string redeemableId = "faction-" + NewGuid();
    Send(Make<Network::FactionsFarmStage>(IdentityPreferences::UserId(), redeemableId, stageId, amount),
         [this, redeemableId] {
             const Ptr<ParsedRewardToken> token = GetReward(redeemableId);
             // No reward under the id is the only sign of failure here, so exactly one of the two
             // signals follows when the request finishes.
             if (!token) return _signalBus.Fire(FactionAutoFarmErrorSignal{});
             _signalBus.Fire(FactionAutoFarmResultSignal{token});
         });
}

Ptr<ParsedRewardToken> FactionService::GetReward(const std::string& redeemableId) const {
    // Find returns a pointer to the stored entry, or null, so an unknown id becomes a null reward.
    const auto* token = _gameModel.User().State()->redeemables.Find(redeemableId);
    return token ? *token : nullptr;
}

void FactionService::PurchaseEnergy() {
    // The price is handed over as a function instead of a number, so it can be worked out from the
    // current number of purchases when it is asked for.
    const auto price =
        Make<CostPresenter>("hardCurrency", [self = Ref(this)] { return self->GetEnergyPurchasePremiumCost(); });
    // The request is sent only from the popup's callback. Calling PurchaseEnergy alone buys
    // nothing.
    _diamondConfirmationService.ShowConfirmationPopup(
        price, Guard(this, [this] {
            Send(Make<Network::BuyFactionEnergy>(IdentityPreferences::UserId()),
                 [this] { _signalBus.Fire(FactionEnergyPurchasedSignal{}); });
        }));
}

// Energy and coins

FactionEnergyData FactionService::GetFactionEnergy() const { return _factionEnergyDataProvider.GetFactionEnergy(); }

bool FactionService::HasEnoughEnergy(int requiredFactionEnergy) const {
    // The amount is computed from the energy data at the time of the call. Having exactly the
    // required amount is enough.
    return GeneratingValueExtensions::ComputeValue(GetFactionEnergy()) >= requiredFactionEnergy;
}

int FactionService::GetEnergyPurchaseAmount() const {
    // The amount bought follows the player's vorgauntLevel, not the number of purchases, and
    // fractions are cut off downwards.
    return FloorToInt(_costCurvesController.Evaluate(CostCurve(*Config().factionEnergyPurchaseAmount),
                                                     _gameModel.User().State()->player->vorgauntLevel));
}

int FactionService::GetEnergyPurchasePremiumCost() const {
    // The curve is read for the purchase about to be made: after 2 purchases it is evaluated at 3.
    return FloorToInt(_costCurvesController.Evaluate(CostCurve(*Config().factionEnergyPremiumCosts),
                                                     State().amountOfEnergyPurchases + 1));
}

int FactionService::GetFarmMaxAmount() const { return Config().farmMaxAmount; }

int FactionService::GetFarmMaxAmountWithEnergy(FactionId factionId, const std::string& stageId) const {
    const int cost = GetFarmCost(factionId, stageId);
    // A stage without a cost is limited by the cap alone. This also keeps the division below from
    // dividing by zero.
    if (cost <= 0) return GetFarmMaxAmount();
    // Whole runs only: 17 energy at a cost of 5 gives 3. With 80 energy and a cap of 10, the 16
    // affordable runs are cut to 10.
    return std::min(GeneratingValueExtensions::ComputeValue(GetFactionEnergy()) / cost, GetFarmMaxAmount());
}

int FactionService::GetFarmCost(FactionId factionId, const std::string& stageId) const {
    return GetStageConfig(factionId, stageId)->farmCost->amount;
}

std::string FactionService::GetFactionResourceType(FactionId factionId) const {
    // None is a real enum value and would otherwise give the name of a resource that belongs to no
    // faction.
    if (factionId == FactionId::None) throw GameError("the faction None has no coins");
    return ToLower(NameOf(factionId)) + "_coins";
}

int FactionService::GetAmountOfFactionCoins(FactionId factionId) const {
    return _resourceController.GetAvailableAmount(GetFactionResourceType(factionId));
}

int FactionService::GetFactionCoinsCap(FactionId factionId) const {
    // A resource without a cap also gives 0, so callers can't tell it from a cap of 0.
    return _resourceController.GetResourceCap(GetFactionResourceType(factionId)).value_or(0);
}

// The rotation

bool FactionService::HasFactionData() const {
    const Ptr<ParsedUserState> state = _gameModel.User().State();
    // Both levels are tested because the user state can be there without its factions part.
    // State() goes through both.
    return state && state->factions;
}

int FactionService::GetActiveFactionIndex() const { return State().activeFactionIndex; }
// The active faction comes from the index in the player's state, not from the clock. The two can
// differ until a refetch brings the new turn.
FactionId FactionService::GetActiveFaction() const { return At(Config().factionSequence, GetActiveFactionIndex()); }
std::string FactionService::GetActiveFactionIconName() const { return std::string(NameOf(GetActiveFaction())); }

Color FactionService::GetActiveFactionColor() const {
    return _assetSettings.FactionAssetSettings->GetFactionColor(GetActiveFaction());
}

int FactionService::GetGlobalActiveFactionIndex() const {
    const ParsedConfigFactions& config = Config();
    const DateTime start = DizaTime::UtcFromIso8601String(config.factionSequenceStart);
    // A default DateTime is taken as the mark of a start that could not be parsed. The sequence
    // then counts as being at its first entry.
    if (start == DateTime()) {
        CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Factions, nullptr,
                                "{0} is not parseable as faction sequence Iso8601 timestamp string.",
                                {config.factionSequenceStart});
        return 0;
    }
    // The duration is in seconds, as it divides seconds. With a duration of 86400 and 4 factions,
    // 5.5 days after the start give 5.5 turns, then 5, then index 1.
    const double turns = (DizaTime::UtcNow() - start).TotalSeconds() / config.factionSequenceDuration;
    // The sequence must not be empty, as its size is the divisor.
    return Remainder(FloorToInt(static_cast<float>(turns)), static_cast<int>(config.factionSequence.size()));
}

std::vector<FactionId> FactionService::GetSequenceSchedule() const {
    const std::vector<FactionId>& sequence = Config().factionSequence;
    const int count = static_cast<int>(sequence.size()), today = GetGlobalActiveFactionIndex();
    // The state's rotation time decides how long the current faction stays in the list, and the
    // clock's index decides what follows.
    const DateTime rotation = DateTime::FromUnixSeconds(State().nextRotation), midnight = DizaTime::UtcLastMidnight();
    std::vector<FactionId> schedule;
    // The comparison is strict. With 3 factions, today at index 1 and the rotation at the coming
    // midnight, day 0 gives the active faction, day 1 gives index 2 and day 2 gives index 0.
    // Adding count lifts a negative index from before the start: -1 becomes 2.
    for (int day = 0; day < count; ++day)
        schedule.push_back(rotation > midnight.AddDays(day) ? GetActiveFaction()
                                                            : sequence[(today + day + count) % count]);
    return schedule;
}

TimeSpan FactionService::GetTimeUntilFactionChange() const {
    // The result is negative once the rotation is overdue. The scheduler raises it to 0 before
    // using it as a delay.
    return DateTime::FromUnixSeconds(State().nextRotation) - DizaTime::UtcNow();
}

// Progress

Ptr<ParsedStateFaction> FactionService::GetFactionState(FactionId factionId) const {
    // Null means that the player has not unlocked the faction.
    return FirstWith(State().unlockedFactions, &ParsedStateFaction::factionId, factionId);
}

Ptr<ParsedStateFactionStage> FactionService::GetStageState(FactionId factionId, const std::string& stageId) const {
    const Ptr<ParsedStateFaction> faction = GetFactionState(factionId);
    // Null covers both a locked faction and a stage the player's state doesn't list, so callers
    // that need to know which must ask for the faction first.
    return faction ? FirstWith(faction->unlockedStages, &ParsedStateFactionStage::stageId, stageId) : nullptr;
}

FactionStageCompletionStatus FactionService::GetStageCompletionStatus(const std::string& stageId) const {
    // For callers that have only the stage id. The first unlocked faction that lists the stage
    // decides, so ids should be unique across factions.
    for (const auto& faction : State().unlockedFactions)
        if (const auto stage = FirstWith(faction->unlockedStages, &ParsedStateFactionStage::stageId, stageId))
            return stage->status;
    // None is also the status of a stage that is listed but not finished, so this result doesn't
    // show whether the stage was unlocked.
    return FactionStageCompletionStatus::None;
}

FactionStageCompletionStatus FactionService::GetStageCompletionStatus(FactionId factionId,
                                                                      const std::string& stageId) const {
    const auto stage = GetStageState(factionId, stageId);
    return stage ? stage->status : FactionStageCompletionStatus::None;
}

bool FactionService::HasFinishedStage(const std::string& stageId) const {
    return GetStageCompletionStatus(stageId) != FactionStageCompletionStatus::None;
}

bool FactionService::HasReachedStage(FactionId factionId, const std::string& stageId) const {
    // A locked faction is answered before the configuration is read, so in that case an unknown
    // stage id doesn't throw.
    if (!GetFactionState(factionId)) return false;
    const auto stage = GetStageConfig(factionId, stageId);
    // One finished predecessor is enough. Where two paths join in a stage, the player needs to
    // complete just one of them. A stage without predecessors is open as soon as the faction is.
    return stage->previousStageIds.empty() || std::ranges::any_of(stage->previousStageIds, [&](const auto& previous) {
               return GetStageCompletionStatus(factionId, previous) != FactionStageCompletionStatus::None;
           });
}

bool FactionService::HasStageBeenReached(FactionId factionId, const std::string& stageId) const {
    // Asks whether the state lists the stage, whereas HasReachedStage works it out from the
    // finished predecessors. The answers can differ when the state has not listed a stage yet.
    return static_cast<bool>(GetStageState(factionId, stageId));
}

std::string FactionService::GetLastStageId(FactionId factionId) const {
    const Ptr<ParsedConfigFaction> faction = GetFactionConfig(factionId);
    // In a chain 1, 2, 3, stage 2 lists 1 and stage 3 lists 2, so 3 is the one that nobody lists.
    // If several paths end separately, the first end in configuration order is returned.
    for (const auto& stage : faction->stages)
        if (!AnyOf(faction->stages, [&](const auto& next) { return IsListed(next.previousStageIds, stage->stageId); }))
            return stage->stageId;
    return {};
}

std::string FactionService::GetLastUnlockedStageId(FactionId factionId) const {
    const Ptr<ParsedStateFaction> state = GetFactionState(factionId);
    // Before the faction is unlocked, the configured starting stage stands in for progress.
    if (!state) return GetFactionConfig(factionId)->initialStage;
    if (state->unlockedStages.size() == 1) return state->unlockedStages.front()->stageId;

    // This must be a copy, as the next step removes entries and would otherwise change the shared
    // configuration.
    auto locked = GetFactionConfig(factionId)->stages;
    std::erase_if(locked, [&](const auto& stage) { return HasStageBeenReached(factionId, stage->stageId); });
    if (locked.empty()) return GetLastStageId(factionId);
    // Looks for the border between unlocked and locked stages. In a chain of 5 with 1 to 3
    // unlocked, 4 and 5 are locked, and 4 lists 3, so 3 is returned. With branches, the order of
    // the state's list decides.
    for (const auto& stage : state->unlockedStages)
        if (AnyOf(locked, [&](const auto& next) { return IsListed(next.previousStageIds, stage->stageId); }))
            return stage->stageId;
    // Reached when no unlocked stage leads to a locked one, for example when the faction's list of
    // unlocked stages is empty.
    return {};
}

int FactionService::GetNumberOfFinishedStages(FactionId factionId) const {
    const Ptr<ParsedStateFaction> state = GetFactionState(factionId);
    if (!state) return 0;
    // Unlocked stages with the status None are in the list too, so its size would count too many.
    return static_cast<int>(std::ranges::count_if(
        state->unlockedStages, [](const auto& stage) { return stage->status != FactionStageCompletionStatus::None; }));
}

int FactionService::GetNumberOfStages(FactionId factionId) const {
    return static_cast<int>(GetFactionConfig(factionId)->stages.size());
}

std::string FactionService::GetChapterToFinish(const std::string& stageId) const {
    // Searches backwards for an underscore, a 0, a digit and an underscore. An id ending in
    // "_02_05" gives "2", because "_05" has no closing underscore. The bound of 4 keeps end - 4
    // from wrapping around and skips ids that are too short.
    for (size_t end = stageId.size(); end >= 4; --end) {
        const std::string_view group = std::string_view(stageId).substr(end - 4, 4);
        if (group.starts_with("_0") && group[2] >= '0' && group[2] <= '9' && group[3] == '_') return {group[2]};
    }
    // A misfit is recorded and answered with an empty string instead of an exception. Chapters
    // from 10 on end here too, as the pattern requires a leading 0.
    RecordFault("FactionService.GetChapterToFinish invalid argument",
                "The given stageId is not fitting the stageId pattern of FactionX_XX_XX");
    return {};
}

int FactionService::GetStageIndex(FactionId factionId, const std::string& stageId) {
    // The offset skips the underscore, the two chapter digits and the second underscore.
    return NumberInStageId(factionId, stageId, 4);
}

int FactionService::GetChapterIndex(FactionId factionId, const std::string& stageId) {
    return NumberInStageId(factionId, stageId, 1);
}

// Chapters and regiments

Ptr<FactionsChapterUnlockCondition> FactionService::GetUnlockCondition(const std::string& stageId) const {
    // The stage is looked up in the active faction, so the id of another faction's stage throws
    // unless the active one has it too.
    const std::string chapterId = GetStageConfig(GetActiveFaction(), stageId)->chapterId;
    return Configured(FirstWith(Config().chapters, &ParsedFactionChapter::chapterId, chapterId), "chapter", chapterId)
        ->unlockCondition;
}

bool FactionService::HasUnmetUnlockConditions(const std::string& stageId) const {
    return !GetUnlockCondition(stageId)->Evaluate();
}

bool FactionService::GameDoesHaveAllRequiredFactionRegiments(const std::string& stageId) const {
    const auto condition = GetUnlockCondition(stageId);
    // Compares the number that the regiments model reports for the game with the condition's
    // amount. Whether the player meets the condition is a separate question, answered by
    // HasUnmetUnlockConditions.
    return _regimentsModel.GetFactionMaxRegimentsInGameCount(condition->factionId) >= condition->amount;
}

int FactionService::GetRegimentsForFactionAndRank(FactionId factionId, int minimumRank) const {
    return _regimentsModel.GetFactionRegimentCountOfLevel(factionId, minimumRank);
}

FactionId FactionService::GetFactionFromRegimentId(const std::string& regimentId) const {
    const Ptr<Regiment> regiment = _regimentsModel.GetRegiment(regimentId);
    FactionId faction = FactionId::None;
    if (!regiment) return faction;
    // The faction is stored as a tag among others. Only the first tag containing "Faction" is
    // parsed, and a regiment without one gives None.
    const auto tag =
        std::ranges::find_if(regiment->tags, [](const std::string& tag) { return tag.find("Faction") != tag.npos; });
    if (tag != regiment->tags.end()) Parse(*tag, faction);
    return faction;
}

// Stages

const ICampaignSettings& FactionService::GetCampaignSettings(FactionId factionId) const {
    for (const Ref<CampaignSettings>& campaign : _assetSettings.CampaignAssetSettings->Campaigns())
        if (campaign->CampaignId() == NameOf(factionId)) return *campaign;
    // Settings are returned by reference, so there is no null to return for a missing campaign.
    throw GameError(Format("CampaignAssetSettings has no campaign \"{0}\"", {factionId}));
}

Ptr<ParsedConfigFaction> FactionService::GetFactionConfig(FactionId factionId) const {
    return Configured(FirstWith(Config().factions, &ParsedConfigFaction::factionId, factionId), "faction",
                      NameOf(factionId));
}

Ptr<ParsedConfigFactionStage> FactionService::GetStageConfig(FactionId factionId, const std::string& stageId) const {
    // An unknown faction throws before the stage is searched, so the error names the part that is
    // missing.
    return Configured(FirstWith(GetFactionConfig(factionId)->stages, &ParsedConfigFactionStage::stageId, stageId),
                      "stage", stageId);
}

Ptr<ParsedMissionConfig> FactionService::GetMissionConfig(FactionId factionId, const std::string& stageId) const {
    return GetStageConfig(factionId, stageId)->mission;
}

std::vector<Ptr<ParsedReward>> FactionService::RewardsOf(FactionId factionId, const std::string& stageId,
                                                         bool milestones) const {
    const auto stage = GetStageConfig(factionId, stageId);
    std::vector<Ptr<ParsedReward>> rewards;
    // Every reward goes to exactly one of the two public getters, in the order of the
    // configuration.
    for (const auto& entry : stage->rewards)
        if (entry->isMilestone == milestones) rewards.push_back(entry->reward);
    return rewards;
}

std::vector<Ptr<ParsedReward>> FactionService::GetMileStoneRewards(FactionId factionId,
                                                                   const std::string& stageId) const {
    return RewardsOf(factionId, stageId, true);
}

std::vector<Ptr<ParsedReward>> FactionService::GetStandardRewards(FactionId factionId,
                                                                  const std::string& stageId) const {
    return RewardsOf(factionId, stageId, false);
}

Ptr<APlayableMission> FactionService::GetMission(FactionId factionId, const std::string& stageId) const {
    const auto stage = GetStageConfig(factionId, stageId);
    // A new mission is built for each call, so changes to one are not seen through another.
    return Make<FactionMission>(stage->mission, stage, factionId, _missionServices);
}

int FactionService::GetMissionDifficulty(FactionId factionId, const std::string& stageId) const {
    const Ptr<APlayableMission> mission = GetMission(factionId, stageId);
    // Without an army there is nothing to rate, and the scores need not be gathered.
    if (mission->GetRegimentsInArmy().empty()) return 0;

    std::vector<double> scores;
    for (const auto& regiment : _regimentsModel.GetFactionRegimentsOfLevel(factionId, 1))
        scores.push_back(regiment->RegimentScore());
    // The strongest come first, so the sum below assumes the player's best choice.
    std::ranges::sort(scores, std::greater());
    // The number of scores is one of the limits, which keeps the index below in range. Scores of
    // 50, 40, 30 and 20 with 3 spawn points and a maximum of 5 give 3 regiments and a sum of 120.
    // An army score of 180 is then rated by the ratio 1.5.
    const int fielded = std::min(
        {static_cast<int>(scores.size()), mission->CountPlayerSpawnPoints(), _gameConfig.MaxUnitsToBringByPlayer()});
    double ownScore = 0;
    for (int i = 0; i < fielded; ++i) ownScore += scores[i];
    // An own score of 0 is passed on as the ratio 0 instead of being used as a divisor.
    return _viewPresenter.CalculateSkullRating(ownScore == 0 ? 0 : mission->ArmyScore() / ownScore);
}

std::string FactionService::GetLastAvailableStageStoryLocalizationKey(FactionId factionId, const std::string& stageId,
                                                                      std::string_view localizationKeyFormatString) {
    // For chapter 2, stage 3 the order is 02_03, 02_02, 02_01, 01_03, 01_02, 01_01: the stage
    // number starts again from the requested one in each chapter. If either number can't be read
    // it is 0, and nothing is tried.
    for (int chapter = GetChapterIndex(factionId, stageId); chapter >= 1; --chapter)
        for (int stage = GetStageIndex(factionId, stageId); stage >= 1; --stage) {
            // The inner format builds the padded stage id, and the outer one puts it into the
            // caller's pattern, giving a key that ends like "_02_03_story_title".
            const std::string key =
                Format(localizationKeyFormatString, {Format("{0}_{1:00}_{2:00}", {factionId, chapter, stage})});
            // What is returned is the localized text, not the key, so GetStoryContent can join it
            // to other texts directly.
            if (LocalizationManager::LocalizationExists(key)) return Localized(key);
        }
    return {};
}

std::string FactionService::GetStoryTitle(FactionId factionId, const std::string& stageId) const {
    return GetLastAvailableStageStoryLocalizationKey(factionId, stageId, StageStoryTitleLocalizationKey);
}

std::string FactionService::GetStoryContent(FactionId factionId, const std::string& stageId) const {
    std::string text = GetLastAvailableStageStoryLocalizationKey(factionId, stageId, StageStoryContentLocalizationKey);
    // The first stage of a chapter also opens the chapter, so the chapter's own text goes in
    // front. Its key has the chapter number but no stage number.
    if (GetStageIndex(factionId, stageId) == 1) {
        const std::string chapter = Format("{0}_{1:00}", {factionId, GetChapterIndex(factionId, stageId)});
        text = Localized(Format(StageStoryContentLocalizationKey, {chapter})) + "\n\n" + text;
    }
    // The outro is shown only when the last stage is finished, so that it doesn't give away the
    // end beforehand.
    if (stageId == GetLastStageId(factionId) && HasFinishedStage(stageId))
        text += "\n\n" + Localized(Format(StageStoryOutroLocalizationKey, {factionId}));
    return text;
}

void FactionService::SetTargetBriefingStageId(std::string stageId) { _targetBriefingStageId = std::move(stageId); }
const std::string& FactionService::GetTargetBriefingStageId() const { return _targetBriefingStageId; }

}  // namespace Diza
