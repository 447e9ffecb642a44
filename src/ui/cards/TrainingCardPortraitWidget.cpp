/*
 * Draws a training card and switches between its enabled, disabled, selected and claimed looks.
 * Show stores the card and options, fills in the pictures, count and markers, and ends with
 * Enable. The portrait and the disabled picture share one icon and take turns being visible, which
 * the drop animation also uses to hide the card until it lands. Clicks go to the observers and to
 * OnClick.
 */
#include "ui/cards/TrainingCardPortraitWidget.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/logging/DebugLog.h"
#include "ui/cards/cardLooks.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/SceneScriptExtensions.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void TrainingCardPortraitWidget::Show(Ptr<IUpgradePresenter> card, TrainingCardDisplayOptions options,
                                      std::string category) {
    _category = std::move(category);
    // Must not be null here, although Rarity and MarkAsSeen accept a missing card.
    _card = std::move(card);
    _options = options;
    Object().SetName("TrainingCardPortraitWidget_" + _card->Id());
    _portraitSprite->SetSpriteName(_card->IconName());
    _disabledSprite->SetSpriteName(_card->IconName());
    UpdateCount(_card->Amount());
    // This only hides the two large markers; without the option they stay as they were.
    if (options.KeepImprovementHidden) {
        SetLargeUpgradeIndicatorStatus(false);
        SetLargeNoGoldIndicatorStatus(false);
    }

    if (_newIndicator) _newIndicator->SetLoop(options.NewCard == NewCardEffect::ShineLoop);
    // Both conditions must hold: a new card with NoEffect shows no marker, nor does a seen card
    // with ShineLoop.
    SetActiveOf(_newIndicator, options.NewCard != NewCardEffect::NoEffect && _card->IsNew());
    SetUpgradeFinderIndicatorStatus(false);
    _collider->SetEnabled(!options.DisableCollider);
    _countFrame->SetActive(options.ShowCounter);
    _slotFrame->SetActive(options.IsSlot);
    // Comes after the card is stored, because Enable takes the border colour from its rarity. It
    // also activates the object.
    Enable();
}

std::string TrainingCardPortraitWidget::Rarity() const { return _card ? _card->Quality() : std::string(); }

void TrainingCardPortraitWidget::Select() {
    // Selecting a card counts as seeing it, and Deselect doesn't bring the marker back.
    MarkAsSeen();
    SetActiveOf(_unselectedState, false);
    ShowSelection(_selectedState, _tweenSelected, true);
}

void TrainingCardPortraitWidget::Deselect() {
    SetActiveOf(_unselectedState, true);
    ShowSelection(_selectedState, _tweenSelected, false);
}

bool TrainingCardPortraitWidget::Toggle() {
    _selectedState->IsActive() ? Deselect() : Select();
    return _selectedState->IsActive();
}

void TrainingCardPortraitWidget::MarkAsSeen() {
    DebugLog::Debug("StopShowingAsNew:");
    // With ShineOnceAndDontSaveAsSeen nothing is stored; the marker just disappears from this
    // widget.
    if (_card && _options.NewCard != NewCardEffect::ShineOnceAndDontSaveAsSeen) {
        DebugLog::Info("SeenUpgrade_{0}", _card->Id());
        engine::KeyValueStore::SetText("SeenUpgrade_" + _card->Id(), "");
    }
    SetActiveOf(_newIndicator, false);
}

void TrainingCardPortraitWidget::Enable() {
    SetActiveOf(_borderSprite, true);
    // Without a card there is no rarity, so the border keeps its colour.
    if (_card) _borderSprite->SetColor(RarityColor(Rarity()));
    SetActiveOf(_disabledSprite, false);
    SetActiveOf(_portraitSprite, true);
    Object().SetActive(true);
}

void TrainingCardPortraitWidget::Disable() {
    SetActiveOf(_disabledSprite, true);
    _disabledSprite->SetAlpha(0.5f);
    SetActiveOf(_borderSprite, false);
    _borderSprite->SetColor({0.6f, 0.6f, 0.6f});
    SetActiveOf(_portraitSprite, false);
}

void TrainingCardPortraitWidget::Hide() {
    DizaUIWidget::Hide();
    // Observers have to be added again before the widget is reused. OnClick isn't cleared here.
    ClearObservers();
}

void TrainingCardPortraitWidget::Claim(bool isClaimed) {
    _portraitSprite->SetColor(isClaimed ? _claimedColor : Color::White);
    _countLabel->SetColor(isClaimed ? _claimedColor : Color::White);
    _borderSprite->SetColor(isClaimed ? _claimedColor : RarityColor(Rarity()));
    // This switches the sprite itself, whereas SetSmallUpgradeIndicatorStatus goes through
    // SetActiveOf, so undoing a claim doesn't by itself show a marker hidden that way.
    _applyToAnyUnitImprovement->SetEnabled(!isClaimed);
}

void TrainingCardPortraitWidget::ShowAmountLabel() { SetActiveOf(_countLabel, true); }
void TrainingCardPortraitWidget::HideAmountLabel() { SetActiveOf(_countLabel, false); }
// An amount of 3 reads "x3", and 0 reads "x0".
void TrainingCardPortraitWidget::UpdateCount(int amount) { _countLabel->SetText("x" + std::to_string(amount)); }

void TrainingCardPortraitWidget::SetSmallUpgradeIndicatorStatus(bool isShown) {
    SetActiveOf(_applyToAnyUnitImprovement, isShown);
}
void TrainingCardPortraitWidget::SetLargeUpgradeIndicatorStatus(bool isShown) {
    _applyToSelectedUnitImprovement->SetActive(isShown);
}
void TrainingCardPortraitWidget::SetLargeNoGoldIndicatorStatus(bool isShown) { _noGold->SetActive(isShown); }
void TrainingCardPortraitWidget::SetUpgradeFinderIndicatorStatus(bool isShown) {
    _upgradeFinderIndicator->SetActive(isShown);
}

void TrainingCardPortraitWidget::AnimateDropInSlot(float delay) {
    SetActiveOf(_portraitSprite, false);
    SetActiveOf(_disabledSprite, true);
    // Rewinds the tweens, so that the card waits in its starting pose with the disabled picture in
    // view.
    for (engine::Tween* tween : _cardWidget->GetAll<engine::Tween>()) tween->ResetToBeginning();
    SceneScriptExtensions::InvokeAfterTime(
        *this, [this] { EnableDropInAnimation(); }, delay);
}

void TrainingCardPortraitWidget::EnableDropInAnimation() {
    SetActiveOf(_portraitSprite, true);
    SetActiveOf(_disabledSprite, false);
    for (engine::Tween* tween : _cardWidget->GetAll<engine::Tween>()) {
        // Rewound once more, because nothing here stops a tween from running during the delay.
        tween->ResetToBeginning();
        tween->SetEnabled(true);
    }
}

void TrainingCardPortraitWidget::HandleOnClicked() {
    // Observers hear of the click before the OnClick handlers do.
    NotifyObservers();
    OnClick.Raise(*this);
}

}  // namespace Diza
