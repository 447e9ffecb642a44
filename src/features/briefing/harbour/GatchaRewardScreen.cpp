#include "features/briefing/harbour/GatchaRewardScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "engine/drawing/Layers.h"
#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "meta/purchases/IPurchaseService.h"
#include "meta/rewards/RewardToken.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/shop/priceWhileAsked.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

Held<IUIStateBaseHandler> GatchaRewardScreen::CreateHandler(UIStateHandlerFactory& factory) {
    return factory.Services().Create<GatchaRewardScreen>(factory.DownTooltipManager());
}

void GatchaRewardScreen::OnEntryWithArguments(Ptr<IShopItemPresenter> shopItem) {
    _shopController.PurchaseShopItem(shopItem, this);
    _shopItem = shopItem;
    BaseRewardsAnimScreen::OnEntry();
    RewardScreenView->SetChestType(shopItem->ArtPackage());
    RewardScreenView->OnOneMoreButtonClicked = Guard(this, [this] { HandleOnOneMoreButtonClicked(); });
}

AssetReference GatchaRewardScreen::ScreenTemplate() const {
    return UiUtils::Templates().GatchaRewardScreenEntries.GetByName(_shopItem->Id());
}

void GatchaRewardScreen::HandleOnTransactionSucceeded(const Ptr<IShopItemPresenter>& shopItem,
                                                      const Ptr<RewardToken>& token) {
    if (!token) return;
    if (!token->Rewards().empty() && RewardScreenView) {
        RefreshShopItem();
        RewardScreenView->KeepUntilShown(token->ID());
        RewardScreenView->RevealReward(token->Rewards(), _shopItem);
    }
    TrackReward(*token, *shopItem);
}

void GatchaRewardScreen::TrackReward(const RewardToken& token, const IShopItemPresenter& shopItem) const {
    for (const auto& reward : token.Rewards()) {
        const auto loot = _viewPresenter.Tracking().createLootCallForReward(*reward);
        loot->Source = (shopItem.IsFree() ? "free_" : "") + shopItem.Id();
        loot->send();
    }
}

void GatchaRewardScreen::HandleOnOneMoreButtonClicked() {
    RefreshShopItem();
    if (_shopItem->CostsNothing()) return BuyAgain();
    const CostPresenters costs = _shopItem->Cost();
    if (_viewPresenter.CanAfford(costs, false)) {
        _diamondConfirmationService.ShowConfirmationPopup(PriceWhileAsked(*_shopItem, _viewPresenter),
                                                          Guard(this, [this] { BuyAgain(); }), {},
                                                          engine::Layers::Index(UiUtils::CHEST_OVERLAY_LAYER));
        return;
    }
    _executor.OpenHarbour();
    _worldMapViewController.EnableInteraction();
    _purchaseService.PurchaseShopItem(_shopItem, Guard(this, [this](const Ptr<IShopItemPresenter>&) { BuyAgain(); }),
                                      TrackPurchaseData::GACHA_CHEST);
}

void GatchaRewardScreen::RefreshShopItem() {
    if (const auto now = _viewPresenter.GetShopItem(_shopItem->Id())) _shopItem = now;
}

void GatchaRewardScreen::BuyAgain() {
    _worldMapViewController.DisableInteraction();
    _executor.ShowGatchaRewards(_shopItem);
}

}  // namespace Diza
