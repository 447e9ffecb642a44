#include "features/army/stats/RegimentStatsListWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/ui/states/IUnit.h"
#include "engine/Player.h"
#include "engine/ui/UIWidget.h"
#include "frame/Follow.h"
#include "meta/forge/IUltraProgressionService.h"
#include "model/items/IEquipmentService.h"
#include "model/regiments/IRegimentsModel.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/units/SimpleRanged.h"
#include "ui/cards/stats/RegimentStatWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/stats/StatsPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr float CountingSeconds = 0.5f;

bool IsChanged(const Ptr<IStatPresenter>& stat) {
    return stat->Comparision() == ComparisionType::Positive || stat->Comparision() == ComparisionType::Negative;
}

Color ColorOfComparison(ComparisionType comparison) {
    if (comparison == ComparisionType::Negative) return Color::FromBytes(213, 27, 27);
    if (comparison == ComparisionType::Positive) return Color::FromBytes(0, 160, 20);
    return Color::FromBytes(63, 57, 52);
}

bool BelongsToPlayer(const Ptr<IRegimentPresenter>& regiment, const IRegimentsModel& army) {
    if (!army.IsRegimentUnlocked(regiment->Id())) return false;
    const auto inBattle = regiment.As<BattleRegimentPresenter>();
    return !inBattle || inBattle->BattleUnit()->Base().Owner()->IsHumanPlayer();
}

}  // namespace

Ptr<IStatsPresenter> RegimentStatsListWidget::GetStatsForRegiment(const Ptr<IRegimentPresenter>& regiment) const {
    if (!BelongsToPlayer(regiment, *_regiments)) return regiment->Stats();
    return Make<StatsPresenter>(*_equipment->GetRegimentAndItemsStats(regiment->Id()), *regiment);
}

void RegimentStatsListWidget::Init() {
    struct Row {
        StatType type;
        Ref<engine::SceneObject> pivot;
        int width = 0;  // 0 means the width of the template
    };
    const Row rows[] = {
        {StatType::AverageAttackPower, AverageDamage, 240},
        {StatType::Hitpoints, Hitpoints, 240},
        {StatType::AttackRating, AttackRating},
        {StatType::Armor, DefenseRating},
        {StatType::Resistance, ResistanceRating},
        {StatType::CriticalChance, CriticalChance},
        {StatType::CriticalBonus, CriticalBonus},
        {StatType::MovementRange, MovementPoints, 190},
        {StatType::AttackRange, AttackRange, 190},
        {StatType::Decimate, DecimateBonus},
        {StatType::LightningBonusMinMax, LightningDamage},
        {StatType::LightningJumpChance, LightningChance},
    };

    IResourcesManager& resources = UiUtils::ResourcesManager();
    _statLabels.Set(StatType::Stacksize, resources.GetInstance<RegimentSingleStatWidget>(StackSize, Vec3()));
    for (const auto& [type, pivot, width] : rows) {
        const auto row = resources.CreateInstanceFromPath<RegimentStatWidget>(_rowTemplate, pivot, Vec3());
        if (width > 0) {
            row->SetWidgetWidth(width);
            row->SetWidgetPivot(engine::UIPivot::Right);
        }
        _statLabels.Set(type, row);
    }
    ShowLightningRows(false);
    ShowRecoveringStacksize = true;
}

void RegimentStatsListWidget::ShowRegiment(const Ptr<IRegimentPresenter>& regiment) {
    ShowRegimentWithStats(regiment, nullptr);
}

void RegimentStatsListWidget::ShowRegimentWithStats(const Ptr<IRegimentPresenter>& regiment,
                                                    const Ptr<IStatsPresenter>& stats) {
    if (_regiment && _regiment->Id() != regiment->Id()) StopAllRoutines();  // they animate the previous regiment
    _regiment = regiment;
    Show();
    SetStats(stats);
    ShowDecimateTargets();
    _soldiers = Follow(
        this, [this] { return AddParagonBonusInfo(std::to_string(_regiment->RecoveredStackSize())); },
        &RegimentStatsListWidget::RefreshRegimentStackSize);
}

void RegimentStatsListWidget::Show() {
    _isActive = true;
    Enable();
}

void RegimentStatsListWidget::Close() {
    _soldiers.End();
    _regiment = nullptr;
    _isActive = false;
    Hide();
}

void RegimentStatsListWidget::SetStats(const Ptr<IStatsPresenter>& stats) {
    if (!_regiment) return;
    const bool tellsMore =
        stats && (stats.As<BattleStatsPresenter>() || std::ranges::any_of(stats->Stats().Values(), IsChanged));
    const Ptr<IStatsPresenter> sheet = tellsMore ? stats : GetStatsForRegiment(_regiment);

    bool hasLightning = false;
    for (const Ptr<IStatPresenter>& stat : sheet->Stats().Values()) {
        if (IsChanged(stat)) StartRoutine(ShowDifferenceAtEndOfFrame(RowOf(stat->Type())));
        ShowValue(*stat, stat->StringValue(), stat->Comparision());
        SetStatColor(stat->Type(), ColorOfComparison(stat->Comparision()));
        hasLightning |= stat->Type() == StatType::LightningJumpChance && stat->Value() > 0;
    }
    if (RowOf(StatType::LightningJumpChance)->Object().IsActive() != hasLightning) ShowLightningRows(hasLightning);

    RefreshRegimentStackSize();
}

