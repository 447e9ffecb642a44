#pragma once
#include "engine/container/SignalBus.h"
#include "meta/purchases/diamondSignals.h"

namespace Diza {

class GameModel;

class DiamondConfirmationService final : public base::Object, public IDiamondConfirmationService {
public:
    /// Key of the Unix time before which the player doesn't want to be asked again.
    static constexpr const char* NextTimeKey = "confirm_purchase_with_diamonds_next_time";

    DiamondConfirmationService(engine::SignalBus& signalBus, GameModel& gameModel);

    void ShowConfirmationPopup(const Ptr<ICostPresenter>& cost, Callback onAccept, Callback onDecline = {},
                               int layerMask = UILayer) override;
    void ShowConfirmationPopup(const ParsedShopProduct& shopItem, Callback onAccept, Callback onDecline = {}) override;
    bool ShouldShowConfirmationPopup() const;

    // Either answer closes the question.
    void CallAccept();
    void CallDecline();

private:
    struct Question {
        Callback onAccept;
        Callback onDecline;
    };

    void OnMediatorAccept(const DiamondConfirmationPopupCloseSignal& signal);

    engine::SignalBus& _signalBus;
    GameModel& _gameModel;
    Question _pending;
};

}  // namespace Diza
