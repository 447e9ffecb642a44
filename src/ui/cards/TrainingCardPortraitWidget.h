/*
 * Declares a training card widget whose state is a presenter, display options and a reward
 * category, all set together by Show. Callers then adjust it through separate switches for
 * selection, claim, count and markers. These switches don't reset one another in general, so a
 * reused widget keeps whatever Show doesn't set, such as its selection.
 */
#pragma once
#include "engine/animation/Tween.h"
#include "engine/input/Collider.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/cards/displayOptions.h"
#include "ui/rewards/widgets/IClaimable.h"
#include "ui/widgets/ISelectable.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IUpgradePresenter;

/// A training card with its rarity, its count and its markers.
class TrainingCardPortraitWidget final : public UIWidget<TrainingCardPortraitWidget>,
                                         public IClaimable,
                                         public ISelectable,
                                         public IHasPresenter<IUpgradePresenter> {
public:
    Event<TrainingCardPortraitWidget&> OnClick;

    // Does the same as Show, with the same arguments.
    void ShowGroup(Ptr<IUpgradePresenter> card, TrainingCardDisplayOptions options, std::string category = {}) {
        Show(std::move(card), options, std::move(category));
    }
    void Show(Ptr<IUpgradePresenter> card, TrainingCardDisplayOptions options, std::string category = {});
    // Null until the first Show.
    Ptr<IUpgradePresenter> Presenter() const override { return _card; }
    /// The category of the reward that the card shows.
    const std::string& Category() const { return _category; }
    // Empty while there is no card.
    std::string Rarity() const override;

    void Select() override;
    void Deselect() override;
    bool Toggle() override;
    // Hides the marker for new cards and, depending on the options, stores that the card was seen.
    void MarkAsSeen();
    void Enable() override;
    // Swaps the portrait for the half-transparent picture and hides the border; the collider is
    // left alone.
    void Disable();
    /// Also removes the click observers.
    void Hide() override;
    // Needs a card when a claim is undone, because the border returns to the rarity colour.
    void Claim(bool isClaimed) override;

    engine::UILabel& AmountLabel() const { return *_countLabel; }
    void ShowAmountLabel();
    void HideAmountLabel();
    void UpdateCount(int amount);

    void SetSmallUpgradeIndicatorStatus(bool isShown);
    void SetLargeUpgradeIndicatorStatus(bool isShown);
    void SetLargeNoGoldIndicatorStatus(bool isShown);
    void SetUpgradeFinderIndicatorStatus(bool isShown);

    // Shows the disabled picture for the length of the delay, then calls EnableDropInAnimation.
    void AnimateDropInSlot(float delay);
    void EnableDropInAnimation();

    void HandleOnClicked() override;

    FIELDS_OF(DizaUIWidget, _cardWidget, _collider, _unselectedState, _selectedState, _portraitSprite, _borderSprite,
              _tweenSelected, _disabledSprite, _applyToAnyUnitImprovement, _applyToSelectedUnitImprovement, _noGold,
              _upgradeFinderIndicator, _newIndicator, _countLabel, _countFrame, _slotFrame, _claimedColor)
    ACTIONS(HandleOnClicked)

private:
    Ref<engine::SceneObject> _cardWidget;  // its tweens animate the drop into a slot
    Ref<engine::BoxCollider> _collider;
    Ref<engine::SceneObject> _unselectedState, _selectedState, _countFrame, _slotFrame;
    // The portrait and disabled sprites carry the same icon; Enable and Disable choose which one
    // is seen.
    Ref<engine::UISprite> _portraitSprite, _borderSprite, _disabledSprite, _applyToAnyUnitImprovement;
    Ref<engine::Tween> _tweenSelected;
    Ref<engine::SceneObject> _applyToSelectedUnitImprovement, _noGold, _upgradeFinderIndicator;
    // Show allows for this one being absent.
    Ref<engine::UISpriteAnimation> _newIndicator;
    Ref<engine::UILabel> _countLabel;
    Color _claimedColor = ClaimedColor;

    Ptr<IUpgradePresenter> _card;
    std::string _category;
    // Kept after Show because MarkAsSeen needs the NewCard setting later.
    TrainingCardDisplayOptions _options;
};

}  // namespace Diza
