#include "features/forge/paragon/DustConsumablePopup.h"
#include "frame/Follow.h"
#include "meta/economy/resourceTypes.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "meta/forge/IUltraProgressionService.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IPurchaseService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {
namespace {

Ptr<ICostPresenter> PriceOfNextParagonLevel(const std::string& regimentId, const IUltraProgressionService& paragon) {
    return Make<CostPresenter>(ResourceTypes::Dust, paragon.GetDustToNextLevel(regimentId));
}

}  // namespace

Held<IPopup> DustConsumablePopup::Open(const DustApplicationPopupRequest& request) {
    const auto popup = CreateView<DustConsumablePopup>();
    popup->_regimentId = request.regimentId;
    popup->_onClosed = [onClose = request.onClose, hasGrown = popup->_hasGrown] { CallIfSet(onClose, *hasGrown); };
    popup->_applyButton->Button->clicks.Replace(popup.Get(), &DustConsumablePopup::Apply);
    const auto level = [popup = popup.Get()] {
        return std::pair(popup->_paragonViews->GetConsumableViewData(popup->_regimentId).CurrentLevel,
                         popup->_paragon->GetDustToNextLevel(popup->_regimentId));
    };
    Follow(popup.Get(), level, &DustConsumablePopup::Refresh);
    return popup;
}

void DustConsumablePopup::Refresh() {
    const auto regiment = _presenter->GetRegiment(_regimentId);
    const ConsumableViewData data = _paragonViews->GetConsumableViewData(_regimentId);
    _portrait->SetSpriteName(regiment->PortraitIcon());
    _name->SetText(Localized(regiment->Name()));
    _level->SetText(Localized("paragon_level", data.CurrentLevel, data.ConfigMaximumLevel));
    _bonus->SetText(Localized("paragon_bonus", data.BonusStacksize));
    _progress->SetValue(static_cast<float>(data.CurrentLevel) /
                        static_cast<float>(std::max(1, data.ConfigMaximumLevel)));
    _next->SetText(Localized(data.MaxParagonReached ? "paragon_finished" : "paragon_next"));
    SetActiveOf(_applyButton, !data.MaxParagonReached);
    _applyButton->Label->SetText(Localized("paragon_apply"));
    _applyButton->SetCostPresenter(PriceOfNextParagonLevel(_regimentId, *_paragon), false);
}

void DustConsumablePopup::Apply() {
    if (_isWaiting) return;
    const auto price = PriceOfNextParagonLevel(_regimentId, *_paragon);
    _purchases->PurchaseWithCost(price, Guard(this, [this, price] {
                                     _isWaiting = true;
                                     _paragon->ApplyDust(_regimentId, RoundToInt(price->Amount()), Guard(this, [this] {
                                                             _isWaiting = false;
                                                             *_hasGrown = true;
                                                         }));
                                 }));
}

}  // namespace Diza
