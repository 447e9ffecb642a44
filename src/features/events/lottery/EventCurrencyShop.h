#pragma once
#include "base/Object.h"

namespace Diza {

class IResourceController;
class IDiamondConfirmationService;
class ILotteryService;
class IPopupFactory;

/// Sells an event's currency for diamonds. It asks the player to confirm, or shows how many diamonds are missing.
class EventCurrencyShop final : public base::Object {
public:
    EventCurrencyShop(ILotteryService& lottery, IResourceController& resourceController, IPopupFactory& popupFactory,
                      IDiamondConfirmationService& diamondConfirmationService)
        : _lottery(lottery),
          _resourceController(resourceController),
          _popupFactory(popupFactory),
          _diamondConfirmationService(diamondConfirmationService) {}

    /// Ignores an unknown product.
    void Buy(const std::string& itemId);

private:
    ILotteryService& _lottery;
    IResourceController& _resourceController;
    IPopupFactory& _popupFactory;
    IDiamondConfirmationService& _diamondConfirmationService;
};

}  // namespace Diza
