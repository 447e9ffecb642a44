#include "ui/presenters/shop/ShopItemPresenter.h"
#include "base/numbers.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/purchases/ShopItem.h"
#include "model/state/ParsedShopProduct.h"
#include "ui/presenters/IPresenterSource.h"

namespace Diza {
namespace {

/// Returns a window from 0 to 0 while none is open.
ShopItemAvailability OpenWindowOf(const ShopItem& item) {
    const auto window = item.GetCurrentAvailability();
    return window ? *window : ShopItemAvailability();
}

}  // namespace

ShopItemPresenter::ShopItemPresenter(Ptr<ShopItem> shopItem, IPresenterSource& presenterSource)
    : _shopItem(std::move(shopItem)), _presenterSource(presenterSource) {
    if (const auto window = _shopItem->GetCurrentAvailability()) _costs = window->Costs;
}

std::string ShopItemPresenter::Id() const { return _shopItem->Id(); }

std::string ShopItemPresenter::Name() const { return NamingConventions::Localization::ShopItemTitle(Id()); }

std::string ShopItemPresenter::Description() const {
    return NamingConventions::Localization::ShopItemDescription(Id());
}

std::string ShopItemPresenter::IconName() const { return NamingConventions::Assets::ShopItemIcon(ArtPackage()); }

std::string ShopItemPresenter::ArtPackage() const { return _shopItem->ArtPackage(); }

CostPresenters ShopItemPresenter::Cost() const {
    return _costs ? _presenterSource->GetCosts(*_costs) : CostPresenters();
}

CostPresenters ShopItemPresenter::MissingResources() const { return _presenterSource->MissingResources(Cost()); }

bool ShopItemPresenter::Substitutable() const {
    const ShopItemAvailability window = OpenWindowOf(*_shopItem);
    return window.Substitutable && !window.Costs.IsEmpty();
}

bool ShopItemPresenter::Affordable() const { return _costs && _presenterSource->CanAfford(Cost(), false); }

bool ShopItemPresenter::AffordableWithHC() const { return _presenterSource->CanAfford(Cost(), true); }

bool ShopItemPresenter::Unlocked() const { return _presenterSource->HasUnlockedShopItem(*this); }

int ShopItemPresenter::ValidUntil() const { return OpenWindowOf(*_shopItem).ValidUntil; }

int ShopItemPresenter::ValidFrom() const { return OpenWindowOf(*_shopItem).ValidFrom; }

bool ShopItemPresenter::IsFree() const {
    int64_t sum = 0;
    for (const auto& cost : Cost()) sum += RoundToInt(cost->Amount());
    return sum == 0;
}

int ShopItemPresenter::Vouchers() const { return _presenterSource->GetVouchersFor(Id()); }

int ShopItemPresenter::NextWindowAt() const { return _shopItem->HasNextAvailability() ? ValidUntil() : 0; }

int ShopProductWaitingTimePresenter::StartTime() const { return _product->timeStart; }

int ShopProductWaitingTimePresenter::EndTime() const { return _product->timeEnd; }

}  // namespace Diza
