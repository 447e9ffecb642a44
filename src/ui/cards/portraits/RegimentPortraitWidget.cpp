#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIAtlas.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/contracts/IAllianceQuestService.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "ui/cards/cardLooks.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

namespace {

constexpr int EnemyIndex = 1;
constexpr Color DepletedStackColor = Color::FromBytes(229, 77, 0);

Ref<engine::UIAtlas> LoadPortraitAtlas(const AssetReference& atlas) {
    return UiUtils::ResourcesManager().Load<engine::UIAtlas>(atlas);
}

}  // namespace

void RegimentPortraitWidget::Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
                                  bool isLevelUp, bool hasEffect) {
    Unhook();
    Regiment = std::move(regiment);
    // The same number or state may look different for another regiment, such as 12 of 12 soldiers and 12 of 20.
    _stackSize = -1;
    if (_state == RegimentVisualState::Recovering) _state = RegimentVisualState::None;
    ShowWithOptions(displayOptions, false, isLevelUp, hasEffect);
}

void RegimentPortraitWidget::ShowWithOptions(RegimentDisplayOptions displayOptions, bool init, bool isLevelUp,
                                             bool hasEffect) {
    _displayOptions = displayOptions;
    SetActiveOf(Improvement, false);
    Init(isLevelUp, hasEffect);
    if (init)
        Refresh();
    else
        Hook();
    SetRaidTimer();
    Collider->SetEnabled(!displayOptions.DisableCollider);
}

void RegimentPortraitWidget::ShowEnemy(Ptr<IRegimentPresenter> enemy) {
    Show(std::move(enemy), {.KeepImprovementHidden = true, .HideQuest = true});
    LookLikeEnemy();
}

void RegimentPortraitWidget::LookLikeEnemy() {
    _isEnemy = true;
    if (_portraitSprite) ShowFigure();
    LookLikeStranger();
}

void RegimentPortraitWidget::LookLikeStranger() {
    SetPortraitFlipping(engine::UIFlip::Horizontal);
    SetBackgroundSprite(NamingConventions::Assets::UnitPortraitInactiveBackgroundSpriteName(EnemyIndex));
    SetSelectedBackgroundSprite(NamingConventions::Assets::UnitPortraitActiveBackgroundSpriteName(EnemyIndex));
}

void RegimentPortraitWidget::Hide() {
    Unhook();
    SetActiveOf(Improvement, false);
    WaitingProgressWidget->HideWaiting();
}

void RegimentPortraitWidget::Hook() {
    Unhook();
    if (!Regiment) return Refresh();
    if (_displayOptions.StandsStill)
        Refresh();
    else
        _following = Follow(this, &RegimentPortraitWidget::Read, &RegimentPortraitWidget::Refresh);
}

RegimentPortraitWidget::Facts RegimentPortraitWidget::Read() const {
    const ShardProgress shards = ShowsShards() ? RegimentHelper::GetShardProgress(*Regiment) : ShardProgress();
    return {.state = GetVisualStateOfRegiment(),
            .soldiers = Regiment->CurrentStackSize(),
            .all = Regiment->RecoveredStackSize(),
            .stars = GetRegimenStarLevel(),
            .canImprove = CanImprove(),
            .quest = FindQuest(),
            .shards = shards.text,
            .canPayShards = shards.affordable};
}

void RegimentPortraitWidget::Unhook() {
    _following.End();
    ClearObservers();
}

void RegimentPortraitWidget::Init(bool isLevelUp, bool hasEffect) {
    if (const std::string icon = GetRegimentPortraitIcon(); icon != _portraitSprite) {
        _portraitSprite = icon;
        ShowFigure();
        if (_portraitEffect) portraitSprite->SetEnabled(!hasEffect);
        SetActiveOf(_portraitEffect, hasEffect);
    }
    if (const AssetReference atlas = GetRegimentAtlasPath(); atlas != _loadedAtlas) {
        _loadedAtlas = atlas;
        portraitSprite->SetAtlas(LoadPortraitAtlas(atlas));
        // Even if the card stays locked, the new species needs its own grey atlas.
        _state = RegimentVisualState::None;
    }
    classSprite->SetSpriteName(GetRegimentClassIcon());
    if (!isLevelUp) ChangeBorder(GetRegimentBorderRarity(), GetRegimentBorderIcon());
}

std::string RegimentPortraitWidget::FigureSpriteName() const {
    return GetRegimentPortraitIcon() + (_isEnemy ? "_Enemy" : "");
}

void RegimentPortraitWidget::ShowFigure() {
    for (const auto& sprite : {portraitSprite, portraitSpriteDark, portraitSpriteDisabled})
        SetSpriteOf(sprite, FigureSpriteName());
}

