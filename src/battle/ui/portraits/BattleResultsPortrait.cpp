#include "battle/ui/portraits/BattleResultsPortrait.h"
#include "battle/ui/amounts/AnimatedLabelWithScale.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/contracts/IBoosterService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void BattleResultsPortrait::Init(Ptr<IRegimentPresenter> regimentPresenter, Ptr<ITooltipManager> tooltipManager,
                                 int order, int xp, bool isLevelup, engine::SceneObject& parent,
                                 const BattleResultsPortraitDisplayOptions& resultPortraitdisplayOptions,
                                 const RegimentDisplayOptions& regimentPortraitDisplayOptions) {
    constexpr float Spacing = 60;
    Object().SetParent(&parent);
    Transform().SetLocal({0, static_cast<float>(order) * -Spacing, 0}, {}, Vec3::One);
    _tooltipManager = std::move(tooltipManager);
    _isLevelUp = isLevelup;
    _xp = xp;
    Button->SetEnabled(!resultPortraitdisplayOptions.DisableCollider);

    Show(std::move(regimentPresenter), regimentPortraitDisplayOptions);
    SetStackLabelTextColor(Regiment->IsRecovering());
    ShowXp(0);
    _xpLabel->SetColor(Color::White);
    if (MaxedLevel()) {
        _xpProgressSlider->SetValue(1);
        ShowMaxXP();
    }

    const XpBoosterFxDisplayOptions& booster = resultPortraitdisplayOptions.XpBoosterDisplayOptions;
    SetActiveOf(_xpBoosterAnimation, booster.DisplayFx);
    SetTextOf(_xpBoosterText, Localized("booster_xpdisplay_battlereward_animation", booster.DisplayText));
}

bool BattleResultsPortrait::MaxedLevel() const { return RegimentHelper::MaxXpReached(*Regiment); }

void BattleResultsPortrait::ShowXp(int counted) {
    // A regiment that learned nothing needn't be told so.
    _xpLabel->SetText(_xp != 0 ? Localized(NamingConventions::Localization::BattleEndXPDisplay(), counted) : "");
}

void BattleResultsPortrait::ShowMaxXP() {
    UIElementsHelper::ChangeWidgetColorWithHex(_xpProgressSlider->Foreground(), UIElementsHelper::RED_HEX_COLOR);
    _xpLabel->SetText(Localized("battle_resultscreen_max_xp_short"));
}

void BattleResultsPortrait::SetStackLabelTextColor(bool isRecovering) {
    Color color = isRecovering ? Color::FromBytes(229, 77, 0) : Color::White;
    if (isRecovering && Regiment->RecoveredStackSize() < Regiment->CurrentStackSize())
        color = Color::FromPacked(NamingConventions::Assets::RarityColorCode("Mythical"));
    _portrait->amountLabel->SetColor(color);
}

void BattleResultsPortrait::Show() {
    Object().SetActive(true);
    if (Regiment->IsRecovering() && _boosters->HasActiveRejuvenationBooster()) StartRoutine(AnimateRecovery());
}

engine::Routine BattleResultsPortrait::AnimateRecovery() {
    SetActiveOf(_portrait->recoveringState, false);
    SetStackLabelTextColor(true);
    co_yield engine::Seconds{0.5};

    SetStackLabelTextColor(false);
    engine::SceneObject& amount = _portrait->amountLabel->Object();
    auto& count = amount.AddComponent<AnimatedLabelWithScale>();
    count.label = _portrait->amountLabel;
    count.scaleTarget = amount;
    count.AnimateBetween(Regiment->CurrentStackSize(), Regiment->RecoveredStackSize());
}

void BattleResultsPortrait::AnimateXP(int xpToReachCurrentLevel, int valueFrom, int valueTo, int xpToReachNextLevel) {
    if (!MaxedLevel()) StartRoutine(FillXP(xpToReachCurrentLevel, valueFrom, valueTo, xpToReachNextLevel));
}

engine::Routine BattleResultsPortrait::FillXP(int levelStart, int from, int to, int levelEnd) {
    constexpr double Duration = 1.5;
    const auto shareOfLevel = [=](double xp) {
        return levelEnd > levelStart ? static_cast<float>((xp - levelStart) / (levelEnd - levelStart)) : 1;
    };

    _xpPreviewSlider->SetValue(shareOfLevel(to));
    for (double elapsed = 0; elapsed < Duration;) {
        elapsed += engine::Player::Clock().DeltaTime();
        const double done = SmoothStep(0.0, 1.0, elapsed / Duration);
        ShowXp(Truncate(_xp * done));
        _xpProgressSlider->SetValue(shareOfLevel(from + (to - from) * done));
        co_yield engine::EndOfFrame{};
    }
    if (_isLevelUp && MaxedLevel()) ShowMaxXP();
}

void BattleResultsPortrait::HandleOnClicked(RegimentPortraitWidget& widget) {
    ARegimentPortraitWidgetWrapper::HandleOnClicked(widget);
    HandleOnClick();
}

void BattleResultsPortrait::HandleOnClick() {
    if (_tooltipManager) _tooltipManager->CreateTooltipIfNecessary(Regiment, _portrait->Transform().Position());
}

void BattleResultsPortrait::ShowXpBars(bool isShown) {
    SetActiveOf(_xpProgressSlider, isShown);
    SetActiveOf(_xpPreviewSlider, isShown);
    SetActiveOf(_xpLabel, isShown);
}

}  // namespace Diza
