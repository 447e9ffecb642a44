#pragma once
#include "meta/purchases/IDiamondConfirmationService.h"

namespace Diza {

/// Bit flags. The last three determine how to change the time for which the player isn't asked again.
enum class DiamondConfirmationPopupResult { Accept = 1, Decline = 2, Ignore = 4, Raise = 8, Decrease = 16 };

constexpr DiamondConfirmationPopupResult operator|(DiamondConfirmationPopupResult a, DiamondConfirmationPopupResult b) {
    return static_cast<DiamondConfirmationPopupResult>(static_cast<int>(a) | static_cast<int>(b));
}

struct ShowConfirmDiamondPopupSignal {
    Ptr<ICostPresenter> Price;
    int LayerMask = IDiamondConfirmationService::UILayer;  // layer of the popup
};

struct DiamondConfirmationPopupCloseSignal {
    ::Diza::DiamondConfirmationPopupResult DiamondConfirmationPopupResult;

    bool Has(::Diza::DiamondConfirmationPopupResult bit) const {
        return static_cast<int>(DiamondConfirmationPopupResult) & static_cast<int>(bit);
    }
};

}  // namespace Diza
