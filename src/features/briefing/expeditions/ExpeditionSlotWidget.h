#pragma once

#include "foundation/Pair.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class ButtonWithCostWidget;
class IExpeditionSlotPresenter;
class IRegimentPresenter;
class IResourcesManager;
class RegimentPortraitWidget;

/// The place of one regiment on an expedition: empty, filled, locked, or for sale.
class ExpeditionSlotWidget final : public DizaUIWidget {
public:
    /// Keeps the regiment that was selected before.
    void Show(Ptr<IExpeditionSlotPresenter> slot);
    /// A null regiment empties the place.
    void SelectRegiment(Ptr<IRegimentPresenter> regiment);
    const Ptr<IExpeditionSlotPresenter>& Slot() const { return _slot; }
    const Ptr<IRegimentPresenter>& Regiment() const { return _regiment; }
    bool IsUnlocked() const;

    Ref<engine::SceneObject> StatePickable, StatePicked, StateLocked, StateBuyable, StateAway, Place, PortraitAnchor;
    Ref<engine::UILabel> UnlockGoalLabel, MarcherName;
    Ref<engine::UISprite> Marcher;
    Ref<ButtonWithCostWidget> BuyButton;

    FIELDS_OF(DizaUIWidget, StatePickable, StatePicked, StateLocked, StateBuyable, StateAway, Place, PortraitAnchor,
              UnlockGoalLabel, MarcherName, Marcher, BuyButton)

private:
    void ShowState();

    Ptr<IExpeditionSlotPresenter> _slot;
    Ptr<IRegimentPresenter> _regiment;
    Ref<RegimentPortraitWidget> _portrait;
};

/// Makes the widgets of expedition slots.
class WidgetFactory final : public base::Object {
public:
    using SlotAction = std::function<void(Ptr<IExpeditionSlotPresenter>)>;

    explicit WidgetFactory(IResourcesManager& resourcesManager) : _resourcesManager(resourcesManager) {}

    /// `onClicked` gets the slot that the widget shows at the time of the tap.
    Ref<ExpeditionSlotWidget> CreateSlotWidget(const Ptr<IExpeditionSlotPresenter>& slot, SlotAction onClicked);

private:
    IResourcesManager& _resourcesManager;
};

}  // namespace Diza
