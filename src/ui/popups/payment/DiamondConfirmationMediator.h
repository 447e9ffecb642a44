#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/parameters.h"
#include "meta/purchases/diamondSignals.h"

namespace Diza {

class IPopupFactory;
class IResourcesManager;

/// Shows the confirmation popup before diamonds are spent, and fires a signal with the answer.
class DiamondConfirmationMediator final : public base::Object {
public:
    DiamondConfirmationMediator(engine::SignalBus& signalBus, engine::Lazy<IResourcesManager> resourcesManager,
                                engine::Lazy<IPopupFactory> popupFactory);

private:
    void OnShowConfirmationPopup(const ShowConfirmDiamondPopupSignal& signal);
    void OnPurchaseConfirmed(bool dontShowAgain);
    void OnPurchaseDenied();
    static void Track(const std::string& action, const std::string& arg);

    engine::SignalBus& _signalBus;
    engine::Lazy<IResourcesManager> _resourcesManager;
    engine::Lazy<IPopupFactory> _popupFactory;
};

}  // namespace Diza
