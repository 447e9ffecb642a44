#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/input/Collider.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "meta/presenters/observers.h"
#include "ui/cards/displayOptions.h"
#include "ui/widgets/ISelectable.h"
#include "ui/widgets/UIWidget.h"
#include "ui/widgets/time/WaitingProgressWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

enum class Slot;
struct ItemFusionFinishedSignal;
struct ItemFusionStartedSignal;

/// The square icon of an item, or of an empty slot.
class ItemSlotWidget final : public UIWidget<ItemSlotWidget>,
                             public IItemForgingValidityObserver,
                             public ISelectable,
                             public IHasPresenter<IItemPresenter> {
public:
    Ptr<IItemPresenter> Presenter() const override { return _item; }

    void ShowItem(Ptr<IItemPresenter> item, ItemDisplayOptions options);
    /// Shows the item with the size of its stack.
    void ShowGroup(Ptr<IItemPresenter> groupedItem, ItemDisplayOptions options);
    /// Shows the item as equipped by the regiment.
    void ShowItemSlot(Ptr<IItemPresenter> item, const Ptr<IRegimentPresenter>& regiment, ItemDisplayOptions options);
    void ShowEmpty(Slot slot, const Ptr<IRegimentPresenter>& regiment, ItemDisplayOptions options);
    void SetupItem(Ptr<IItemPresenter> item, ItemDisplayOptions options);
    void UpdateCount(int amount);
    void HideItem();
    void Reset();
    void Animate();

    bool Selected() const { return SelectedOverlay->IsActive(); }
    void SetSelected(bool selected);
    void Select() override { SetSelected(true); }
    void Deselect() override { SetSelected(false); }
    bool Toggle() override;

    /// Also marks the item as seen.
    void HandleOnClicked() override;
    void OnItemForgingValidityChanged(const Ptr<IItemPresenter>&) override { UpdateLevelUpVisibility(); }
    void OnCreated() override;
    void OnDestroyed() override;

    Ref<engine::BoxCollider> Collider;
    Ref<engine::UISprite> Icon, Rarity, Empty, Improvement, LevelUpIcon, LevelUpCantAffordIcon;
    Ref<engine::Animator> Animator;
    Ref<engine::Tween> TweenSelected;
    Ref<engine::UISpriteAnimation> NewIndicator, LightningFX;
    Ref<::Diza::WaitingProgressWidget> WaitingProgressWidget;
    Ref<engine::UILabel> CountLabel;
    Ref<engine::SceneObject> CountFrame, SelectedOverlay, UnselectedOverlay;

    FIELDS_OF(DizaUIWidget, Collider, Icon, Rarity, Empty, Improvement, LevelUpIcon, LevelUpCantAffordIcon, Animator,
              TweenSelected, NewIndicator, LightningFX, WaitingProgressWidget, CountLabel, CountFrame, SelectedOverlay,
              UnselectedOverlay)
    ACTIONS(HandleOnClicked)

private:
    void StopListening();
    void ShowFilled(bool isFilled);
    void ShowImprovement(bool doShow);
    void UpdateLevelUpVisibility();
    void OnFusionStarted(const ItemFusionStartedSignal& signal);
    void OnFusionFinished(const ItemFusionFinishedSignal& signal);

    engine::Service<engine::SignalBus> _signals{this};
    Ptr<IItemPresenter> _item;
    ItemDisplayOptions _displayOptions;
};

}  // namespace Diza
