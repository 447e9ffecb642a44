#pragma once
#include "meta/purchases/IDiamondConfirmationService.h"

namespace Diza {

/// Bits. The last three say what becomes of the silence that the player may have asked for.
enum class DiamondConfirmationPopupResult { Accept = 1, Decline = 2, Ignore = 4, Raise = 8, Decrease = 16 };

constexpr DiamondConfirmationPopupResult operator|(DiamondConfirmationPopupResult a, DiamondConfirmationPopupResult b) {
    return static_cast<DiamondConfirmationPopupResult>(static_cast<int>(a) | static_cast<int>(b));
}

struct ShowConfirmDiamondPopupSignal {
    int LayerMask = IDiamondConfirmationService::UILayer;  // the popup's layer
};

struct DiamondConfirmationPopupCloseSignal {
    ::Diza::DiamondConfirmationPopupResult DiamondConfirmationPopupResult;

    bool Has(::Diza::DiamondConfirmationPopupResult bit) const {
        return static_cast<int>(DiamondConfirmationPopupResult) & static_cast<int>(bit);
    }
};

}  // namespace Diza
