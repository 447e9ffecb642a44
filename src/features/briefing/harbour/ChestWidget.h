#pragma once

#include "foundation/Pair.h"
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
class GameModel;
class IFeatureController;
class IShopItemPresenter;
class IViewPresenter;
class MasterAssetSettings;
class WorldMapViewController;

/// One ship of the harbour, with a button for each way to buy its cargo.
class ChestWidget final : public DizaUIWidget, public IWidgetClickObserver<ButtonWithCostWidget> {
public:
    std::function<void(Ptr<IShopItemPresenter>)> OnPressed;

    /// `category` is the name of the items' art package.
    void Show(std::string category, ShopItemPresenters shopItems);
    void ShowShip();
    void SetAnimationDelay(float seconds);
    void Dispose() override;
    void ShowDropRatesInfoPopup();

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

    struct Cargo {
        std::string shipId;
        bool isOnSale, isFree;
        int vouchers;
        std::vector<int> prices;
        bool operator==(const Cargo&) const = default;
    };

    ShopItemPresenters Ships() const;
    std::vector<Cargo> Cargos() const;
    void ShowOffers();
    void CreateButtons(const ShopItemPresenters& ships);
    ButtonWithCostWidget& CreateButton(const Ptr<IShopItemPresenter>& item);
    void RemoveButtons();
    /// Seconds until a cargo costs nothing; 0 if one is free now, or none will be.
    int SecondsToFreeCargo() const;
    void ShowCountdown(int seconds);

    engine::Service<IFeatureController> _features{this};
    engine::Service<GameModel> _gameModel{this};
    engine::Service<WorldMapViewController> _mapView{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<const MasterAssetSettings> _settings{this};
    std::string _category;
    std::vector<std::string> _shipIds;
    std::vector<Offer> _offers;
    Subscription _offersFollowed, _countdownFollowed;
    Ref<DewHarborShipsRewardInfoPopupView> _dropChances;
};

}  // namespace Diza
