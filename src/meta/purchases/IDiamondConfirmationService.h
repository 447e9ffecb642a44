#pragma once
#include "base/Ptr.h"

namespace Diza {

class ICostPresenter;
struct ParsedShopProduct;

/// Asks the player to confirm before a larger amount of diamonds is spent. A new question replaces an open one.
class IDiamondConfirmationService {
public:
    using Callback = std::function<void()>;
    static constexpr int UILayer = 8;

    virtual ~IDiamondConfirmationService() = default;

    /// Calls `onAccept` at once if no confirmation is needed.
    virtual void ShowConfirmationPopup(const Ptr<ICostPresenter>& cost, Callback onAccept, Callback onDecline = {},
                                       int layerMask = UILayer) = 0;
    /// Only gold packs need a confirmation. All other products are accepted at once.
    virtual void ShowConfirmationPopup(const ParsedShopProduct& shopItem, Callback onAccept,
                                       Callback onDecline = {}) = 0;
};

}  // namespace Diza
