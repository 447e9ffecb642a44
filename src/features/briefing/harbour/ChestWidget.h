#pragma once

#include "foundation/Pair.h"
#include "meta/presenters/observers.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace engine {
class Tween;
class UIGrid;
}  // namespace engine

namespace Diza {

class DewHarborShipsRewardInfoPopupView;
class IShopItemPresenter;
class IWaitingTimePresenter;

/// One ship of the harbour, with a button for each way to buy its cargo.
class ChestWidget final : public DizaUIWidget,
                          public IAvailabilityChangeObserver,
                          public IWidgetClickObserver<ButtonWithCostWidget> {
public:
    std::function<void(Ptr<IShopItemPresenter>)> OnPressed;

    /// `category` is the name of the items' art package.
    void Show(std::string category, ShopItemPresenters shopItems);
    void ShowShip();
    void SetAnimationDelay(float seconds);
    /// Shows the current state of the same items.
    void Refresh();
    /// Removes the buttons and stops following the items.
    void Cleanup();
    void Dispose() override;
    void ShowDropRatesInfoPopup();

    void AvailabilityChanged() override { Refresh(); }
    void RemainingTimeChanged() override;
    void HandleOnClicked(ButtonWithCostWidget& button) override;

    Ref<engine::SceneObject> ComingSoonContainer, GeneralContainer, ShipContainer;
    Ref<engine::UIGrid> ButtonGrid;
    Ref<engine::UILabel> RemainingTimeLabel, TitleLabel, DescriptionLabel;
    std::vector<Ref<engine::Tween>> Tweens;

    FIELDS_OF(DizaUIWidget, ComingSoonContainer, GeneralContainer, ShipContainer, ButtonGrid, RemainingTimeLabel,
              TitleLabel, DescriptionLabel, Tweens)
    ACTIONS(ShowDropRatesInfoPopup)

private:
    struct Offer {
        Ref<ButtonWithCostWidget> button;
        Ptr<IShopItemPresenter> item;
    };

    void CreateButtons();
    ButtonWithCostWidget& CreateButton(const Ptr<IShopItemPresenter>& item);
    void FollowAvailability(const Ptr<IShopItemPresenter>& item);

    std::string _category;
    ShopItemPresenters _shopItems;
    std::vector<Offer> _offers;
    Ptr<IShopItemPresenter> _followedItem;
    Ptr<IWaitingTimePresenter> _waitingTime;
    Ref<DewHarborShipsRewardInfoPopupView> _dropChances;
};

/// Returns how many free purchases of this item the player has.
int VoucherCount(const IShopItemPresenter& item);

}  // namespace Diza
