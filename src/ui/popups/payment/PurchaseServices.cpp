#include "ui/popups/payment/PurchaseServices.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/shop/priceWhileAsked.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"

namespace Diza {
namespace {

/// Returns the gold price of a list, or else its first price. An empty list costs nothing.
Ptr<ICostPresenter> GoldPriceOf(const CostPresenters& costs) {
    if (const auto gold = FirstWith(costs, &ICostPresenter::Type, ResourceTypes::Gold)) return gold;
    return costs.empty() ? Make<CostPresenter>() : costs.front();
}

/// Tracks a purchase in which the player has paid for missing gold with diamonds.
void TrackSubstitution(const ICostPresenter& cost, TrackPurchaseData& track) {
    if (!cost.HasHCConversion()) return DebugLog::Error("Could not track gem convertion, cost was not computed....");
    track.Gold -= cost.MissingCurrencyAmount();
    track.Diamond = cost.HCAmount();
    track.send();
    DebugLog::Info("Sending tracking of HC purchase, missing '{0}' gold, using '{1}' gems",
                   cost.MissingCurrencyAmount(), cost.HCAmount());
}

}  // namespace

Ptr<TrackPurchaseData> PurchaseServices::PurchaseCall(std::string item, std::string card, int timer) const {
    const auto track = _viewPresenter.Tracking().createPurchaseCall();
    track->Item = std::move(item);
    track->Card = std::move(card);
    track->Timer = timer;
    return track;
}

void PurchaseServices::PurchaseWithCost(const Ptr<ICostPresenter>& cost, Callback onConfirm, Callback onCancel,
                                        Ptr<TrackPurchaseData> track) {
    if (track) track->SetCostParameters(cost->Type(), cost->Amount());
    if (_viewPresenter.CanAfford(cost, false)) {
        if (!onConfirm) return;
        onConfirm();
        if (track) track->send();
    } else if (cost->Type() != ResourceTypes::Gold) {
        _popupFactory->ShowNotEnoughResourcesPopup(cost, CurrencyShopSource::REPLACE);
    } else if (cost->Substitutable()) {
        const auto payWithDiamonds = [cost, onConfirm, track] {
            CallIfSet(onConfirm);
            if (track) TrackSubstitution(*cost, *track);
        };
        _popupFactory->ShowSubstituteResourcePopup(cost, payWithDiamonds, std::move(onCancel));
    } else {
        _popupFactory->ShowPaymentFailedPopup(
            StringUtils::GetLocalizedString("Shop_InAppPurchaseValidationFailed_popup_title"),
            StringUtils::GetLocalizedString("purchase_generic_missing_gold"), false, {}, std::move(onCancel));
    }
}

void PurchaseServices::PurchaseShopItem(const Ptr<IShopItemPresenter>& shopItem, ShopItemCallback onConfirmPurchase,
                                        const std::string& trackItem) {
    const auto track = PurchaseCall(trackItem, shopItem->Id(), shopItem->ValidUntil());
    const auto confirm = [shopItem, onConfirmPurchase] { CallIfSet(onConfirmPurchase, shopItem); };
    if (shopItem->CostsNothing()) {
        confirm();
        return track->send();
    }

    const CostPresenters costs = shopItem->Cost();
    const auto price = PriceWhileAsked(*shopItem, _viewPresenter);
    if (price->Type() == ResourceTypes::Gold) return PurchaseWithCost(price, confirm, {}, track);
    if (price->Type() != ResourceTypes::HardCurrency) return;
    if (!_viewPresenter.CanAfford(costs, false))
        return _popupFactory->ShowNotEnoughDiamondsPopup(price, CurrencyShopSource::GACHA);
    confirm();
    track->Diamond = RoundToInt(costs.at(0)->Amount());
    track->send();
}

void PurchaseServices::PurchaseRegimentUpgrade(const Ptr<IRegimentPresenter>& regiment,
                                               const Ptr<IRegimentUpgradeSetPresenter>& upgradeSet,
                                               const Ptr<IRegimentUpgradeSetItemPresenter>& upgradeSetItem,
                                               UpgradeCallback onConfirm) {
    const auto upgrade = upgradeSetItem->Upgrade();
    const auto trackCard = _viewPresenter.Tracking().createUpgradeCardCall();
    trackCard->Card = upgrade->Id();
    trackCard->Rank = regiment->Level();
    trackCard->Stars = regiment->StarLevel();
    trackCard->Regiment = regiment->Id();
    trackCard->SetId = upgradeSetItem->UpgradeSetId();
    trackCard->Slot = upgradeSetItem->Id();
    const auto confirm = [upgradeSet, upgradeSetItem, onConfirm, trackCard] {
        CallIfSet(onConfirm, upgradeSet, upgradeSetItem);
        trackCard->send();
    };
    PurchaseWithCost(GoldPriceOf(upgrade->UseCosts()), confirm, {},
                     PurchaseCall(TrackPurchaseData::UPGRADE, upgrade->Id(), upgrade->Duration()));
}

void PurchaseServices::PurchaseUpgradeItem(const Ptr<IItemPresenter>& item, Callback confirmUpgradeItem,
                                           Callback cancelUpgradeItem) {
    PurchaseWithCost(GoldPriceOf(item->ForgingCosts()), std::move(confirmUpgradeItem), std::move(cancelUpgradeItem),
                     PurchaseCall(TrackPurchaseData::FORGE, item->BaseId(), item->ForgingDuration()));
}

}  // namespace Diza
