#pragma once
#include "meta/presenters/traits.h"
#include "ui/popups/standard/PopupWidget.h"
#include "ui/widgets/HoldableButton.h"
#include "ui/widgets/cost/CostWidget.h"

namespace Diza {

class IItemPresenter;
class IUpgradePresenter;
class ItemSlotWidget;
class TrainingCardPortraitWidget;

/// Shows what is sold, how many of it, and the proceeds.
class SellObjectPopupContentWidget final : public UIWidget<SellObjectPopupContentWidget> {
public:
    Ref<engine::SceneObject> ItemAnchor, CostAnchor;
    Ref<engine::UILabel> MiddleLabel;

    void ShowUpgradeWithCost(const Ptr<IUpgradePresenter>& upgrade);
    void ShowItemWithCost(const Ptr<IItemPresenter>& item);
    void UpdateQuantity(const CostPresenters& cost, int amount);

    FIELDS_OF(DizaUIWidget, ItemAnchor, CostAnchor, MiddleLabel)

private:
    void ShowPrice(const CostPresenters& cost);

    Ref<CostWidget> _costWidget;
    Ref<TrainingCardPortraitWidget> _card;
    Ref<ItemSlotWidget> _item;
};

/// Asks how many of a stack of training cards or items are to be sold.
class SellPopupWidget final : public DialogWidget {
public:
    Ref<engine::UILabel> ItemUpgradeNameLabel, MaxAmountLabel;
    Ref<HoldableButton> SellMore, SellLess;

    /// T is IUpgradePresenter or IItemPresenter. The confirm action receives the presenter with the chosen SellAmount.
    template <class T>
    void Show(std::string title, std::string description, std::string itemupgradename, Ptr<T> sellable,
              Callback closeButtonAction, std::string confirmButtonText,
              std::type_identity_t<std::function<void(Ptr<T>)>> confirmButtonAction) {
        ShowStack(sellable->Amount(), sellable->SellRewards());
        Show(std::move(title), std::move(description), std::move(itemupgradename), std::move(closeButtonAction),
             std::move(confirmButtonText), [this, sellable, confirmButtonAction] {
                 if (!confirmButtonAction) return;
                 sellable->SetSellAmount(_currentQuantity);
                 confirmButtonAction(sellable);
             });
    }
    void Show(std::string title, std::string description, std::string itemupgradename, Callback closeButtonAction,
              std::string confirmButtonText, Callback confirmButtonAction);
    /// Lets the player choose between one and all of the amount.
    void SetGroup(int amount, CostPresenters cost);
    /// Must be called before Show; without content the quantity stays 1.
    void ReparentWidgetIntoPopup(SellObjectPopupContentWidget& contentWidget);

    FIELDS_OF(DialogWidget, ItemUpgradeNameLabel, MaxAmountLabel, SellMore, SellLess)

private:
    void ShowStack(int amount, CostPresenters cost);
    void SetQuantity(int quantity);

    Ref<SellObjectPopupContentWidget> _objectWidget;
    CostPresenters _cost;
    int _max = 1;
    int _currentQuantity = 1;
};

}  // namespace Diza