void RegimentPortraitWidget::ChangeBorder(const std::string& rarity, const std::string& icon) {
    borderSprite->SetSpriteName(icon);
    if (rarity == _colorRarity) return;
    _colorRarity = rarity;
    borderSprite->SetColor(RarityColor(rarity));
}

void RegimentPortraitWidget::Refresh() {
    SetState(GetVisualStateOfRegiment());
    RefreshStackSize();
    SetStarRating(GetRegimenStarLevel());
    ShowImprovement(CanImprove());
    UpdateShardProgress();
}

RegimentVisualState RegimentPortraitWidget::GetVisualStateOfRegiment() const {
    if (Regiment->IsRecovering()) return RegimentVisualState::Recovering;
    if (Regiment->OnExpedition()) return RegimentVisualState::OnExpedition;
    if (Regiment->State() != RegimentState::Locked) return RegimentVisualState::Active;
    return Regiment->IsUnlockableAndAffordable() ? RegimentVisualState::Unlockable : RegimentVisualState::Locked;
}

void RegimentPortraitWidget::SetState(RegimentVisualState state) {
    using enum RegimentVisualState;
    if (std::exchange(_state, state) != state) {
        SetActiveOf(lockedState, state == Locked);
        if (state == Locked) ShowGrey(portraitSpriteDark);
        SetActiveOf(unlockableState, state == Unlockable);
        SetActiveOf(recoveringState, state == Recovering && !_displayOptions.HideRecovering &&
                                         Regiment->CurrentStackSize() < Regiment->RecoveredStackSize());
        SetActiveOf(OnExpeditionState, state == OnExpedition);
    }
    if (OnQuestState && !_displayOptions.HideQuest) ShowQuest(FindQuest());
}

void RegimentPortraitWidget::ShowGrey(const Ref<engine::UISprite>& sprite) {
    if (!sprite) return;
    sprite->SetSpriteName(FigureSpriteName());
    sprite->SetAtlas(LoadPortraitAtlas(GetGreyRegimentPortraitAtlasPath()));
}

RegimentPortraitWidget::Quest RegimentPortraitWidget::FindQuest() const {
    if (!_quests || _displayOptions.HideQuest) return Quest::None;  // the first battle has no meta game
    bool canGetBonus = false;
    if (!Regiment || !_quests->RegimentHasIncompleteQuest(Regiment->Id(), canGetBonus)) return Quest::None;
    return canGetBonus ? Quest::WithBonus : Quest::Plain;
}

void RegimentPortraitWidget::ShowQuest(Quest quest) {
    OnQuestState->SetActive(quest != Quest::None);
    OnQuestState->GetInChildren<engine::UISprite>()->SetSpriteName(quest == Quest::WithBonus ? "BonusQuestMarkIcon"
                                                                                             : "QuestMarkIcon");
}

void RegimentPortraitWidget::RefreshStackSize() {
    if (_displayOptions.ShowCurrentStacksize || !_displayOptions.HideRecovering)
        return SetStackSize(GetRegimenStackSize());
    SetStackSize(Regiment->RecoveredStackSize());
    if (amountLabel) amountLabel->SetColor(Color::White);  // also for a wounded regiment
}

void RegimentPortraitWidget::SetStackSize(int stackSize) {
    if (!amountLabel || _displayOptions.ShowRaidTimer || stackSize == _stackSize) return;
    _stackSize = stackSize;
    amountLabel->SetText(Localized(NamingConventions::Localization::UnitAmountLabel(), stackSize));
    amountLabel->SetColor(StackColor());
}

Color RegimentPortraitWidget::StackColor() const {
    if (!Regiment) return Color::White;
    const int current = Regiment->CurrentStackSize();
    const int full = Regiment->RecoveredStackSize();
    if (current == full) return Color::White;
    return full >= 1 && full < current ? RarityColor("Mythical") : DepletedStackColor;
}

void RegimentPortraitWidget::SetStarRating(int starLevel) {
    if (IsDestroyed()) return DebugLog::SilentWarning("Tried to SetStarRating on destroyed RegimentPortraitWidget");
    for (int i = 0; i < std::ssize(starRatings); ++i) {
        if (!starRatings[i]) DebugLog::SilentWarning("RegimentPortraitWidget has no star at index {0}", i);
        SetActiveOf(starRatings[i], i < starLevel);
    }
}

