#pragma once
#include "base/Ptr.h"

namespace Diza {

class ICostPresenter;
struct ParsedShopProduct;

/// Asks the player before a larger amount of diamonds is spent. A new question replaces the one before.
class IDiamondConfirmationService {
public:
    using Callback = std::function<void()>;
    static constexpr int UILayer = 8;

    virtual ~IDiamondConfirmationService() = default;

    /// Accepts at once where there is nothing to ask.
    virtual void ShowConfirmationPopup(const Ptr<ICostPresenter>& cost, Callback onAccept, Callback onDecline = {},
                                       int layerMask = UILayer) = 0;
    /// Of the shop's products, only gold packs ask.
    virtual void ShowConfirmationPopup(const ParsedShopProduct& shopItem, Callback onAccept,
                                       Callback onDecline = {}) = 0;
};

}  // namespace Diza
