#include "features/forge/paragon/DustConsumablePopup.h"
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

Ptr<ICostPresenter> PriceOfNextParagonLevel(const std::string& regimentId) {
    return Make<CostPresenter>(ResourceTypes::Dust,
                               MetaGameInstaller::Resolve<IUltraProgressionService>().GetDustToNextLevel(regimentId));
}

}  // namespace

Held<IPopup> DustConsumablePopup::Open(const DustApplicationPopupRequest& request) {
    const auto popup = CreateView<DustConsumablePopup>();
    popup->_regimentId = request.regimentId;
    popup->_onClosed = [onClose = request.onClose, hasGrown = popup->_hasGrown] { CallIfSet(onClose, *hasGrown); };
    popup->_applyButton->Button->clicks.Replace(popup.Get(), &DustConsumablePopup::Apply);
    popup->Refresh();
    return popup;
}

void DustConsumablePopup::Refresh() {
    const auto regiment = MetaGameInstaller::Resolve<IViewPresenter>().GetRegiment(_regimentId);
    const ConsumableViewData data =
        MetaGameInstaller::Resolve<IUltraProgressionMediator>().GetConsumableViewData(_regimentId);
    _portrait->SetSpriteName(regiment->PortraitIcon());
    _name->SetText(Localized(regiment->Name()));
    _level->SetText(Localized("paragon_level", data.CurrentLevel, data.ConfigMaximumLevel));
    _bonus->SetText(Localized("paragon_bonus", data.BonusStacksize));
    _progress->SetValue(static_cast<float>(data.CurrentLevel) /
                        static_cast<float>(std::max(1, data.ConfigMaximumLevel)));
    _next->SetText(Localized(data.MaxParagonReached ? "paragon_finished" : "paragon_next"));
    SetActiveOf(_applyButton, !data.MaxParagonReached);
    _applyButton->Label->SetText(Localized("paragon_apply"));
    _applyButton->SetCostPresenter(PriceOfNextParagonLevel(_regimentId), false);
}

void DustConsumablePopup::Apply() {
    if (_isWaiting) return;
    const auto price = PriceOfNextParagonLevel(_regimentId);
    MetaGameInstaller::Resolve<IPurchaseService>().PurchaseWithCost(
        price, Guard(this, [this, price] {
            _isWaiting = true;
            MetaGameInstaller::Resolve<IUltraProgressionService>().ApplyDust(_regimentId, RoundToInt(price->Amount()),
                                                                             Guard(this, [this] {
                                                                                 _isWaiting = false;
                                                                                 *_hasGrown = true;
                                                                                 Refresh();
                                                                             }));
        }));
}

}  // namespace Diza
