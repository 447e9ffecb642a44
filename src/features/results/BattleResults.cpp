#include "features/results/BattleResults.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/BattleResultsShownSignal.h"
#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/view/steps/VisualSteps.h"
#include "battle/view/steps/resultSteps.h"
#include "engine/ui/UIRoot.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/GameModule.h"
#include "frame/IAudioService.h"
#include "frame/naming/Localization.h"
#include "frame/naming/MetaGameConstants.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/contracts/IBoosterService.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/conditions/BaseCondition.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/config/questRecords.h"
#include "model/missions/FactionMission.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/signals/questSignals.h"
#include "model/state/bonusObjectives.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/presenters/rewards/RewardRegimentPresenter.h"
#include "ui/rewards/widgets/BattleRewardWidget.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BattleResultTooltipManager.h"
#include "ui/tutorial/backKey.h"
#include "ui/utils/optionalParts.h"
#include "visuals/widgets/resultScripts.h"

namespace Diza {

namespace {

constexpr float FirstPause = 1;
constexpr float StepPause = 0.2f;
constexpr float RankUpPause = 0.25f;

/// A large army is shown smaller while the screen is narrow.
void ShowWhole(engine::UIGrid& row, size_t count) {
    const auto scale = [needed = row.CellWidth() * static_cast<float>(count)] {
        const engine::UIRoot* root = engine::UIRoot::First();
        return root && needed > 0 ? std::min(1.0f, static_cast<float>(root->Width()) / needed) : 1;
    };
    Follow(&row, scale, [&row](float size) { row.Transform().SetLocalScale(Vec3::One * size); });
    row.Reposition();
}

/// Returns the position of a reward's category. Categories that aren't listed come first.
size_t RankOfCategory(const Reward& reward) {
    constexpr std::array Order{"stars", "crushing", "lootwagon", "goldbonus"};
    const auto found = std::ranges::find(Order, ToLower(reward.Category()));
    return found == Order.end() ? 0 : found - Order.begin() + 1;
}

int GoldOfQuest(const ParsedAllianceQuestDynamicData& quest) {
    if (!quest.isCompleted) return 0;
    const auto& bonus = quest.bonusCondition;
    const bool hasBonus = bonus && (!bonus->unlockCondition || bonus->unlockCondition->Evaluate());
    int gold = 0;
    for (const auto& reward : quest.rewards)
        if (reward->name == NamingConventions::MetaGameConstants::SOFT_CURRENCY)
            gold += reward->amount + (hasBonus ? bonus->rewardPoints * bonus->progress : 0);
    return gold;
}

XpBoosterFxDisplayOptions BoosterShareOf(int xp, const IBoosterService& boosters) {
    const float multiplier = RegimentXpCalculatorHelper::GetXpBoosterMultiplier(boosters);
    if (multiplier <= 1) return {};
    return {true, "+" + std::to_string(xp - Truncate(static_cast<float>(xp) / multiplier))};
}

/// Returns the experience at which regiments stop learning until the player's own level rises.
int MostXpOf(const RegimentTemplate& ranks) {
    const int level = RegimentHelper::GetVorgauntLevel();
    return ranks.HasLevel(level + 1) ? ranks.XpForLevel(level + 1) - 1 : ranks.XpForLevel(level);
}

}  // namespace

void BattleResults::OnCreated() {
    if (!_signals) return;  // there is no container when a layout is only previewed
    _steps = Make<VisualSteps>();
    _steps->AddStep(Make<WaitVisualStep>(FirstPause));
    _signals->Subscribe<AllianceQuestProgressSignal>(this, &BattleResults::OnQuestProgress);
}

void BattleResults::Load() {
    Object().SetActive(false);
    _battleResultTooltipManager = Make<BattleResultTooltipManager>(Make<TooltipPool>());
}

void BattleResults::Show(Ptr<BattleResultsInfo> info, Callback onFinished) {
    _mission = _battles->ActiveMission();
    OnAnimationsFinish = std::move(onFinished);
    _audio->FadeMusicOut();
    ShowOutcome(*info);

    const bool isFaction = static_cast<bool>(_mission.As<FactionMission>());
    const bool showXP = !isFaction && info->EndReason() != BattleLogic::GameEndReason::Surrender;
    const std::string playerId = _gameModel->User().PlayerState()->uuid;
    std::vector<std::string> regiments;
    ByRegiment soldiers;
    for (const auto& [unit, result] : info->GetUnits()) {
        if (result->PlayerId != playerId) continue;
        regiments.push_back(result->Id);
        soldiers[result->Id] = isFaction ? result->Statistics.InitialStackSize : result->Statistics.StackSizeLeft;
    }
    ShowSimple(regiments, showXP, info->UnitXPs(), showXP ? info->GainedXPs() : ByRegiment(), soldiers,
               info->IsRaidBattle());
    _signals->TryFire(BattleResultsShownSignal{});
}

void BattleResults::ShowOutcome(const BattleResultsInfo& info) {
    const bool isRaid = info.IsRaidBattle();
    IsVictory = info.EndReason() == BattleLogic::GameEndReason::Won;
    RaidWidget->SetActive(isRaid);
    VictoryWidget->SetActive(!isRaid && IsVictory);
    DefeatWidget->SetActive(!isRaid && !IsVictory);

    const bool isRetreat = info.EndReason() == BattleLogic::GameEndReason::Surrender;
    const std::tuple<bool, Ref<engine::SceneObject>, const char*> outcomes[] = {
        {IsVictory && info.IsCrushingVictory(), Crushing, "Battle_End_Crushing_Victory"},
        {IsVictory && !info.IsCrushingVictory(), Victory, "Battle_End_Normal_Victory"},
        {isRetreat, Retreat, "Battle_Surrender"},
        {!IsVictory && !isRetreat, Defeat, "Battle_End_Defeat"},
    };
    for (const auto& [holds, decoration, title] : outcomes) {
        decoration->SetActive(holds && !isRaid);
        if (!decoration->IsActive()) continue;
        LabelWin->SetText(Localized(title));
        LabelLose->SetText(Localized(title));
    }
    if (!isRaid) return;

    const std::string& cooldown = _gameModel->Config().ConfigFile()->allianceRaids->regimentCooldown;
    RaidDamageLabel->SetText(Localized("battle_resultscreen_raid_boss_life", info.BossTakenDamage()));
    RaidCooldownLabel->SetText(Localized("battle_resultscreen_raid_regiments",
                                         DizaTime::ConvertFormattedTimeStringToSeconds(cooldown) / 3600));
}

void BattleResults::ShowSimple(const std::vector<std::string>& regiments, bool showXP, const ByRegiment& unitXPs,
                               const ByRegiment& xpGained, const ByRegiment& currentStackSizes, bool isRaidBattle) {
    Object().SetActive(true);
    _readyToShow = true;
    _showAgain = [=, this] { ShowSimple(regiments, showXP, unitXPs, xpGained, currentStackSizes, isRaidBattle); };
    engine::SceneObject& pivot = isRaidBattle ? *PivotPortraitRaid
                                 : IsVictory  ? *PivotPortraitVictory
                                              : *PivotPortraitDefeat;
    Steps unitSteps, levelUpSteps;
    for (const std::string& id : regiments) {
        const auto known = [&](const ByRegiment& values) {
            return values.Has(id) ? std::optional(values.At(id)) : std::nullopt;
        };
        AddPortrait(id, {known(unitXPs), xpGained.Get(id), known(currentStackSizes), showXP}, pivot, unitSteps,
                    levelUpSteps);
    }
    if (auto* grid = pivot.Get<engine::UIGrid>()) ShowWhole(*grid, unitSteps.size());

    _isAnimating = true;
    if (_mission) _steps->AddStep(Make<AwaitSightVisualStep>(*_popups));
    QueueWithPauses(unitSteps, StepPause);
    _steps->AddStep(Make<WaitVisualStep>(StepPause));
    QueueWithPauses(levelUpSteps, RankUpPause);
    _steps->AddStep(Make<ShowObjectVisualStep>(RewardsTitleContainer));
    if (_rewardsReceived) QueueRewards();
}

void BattleResults::AddPortrait(const std::string& regimentId, const Gain& gain, engine::SceneObject& pivot,
                                Steps& unitSteps, Steps& levelUpSteps) {
    const Ptr<StatefulRegiment> regiment = _regiments->GetPlayerRegiment(regimentId);
    if (!regiment) return;  // The regiment was only lent for this battle.
    const Ptr<RegimentTemplate> ranks = _regiments->GetRegimentTemplate(regiment->templateId);

    const int before = gain.xpBefore.value_or(regiment->CurrentXP());
    // The estimate is only used until the server has answered.
    if (!_rewardsReceived && gain.xpBefore == regiment->CurrentXP()) {
        regiment->SetCurrentXP(std::min(before + gain.xp, MostXpOf(*ranks)));
        regiment->SetLevel(std::max(regiment->Level(), ranks->LevelForXp(regiment->CurrentXP())));
        _estimates.Set(regimentId, regiment->CurrentXP());
    }
    const int after = regiment->CurrentXP();
    const int gained = after - before;
    const int level = ranks->LevelForXp(before);
    const int xpNext = ranks->XpForLevel(level + 1);
    const bool isRankUp = xpNext >= 1 && after >= xpNext;

    BattleResultsPortrait& portrait = *engine::Instantiate(BattlePortraitPrototype.Get(), &pivot);
    _portraits.emplace_back(&portrait);
    portrait.Object().SetActive(false);
    portrait.ShowXpBars(gain.showsXP);
    const auto presenter =
        Make<RewardRegimentPresenter>(regiment, ranks, isRankUp ? level + 1 : level,
                                      gain.soldiers.value_or(regiment->FullStackSize()), regiment->FullStackSize());
    portrait.Init(presenter, _battleResultTooltipManager, static_cast<int>(unitSteps.size()), gained, isRankUp, pivot,
                  {false, _mission ? BoosterShareOf(gained, *_boosters) : XpBoosterFxDisplayOptions()},
                  {.KeepImprovementHidden = true, .HideQuest = true, .StandsStill = true});
    const int frame = isRankUp ? level : regiment->Level();
    portrait.ChangeBorder(ranks->ArtFrameRarityForLevel(frame), ranks->ArtFrameIdForLevel(frame));
    portrait.ChangeRank(Localized("Unit_Rank_WithLevel", regiment->Level()));
    unitSteps.push_back(Make<ShowPortraitVisualStep>(portrait, ranks->XpForLevel(level), before, after, xpNext));
    if (!isRankUp) return;

    _battleResultTooltipManager->RegisterRankUp(regimentId);
    _tracking->createRankUpCall(regimentId, gained, RankupSource())->send();
    SetTextOf(portrait.LevelUpTitle(), Localized(regiment->I18nTitle()));
    levelUpSteps.push_back(Make<LevelUpVisualStep>(
        portrait.Animator(), portrait.AnimationEvent(), portrait.LevelUpWidget(), portrait.LevelUpRank(),
        NamingConventions::Localization::LocalizedRegimentRankAsNumber(level + 1),
        ranks->ArtFrameRarityForLevel(level + 1), ranks->ArtFrameIdForLevel(level + 1)));
}

void BattleResults::OnRewardsReceived(std::vector<Ptr<Reward>> rewards) {
    const int wide = engine::UIRoot::First()->Width() - 40;  // on a narrow screen the frame would lie outside
    VictoryPanelWidget->SetWidth(rewards.size() < 8 ? 920 : std::min(1090, wide));
    for (const Ptr<Reward>& reward : rewards) TrackLoot(*reward);
    RewardScreen::AddQuestGold(rewards, std::exchange(_questGold, 0));
    rewards = RewardScreen::WorthShowing(std::move(rewards));
    StableSort(rewards, [](const auto& a, const auto& b) { return RankOfCategory(*a) < RankOfCategory(*b); });

    if (!_rewardScreen) _rewardScreen = Make<BattleRewardScreen>(_battleResultTooltipManager, RewardsGrid->Object());
    _rewardsSteps.clear();
    for (const auto& widget : _rewardScreen->CreateRewardWidgets(rewards, 0, true))
        _rewardsSteps.push_back(Make<ShowRewardVisualStep>(widget));
    SetActiveOf(VictoryPanelWidget, !rewards.empty());
    // Many rewards are smaller, so that they stay in the frame.
    const auto room = static_cast<float>(VictoryPanelWidget->Width() - 40);
    const float length = RewardsGrid->CellWidth() * static_cast<float>(_rewardsSteps.size());
    RewardsGrid->Transform().SetLocalScale(Vec3::One * (length > room ? room / length : 1));
    RewardsGrid->Reposition();

    _rewardsReceived = true;
    if (!_readyToShow) return;
    if (WasEstimateRight())
        QueueRewards();
    else
        ShowRegimentsAgain();
    if (_mission) _signals->TryFire(BattleResultsShownSignal{});  // the late answer may have advanced quests
}

bool BattleResults::WasEstimateRight() const {
    for (const auto& [id, xp] : _estimates)
        if (_regiments->GetPlayerRegiment(id)->CurrentXP() != xp) return false;
    return true;
}

void BattleResults::ShowRegimentsAgain() {
    _steps->Clear();
    for (const auto& portrait : std::exchange(_portraits, {})) portrait->Object().Destroy();
    std::exchange(_showAgain, nullptr)();
}

void BattleResults::QueueWithPauses(const Steps& steps, float seconds) {
    for (const auto& step : steps) {
        _steps->AddStep(step);
        _steps->AddStep(Make<WaitVisualStep>(seconds));
    }
}

void BattleResults::QueueRewards() {
    _steps->AddStep(Make<WaitVisualStep>(StepPause));
    QueueWithPauses(_rewardsSteps, StepPause);
    for (const auto& button : {VictoryButton, DefeatButton, RaidButton})
        _steps->AddStep(Make<ShowObjectVisualStep>(button));
    _steps->AddStep(Make<GenericVisualStep>(Guard(this, [this] {
        CallIfSet(OnAnimationsFinish);
        _isAnimating = false;
    })));
}

void BattleResults::TrackLoot(Reward& reward) const {
    const auto loot = _presenter->Tracking().createLootCallForReward(reward);
    loot->Source = GetSource();
    loot->Category = GetCategory(reward);
    loot->Quantity = std::max(reward.Amount(), 1);
    loot->send();
}

RankUpXPSource BattleResults::RankupSource() const { return RankUpXPSource::battle; }
std::string BattleResults::GetCategory(const Reward& reward) const { return reward.Category(); }

void BattleResults::OnQuestProgress(const AllianceQuestProgressSignal& signal) {
    int gold = 0;
    for (const auto& quest : signal.ChangedQuests) gold += GoldOfQuest(*quest);
    if (gold > 0) _questGold = gold;
}

void BattleResults::OnFrame() {
    if (!TakeBackKey()) return;
    DebugLog::Info("Android Back Button pressed");
    if (_popups->IsPopupActive()) return _popups->CloseCurrentPopup();
    for (const auto& button : {VictoryButton, DefeatButton})
        if (button->IsActiveInHierarchy() && CanBeTapped(*button)) return OnConfirm();
}

void BattleResults::OnConfirm() {
    if (_mission) {
        _mission->Cleanup();
        if (IsVictory) OnrampFunnel::TrackConfirmRewardsMission(_mission->ShireId());
    }
    Close();
}

void BattleResults::Close() {
    _steps = nullptr;  // also ends their waiting times
    CallIfSet(OnClosed);
    if (_mission) {
        _signals->Fire(BattleEndSignal{});
        _signals->Fire(ChangeGameModuleSignal{GameModule::WorldMap});
    }
    Object().Destroy();
}

void BattleResults::OnDestroyed() {
    _steps = nullptr;
    if (_battleResultTooltipManager) _battleResultTooltipManager->Dispose();
}

}  // namespace Diza
