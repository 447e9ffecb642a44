#include "ui/popups/payment/DiamondConfirmationService.h"
#include "base/numbers.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/time/DizaTime.h"
#include "frame/Callback.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/state/ParsedShopProduct.h"

namespace Diza {

DiamondConfirmationService::DiamondConfirmationService(engine::SignalBus& signalBus, GameModel& gameModel)
    : _signalBus(signalBus), _gameModel(gameModel) {
    _signalBus.Subscribe<DiamondConfirmationPopupCloseSignal>(this, &DiamondConfirmationService::OnMediatorAccept);
}

void DiamondConfirmationService::ShowConfirmationPopup(const Ptr<ICostPresenter>& cost, Callback onAccept,
                                                       Callback onDecline, int layerMask) {
    if (cost->Type() != ResourceTypes::HardCurrency) return CallIfSet(onAccept);
    _pending = {std::move(onAccept), std::move(onDecline)};
    const auto minimum = static_cast<float>(_gameModel.Config().ConfigFile()->gameconfig->minimumHCConfirmation);
    if (cost->Amount() >= minimum && ShouldShowConfirmationPopup())
        _signalBus.Fire(ShowConfirmDiamondPopupSignal{cost, layerMask});
    else
        CallAccept();
}

void DiamondConfirmationService::ShowConfirmationPopup(const ParsedShopProduct& shopItem, Callback onAccept,
                                                       Callback onDecline) {
    if (shopItem.uiType != ParsedShopItemType::Gold) return CallIfSet(onAccept);
    ShowConfirmationPopup(Make<CostPresenter>(shopItem.cost), std::move(onAccept), std::move(onDecline));
}

bool DiamondConfirmationService::ShouldShowConfirmationPopup() const {
    return DizaTime::UtcNowUnix() >= engine::KeyValueStore::GetInt(NextTimeKey, INT32_MIN);
}

void DiamondConfirmationService::CallAccept() { CallIfSet(std::exchange(_pending, {}).onAccept); }

void DiamondConfirmationService::CallDecline() { CallIfSet(std::exchange(_pending, {}).onDecline); }

void DiamondConfirmationService::OnMediatorAccept(const DiamondConfirmationPopupCloseSignal& signal) {
    using Result = DiamondConfirmationPopupResult;
    if (!signal.Has(Result::Ignore)) {
        if (signal.Has(Result::Raise))
            engine::KeyValueStore::SetInt(NextTimeKey,
                                          DizaTime::ConvertToUnixTimestamp(DizaTime::UtcLastMidnight().AddDays(1)));
        else
            engine::KeyValueStore::Delete(NextTimeKey);
    }
    if (signal.Has(Result::Accept))
        CallAccept();
    else
        CallDecline();
}

}  // namespace Diza