bool RegimentPortraitWidget::CanImprove() const {
    if (_displayOptions.KeepImprovementHidden) return false;
    if (!Regiment->IsUnlocked()) return Regiment->IsUnlockableAndAffordable();
    return (_displayOptions.Marks(RegimentImprovementType::Upgrade) && Regiment->IsUpgradeImprovementAvailable()) ||
           (_displayOptions.Marks(RegimentImprovementType::Promotion) && Regiment->IsPromotionAvailableAndAffordable());
}

void RegimentPortraitWidget::ShowImprovement(bool doShow) {
    if (!_displayOptions.KeepImprovementHidden) SetActiveOf(Improvement, doShow);
}

bool RegimentPortraitWidget::ShowsShards() const {
    return _displayOptions.ShowShardProgress && Regiment && ShardsLabel && ShardsProgress;
}

void RegimentPortraitWidget::UpdateShardProgress() {
    if (ShardInfoState && UnitInfoState && !_displayOptions.ShowRaidTimer) {
        const bool hasNextStar = _displayOptions.ShowShardProgress && Regiment->HasNextStarLevel();
        ShardInfoState->SetActive(hasNextStar);
        UnitInfoState->SetActive(!hasNextStar);
    }
    if (!ShowsShards()) return;
    const ShardProgress shards = RegimentHelper::GetShardProgress(*Regiment);
    ShardsLabel->SetText(shards.text);
    ShardsProgress->SetValue(shards.progress);
    PromoteAvailable->Object().SetActive(shards.affordable);
}

void RegimentPortraitWidget::SetRaidTimer() {
    if (!_displayOptions.ShowRaidTimer) return;
    UnitInfoState->SetActive(false);
    RaidTimerState->SetActive(true);
    TimerWidget& timer = *Ref(RaidTimerState->GetInChildren<TimerWidget>());
    timer.StopTimer();  // The timer may still run for the previous regiment.

    const auto remaining = [readyAt = static_cast<int>(Regiment->AvailableInRaidAt())] {
        return DizaTime::CalculateRemainingTime(readyAt);
    };
    if (remaining() < 1) return SetRaidTimerEmptyString();
    timer.StartDelayedTimer(remaining, false, Guard(this, [this] { SetRaidTimerEmptyString(); }));
    SetDisabled(true);
}

void RegimentPortraitWidget::SetRaidTimerEmptyString() {
    if (!_displayOptions.ShowRaidTimer) return;
    if (const auto* timer = RaidTimerState->GetInChildren<TimerWidget>())
        timer->TimerLabel->SetText(LocalizationManager::GetLocalizedString("alliance_raid_ready", "Ready"));
    SetDisabled(false);
}

void RegimentPortraitWidget::Select() { ShowSelection(selectedState, TweenSelected, true); }
void RegimentPortraitWidget::Deselect() { ShowSelection(selectedState, TweenSelected, false); }

void RegimentPortraitWidget::SetDisabled(bool disabled) {
    DisabledSprite->Object().SetActive(disabled);
    if (disabled) ShowGrey(portraitSpriteDisabled);
}

void RegimentPortraitWidget::SetPurchasableState(bool purchasableState) {
    SetActiveOf(PurchasableState, purchasableState);
}

void RegimentPortraitWidget::SetPortraitFlipping(engine::UIFlip flip) {
    for (const auto& sprite : {portraitSprite, portraitSpriteDark, portraitSpriteDisabled})
        if (sprite) sprite->SetFlip(flip);
}

void RegimentPortraitWidget::SetBackgroundSprite(std::string spriteName, Ref<engine::UIAtlas> atlas) {
    BackgroundSprite->SetSpriteName(std::move(spriteName));
    if (atlas) BackgroundSprite->SetAtlas(atlas);
}

AssetReference RegimentPortraitWidget::GetGreyRegimentPortraitAtlasPath() const {
    return Regiment->PortraitAtlasPathGrey();
}
AssetReference RegimentPortraitWidget::GetRegimentAtlasPath() const { return Regiment->PortraitAtlasPath(); }
std::string RegimentPortraitWidget::GetRegimentPortraitIcon() const { return Regiment->PortraitIcon(); }
std::string RegimentPortraitWidget::GetRegimentClassIcon() const { return Regiment->ClassIcon(); }
std::string RegimentPortraitWidget::GetRegimentBorderRarity() const { return Regiment->BorderRarity(); }
std::string RegimentPortraitWidget::GetRegimentBorderIcon() const { return Regiment->BorderIcon(); }
int RegimentPortraitWidget::GetRegimenStackSize() const { return Regiment->CurrentStackSize(); }
int RegimentPortraitWidget::GetRegimenStarLevel() const { return Regiment->StarLevel(); }

}  // namespace Diza
