/*
 * Declares a card that can be selected, claimed and clicked, and that draws whatever its presenter
 * supplies. Init has to come first, because the presenter is null until then and Rarity and Claim
 * read from it. After Dispose the presenter is null again.
 */
#pragma once
#include "engine/animation/Tween.h"
#include "engine/input/Collider.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/cards/displayOptions.h"
#include "ui/rewards/widgets/IClaimable.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/ISelectable.h"

namespace Diza {

class IConsumablePresenter;

/// The icon of a potion or a scroll, with its amount.
class ConsumableWidget : public DizaUIWidget,
                         public IClaimable,
                         public ISelectable,
                         public IHasPresenter<IConsumablePresenter> {
public:
    using ClickCallback = std::function<void(Ptr<IConsumablePresenter>, ConsumableWidget&)>;

    // The callback may be left out; clicks then have no effect here.
    void Init(Ptr<IConsumablePresenter> consumable, ConsumableDisplayOptions options, ClickCallback onClick = {});
    void ChangeConsumable(Ptr<IConsumablePresenter> consumable);
    // Null before Init and after Dispose.
    Ptr<IConsumablePresenter> Presenter() const override { return _consumable; }
    /// Enables or disables the button.
    void SetState(bool isEnabled) { Button->SetClickable(isEnabled); }

    void Select() override;
    void Deselect() override;
    bool Toggle() override;
    void Claim(bool isClaimed) override;
    std::string Rarity() const override;

    void OnClicked();
    void Dispose() override;

    Ref<engine::UISprite> Sprite, Border;
    Ref<engine::UILabel> AmountLabel;
    Ref<engine::SceneObject> SelectedState;
    Ref<engine::Tween> TweenSelected;
    Ref<engine::BoxCollider> Collider;
    Ref<engine::UIButton> Button;

    FIELDS_OF(DizaUIWidget, Sprite, Border, AmountLabel, SelectedState, TweenSelected, Collider, Button, _claimedColor)
    ACTIONS(OnClicked)

private:
    Color _claimedColor = ClaimedColor;
    // Kept after Init so that ChangeConsumable can format later amounts in the same way.
    ConsumableDisplayOptions _options;
    ClickCallback _onClick;
    Ptr<IConsumablePresenter> _consumable;
};

// Adds nothing to the base class, but gives the booster card a type of its own.
class ConsumableBoosterWidget final : public ConsumableWidget {};

}  // namespace Diza