void RegimentStatsListWidget::ShowLightningRows(bool hasLightning) {
    SetActiveOf(RowOf(StatType::LightningJumpChance), hasLightning);
    SetActiveOf(RowOf(StatType::LightningBonusMinMax), hasLightning);
    SetActiveOf(RowOf(StatType::CriticalChance), !hasLightning);
    SetActiveOf(RowOf(StatType::CriticalBonus), !hasLightning);
    StatsWeaponTable->Reposition();
}

void RegimentStatsListWidget::ShowDecimateTargets() {
    std::vector<std::string> icons;
    for (const Ptr<IDecimatePresenter>& target : _regiment->DecimateTargets()) icons.push_back(target->IconName());
    DecimateTargets->SetContent(Localized("Stats_DecimateTarget"), Localized("Stats_DecimateTarget_Desc"), icons);
}

Ref<ARegimentStatWidget> RegimentStatsListWidget::RowOf(StatType type) const {
    const auto* row = _statLabels.Find(type);
    return row ? *row : nullptr;
}

void RegimentStatsListWidget::ShowValue(const IStatPresenter& stat, std::string value, ComparisionType benefit) {
    SetStatLabel(stat.Type(), std::move(value), IconOf(stat), stat.ShortTitle(), stat.Description(), benefit);
}

std::string RegimentStatsListWidget::IconOf(const IStatPresenter& stat) const {
    if (stat.Type() == StatType::AverageAttackPower) return "Generic_Icon_" + _regiment->DamageType();
    if (stat.Type() != StatType::MovementRange) return stat.IconName();
    return _regiment->MovementType() == BattleLogic::MovementType::Flying ? "Generic_Icon_Fly" : "Generic_Icon_Move";
}

void RegimentStatsListWidget::SetStatLabel(StatType type, std::string value, std::string spriteName, std::string title,
                                           std::string description, ComparisionType benefit) {
    if (type == StatType::Stacksize) value = AddParagonBonusInfo(std::move(value));
    if (const auto row = RowOf(type))
        row->SetContent(std::move(value), std::move(title), std::move(description), std::move(spriteName), benefit);
}

void RegimentStatsListWidget::SetStatColor(StatType type, const Color& color) {
    if (const auto row = RowOf(type)) row->ShowStatColor(color);
}

void RegimentStatsListWidget::SetFormationSize(std::string value, std::string spriteName, std::string title,
                                               std::string description) {
    SetStatLabel(StatType::Stacksize, std::move(value), std::move(spriteName), std::move(title), std::move(description),
                 ComparisionType::Neutral);
}

void RegimentStatsListWidget::RefreshRegimentStackSize() {
    if (!_regiment || !ShowRecoveringStacksize || !_isActive) return;
    SetFormationSize(std::to_string(_regiment->RecoveredStackSize()), "Generic_Icon_Units",
                     Localized("Stats_StackSize"), Localized("Stats_StackSize_Desc"));
}

std::string RegimentStatsListWidget::AddParagonBonusInfo(std::string value) const {
    if (!_regiment || !(_screens->IsInState(State::Barracks) || _screens->IsInState(State::DrillSergeant)))
        return value;
    if (!_paragon->IsActiveForPlayerRegiment(_regiment->Id())) return value;
    const int bonus = _paragon->GetProgressionBonusStackSize(_regiment->Id());
    return bonus == 0 ? value : Localized("dust_soldiers_amount", value, bonus);
}

void RegimentStatsListWidget::ShowStatUpgradeAnimation(const Ptr<IStatsPresenter>& prevComparedStats) {
    const StatPresenters& stats = prevComparedStats->Stats().Values();
    for (const Ptr<IStatPresenter>& stat : stats) {
        if (IsChanged(stat)) AnimateStatChange(stat);
        ShowValue(*stat, stat->StringValue());
    }
    if (!stats.empty()) SetStatColor(stats.front()->Type(), ColorOfComparison(ComparisionType::Neutral));
    RefreshRegimentStackSize();
}

void RegimentStatsListWidget::ShowStatUpdatedAnimation(const IStatPresenter& stat) {
    if (const auto row = RowOf(stat.Type())) row->ShowStatUpdatedAnimation();
}

void RegimentStatsListWidget::AnimateStatChange(const Ptr<IStatPresenter>& stat) {
    ShowStatUpdatedAnimation(*stat);
    StartRoutine(StatNumberInterpolateAnim(stat));
}

engine::Routine RegimentStatsListWidget::StatNumberInterpolateAnim(Ptr<IStatPresenter> stat) {
    SetStatColor(stat->Type(), ColorOfComparison(ComparisionType::Neutral));
    for (float elapsed = 0; elapsed < CountingSeconds;) {
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        const float share = SmoothStep(0.0f, 1.0f, Clamp01(elapsed / CountingSeconds));
        const int shown =
            Truncate(Lerp(static_cast<float>(stat->PrevValue()), static_cast<float>(stat->Value()), share));
        ShowValue(*stat, std::to_string(shown) + (stat->IsPercentage() ? "%" : ""));
        co_yield engine::EndOfFrame{};
    }
    if (stat->Type() == StatType::LightningBonusMinMax) ShowValue(*stat, stat->StringValue());  // The value is a range.
}

engine::Routine RegimentStatsListWidget::ShowDifferenceAtEndOfFrame(Ref<ARegimentStatWidget> row) {
    co_yield engine::EndOfFrame{};
    if (row) row->ShowStatDiffAnimation();
}

}  // namespace Diza
