#pragma once

#include "assets/references/AssetReference.h"
#include "features/rewards/chests/BaseRewardsAnimScreen.h"
#include "foundation/Pair.h"
#include "meta/presenters/observers.h"
#include "ui/kit/Held.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IDiamondConfirmationService;
class IPurchaseService;
class IShopItemPresenter;
class ITooltipManager;
class IUIExecutor;
class IViewPresenter;
class RewardToken;
class ShopController;
class UIStateHandlerFactory;
class WorldMapViewController;

/// The state that buys a ship's cargo and opens it.
class GatchaRewardScreen final : public BaseRewardsAnimScreen,
                                 public IUIStateHandler<Ptr<IShopItemPresenter>>,
                                 public ITransactionObserver {
public:
    static Held<IUIStateBaseHandler> CreateHandler(UIStateHandlerFactory& factory);
    GatchaRewardScreen(Ptr<ITooltipManager> tooltipManager, IViewPresenter& viewPresenter, IUIExecutor& executor,
                       ShopController& shopController, IDiamondConfirmationService& diamondConfirmationService,
                       WorldMapViewController& worldMapViewController, IPurchaseService& purchaseService)
        : BaseRewardsAnimScreen(std::move(tooltipManager), executor),
          _viewPresenter(viewPresenter),
          _shopController(shopController),
          _diamondConfirmationService(diamondConfirmationService),
          _worldMapViewController(worldMapViewController),
          _purchaseService(purchaseService) {}

    void OnEntryWithArguments(Ptr<IShopItemPresenter> shopItem) override;
    void HandleOnTransactionSucceeded(const Ptr<IShopItemPresenter>& shopItem, const Ptr<RewardToken>& token) override;

private:
    AssetReference ScreenTemplate() const override;
    void TrackReward(const RewardToken& token, const IShopItemPresenter& shopItem) const;
    void HandleOnOneMoreButtonClicked();
    /// Its price changes with each purchase, and when a cargo becomes free.
    void RefreshShopItem();
    void BuyAgain();

    IViewPresenter& _viewPresenter;
    ShopController& _shopController;
    IDiamondConfirmationService& _diamondConfirmationService;
    WorldMapViewController& _worldMapViewController;
    IPurchaseService& _purchaseService;
    Ptr<IShopItemPresenter> _shopItem;
};

}  // namespace Diza
