#pragma once
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// The one order of regiments: owned, affordable, locked, announced, unrevealed; then by falling level, then by sort
/// id.
struct RegimentComperator {
    /// Below 0 when `x` comes first.
    static int Compare(const IRegimentPresenter& x, const IRegimentPresenter& y);
    static void Sort(RegimentPresenters& regiments);
};

}  // namespace Diza
